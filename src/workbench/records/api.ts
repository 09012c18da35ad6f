import { $http, Failure, tryAgain, type Query } from '@/core/servers/http'
import { count, flag, id, list, number, record, text, type Id } from '@/core/values/record'

const ask = async <T>(path: string, params?: Query) => (await $http.get<T | null>(`/api/consumer/info/${path}`, { params })).data
export { ask as askRecords }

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
export interface CustomerRecord {
  id: Id
  /** a customer who is a member, too */
  ciType: string
  specialId: Id
  ciIcon: string
  ciRealName: string
  ciNickname: string
  /** "1" male, "2" female */
  ciSex: string
  ciWeixinNo: string
  ciPhone: string
  ciProvince: string
  ciCity: string
  ciArea: string
  ciProvinceCode: string
  ciCityCode: string
  ciAreaCode: string
  ciAddress: string
  ciBirthday: string
  /** place of the age bracket, from 1 */
  ciAgeType?: number
  ciAgeRegion: string
  ciOccupationType: string
  ciOccupation: string
  ciEducationType: string
  ciEducation: string
  ciSource: string
  ciFamily: string
  ciTextureHobby: string
  goodsList: GoodsPreference[]
  addressList: Receiving[]
  labels: Label[]
  remarks: string
  firstOrderTime: string
  lastOrderTime: string
  /** of the last 30 days */
  goodsPieces: string
  /** in percent */
  visitRate: string
}
export const toRecord = record<CustomerRecord>({
  id, ciType: text, specialId: id, ciIcon: text, ciRealName: text, ciNickname: text, ciSex: text, ciWeixinNo: text, ciPhone: text,
  ciProvince: text, ciCity: text, ciArea: text, ciProvinceCode: text, ciCityCode: text, ciAreaCode: text, ciAddress: text,
  ciBirthday: text, ciAgeType: (value) => number(value), ciAgeRegion: text, ciOccupationType: text, ciOccupation: text,
  ciEducationType: text, ciEducation: text, ciSource: text, ciFamily: text, ciTextureHobby: text,
  goodsList: (rows: GoodsPreference[]) => list(rows, toPreference), addressList: (rows: Receiving[]) => list(rows, toReceiving),
  labels: (rows: Label[]) => list(rows, toLabel), remarks: text,
  firstOrderTime: text, lastOrderTime: text, goodsPieces: text, visitRate: text,
})
export const isMember = ({ ciType }: CustomerRecord) => flag(ciType)

/** A record as the server sends it. */
export async function readRecord(recordId: Id) {
  const found = await ask<CustomerRecord>('get', { id: recordId })
  if (!found) throw new Failure({ message: '没有找到，可能已被删除' })
  // without its id a change would become a second customer
  return { ...found, id: found.id || recordId }
}
export const fetchRecord = async (recordId: Id) => toRecord(await readRecord(recordId))
export const deleteRecord = (recordId: Id) => $http.post('/api/consumer/info/delete', { id: recordId }, { unanswered: tryAgain })

/** What was bought in a time, summed up, and by what it can be narrowed down. */
export interface Note {
  /** days; where none were asked for, the server's own */
  dateFrom: string
  dateTo: string
  orderCount: string
  goodsPieces: string
  goodsAmountRetail: string
  goodsAmountCost: string
  goodsAmountReceivable: string
  profit: string
  orderStatus: { orderStatus: string; orderStatusName: string; goodsPieces: number }[]
  orderGoods: { goodsId: Id; goodsName: string; goodsPieces: number }[]
}
const toNote = record<Note>({
  dateFrom: text, dateTo: text, orderCount: text, goodsPieces: text, goodsAmountRetail: text, goodsAmountCost: text, goodsAmountReceivable: text, profit: text,
  orderStatus: (rows: Note['orderStatus']) => list(rows, record<Note['orderStatus'][0]>({ orderStatus: text, orderStatusName: text, goodsPieces: count })),
  orderGoods: (rows: Note['orderGoods']) => list(rows, record<Note['orderGoods'][0]>({ goodsId: id, goodsName: text, goodsPieces: count })),
})
export const fetchNote = async (query: Query) => toNote((await ask<Note>('consumerStaticsNote', query)) ?? ({} as Note))
