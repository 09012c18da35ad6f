import { $http, Failure, tryAgain } from '@/core/servers/http'
import { id, list, record, text } from '@/core/values/record'
import { askStaff } from '../api'
import type { Period } from '../period/period'

/** What the member has on record about a shopkeeper or a customer. */
export type Person = ReturnType<typeof toPerson>
const toPerson = record({
  ciIcon: text, ciNickname: text,
  /** a shopkeeper joined, a customer ordered first */
  createDate: (time: string) => text(time).split(' ')[0]!,
  labelList: (labels: string[]) => list(labels, text),
  /** a shopkeeper's member id */
  specialId: id,
  ciWeixinNo: text, ciPhone: text,
  /** who gets the parcels, and where */
  ciRealName: text,
  ciProvince: text, ciCity: text, ciArea: text, ciProvinceCode: text, ciCityCode: text, ciAreaCode: text, ciAddress: text,
})
export async function fetchPerson(personId: string) {
  const found = await askStaff<Person>('info', { id: personId })
  if (!found) throw new Failure({ message: '没有找到，可能已被删除' })
  return toPerson(found)
}

/** Figures are shown as they come. */
const figures = {
  /** whom a shopkeeper sold to */
  customerNum: text,
  goodsPieces: text, sales: text,
  /** what a customer pays for an order, on average */
  perCustomer: text,
}

export type SalesSummary = ReturnType<typeof toSummary>
const toSummary = record({ ...figures, lastOrderTime: text })
export const fetchSummary = async (personId: string) =>
  toSummary((await askStaff<SalesSummary>('salesSummary/lower', { id: personId })) ?? ({} as SalesSummary))

export type GoodsOfPerson = ReturnType<typeof toGoods>
const toGoods = record({ goodsId: id, goodsImageUrl: text, goodsName: text, goodsPieces: text, lastOrderTime: text })
export type PeriodPage = ReturnType<typeof toPage>
const toPage = record({ ...figures, goodsRanking: (rows: GoodsOfPerson[]) => list(rows, toGoods) })
export async function fetchPeriodPage(query: Period & { id: string; pageNo: number; pageSize: number }) {
  const found = toPage((await askStaff<PeriodPage>('salesDataOverTime/lower', { ...query })) ?? ({} as PeriodPage))
  return { ...found, rows: found.goodsRanking }
}

/** Saving the same once more does no harm. */
const again = { unanswered: tryAgain }

export type SentAddress = { id: string } & Pick<Person, 'ciRealName' | 'ciPhone' | 'ciProvince' | 'ciCity' | 'ciArea' | 'ciAddress'>
export const saveAddress = (address: SentAddress) => $http.post('/api/consumerInfo/updateAddress', address, again)
/** Replaces all tags of this person. */
export const saveLabels = (personId: string, labelList: string[]) => $http.post('/api/consumerInfo/updateRemarks', { id: personId, labelList }, again)
