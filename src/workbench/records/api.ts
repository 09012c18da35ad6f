import { $http, Failure, tryAgain, type Query } from '@/core/servers/http'
import { count, flag, id, list, number, record, text, type Id } from '@/core/values/record'

const ask = async <T>(path: string, params?: Query) => (await $http.get<T | null>(`/api/consumer/info/${path}`, { params })).data
export { ask as askRecords }

/** Some days come with a time, which says nothing. */
const dayOf = (time: string) => text(time).split(/[ T]/)[0]!

/** A tag of the member's own, with its colours. */
export type Label = ReturnType<typeof toLabel>
const toLabel = record({
  /** of the record's entry; "" for a new one */
  id,
  /** in the member's catalogue */
  labelId: id,
  labelName: text, labelColor: text, labelOpacity: text,
})

export type GoodsPreference = ReturnType<typeof toPreference>
const toPreference = record({ categoryId: text, categoryName: text, goodsName: text })

export type Receiving = ReturnType<typeof toReceiving>
const toReceiving = record({
  cidName: text, cidPhone: text,
  /** the region as the form shows it */
  provinces: text,
  cidProvince: text, cidCity: text, cidArea: text, cidProvinceCode: text, cidCityCode: text, cidAreaCode: text, cidAddress: text,
  cidType: text, cidTypeName: text,
})

/** A customer as the member has them on record. What else the server sends goes back with it. */
export type CustomerRecord = ReturnType<typeof toRecord>
export const toRecord = record({
  id,
  /** a customer who is a member, too */
  ciType: text, specialId: id,
  ciIcon: text, ciRealName: text, ciNickname: text,
  /** "1" male, "2" female */
  ciSex: text,
  ciWeixinNo: text, ciPhone: text,
  ciProvince: text, ciCity: text, ciArea: text, ciProvinceCode: text, ciCityCode: text, ciAreaCode: text, ciAddress: text,
  ciBirthday: dayOf,
  /** place of the age bracket, from 1 */
  ciAgeType: (place: unknown) => number(place),
  ciAgeRegion: text, ciOccupationType: text, ciOccupation: text, ciEducationType: text, ciEducation: text,
  ciSource: text, ciFamily: text, ciTextureHobby: text,
  goodsList: (rows: GoodsPreference[]) => list(rows, toPreference),
  addressList: (rows: Receiving[]) => list(rows, toReceiving),
  labels: (rows: Label[]) => list(rows, toLabel),
  remarks: text, firstOrderTime: text, lastOrderTime: text,
  /** of the last 30 days */
  goodsPieces: text,
  /** in percent */
  visitRate: text,
})
export const isMember = ({ ciType }: CustomerRecord) => flag(ciType)

/** A record as the server sends it. */
export async function readRecord(recordId: Id) {
  const found = await ask<CustomerRecord>('get', { id: recordId })
  if (!found) throw new Failure({ message: '没有找到，可能已被删除' })
  // without its id a change would become a second customer
  // a birthday goes back as a day, however it came
  return { ...found, id: found.id || recordId, ...(found.ciBirthday && { ciBirthday: dayOf(found.ciBirthday) }) }
}
export const fetchRecord = async (recordId: Id) => toRecord(await readRecord(recordId))
export const deleteRecord = (recordId: Id) => $http.post('/api/consumer/info/delete', { id: recordId }, { unanswered: tryAgain })

type StatusSum = ReturnType<typeof toStatusSum>
const toStatusSum = record({ orderStatus: text, orderStatusName: text, goodsPieces: count })
type GoodsSum = ReturnType<typeof toGoodsSum>
const toGoodsSum = record({ goodsId: id, goodsName: text, goodsPieces: count })

/** What was bought in a time, summed up, and by what it can be narrowed down. */
export type Note = ReturnType<typeof toNote>
const toNote = record({
  /** days; where none were asked for, the server's own */
  dateFrom: text, dateTo: text,
  orderCount: text, goodsPieces: text, goodsAmountRetail: text, goodsAmountCost: text, goodsAmountReceivable: text, profit: text,
  orderStatus: (rows: StatusSum[]) => list(rows, toStatusSum), orderGoods: (rows: GoodsSum[]) => list(rows, toGoodsSum),
})
export const fetchNote = async (query: Query) => toNote((await ask<Note>('consumerStaticsNote', query)) ?? ({} as Note))
