import { $http, Failure, tryAgain } from '@/core/servers/http'
import { count, list, number, record, text } from '@/core/values/record'
import { askConsumers } from '../api'

/** How somebody is reached, and the member's notes about them. */
export type Consumer = ReturnType<typeof toConsumer>
const toConsumer = record({
  ciIcon: text,
  /** who receives the parcels */
  ciNickname: text,
  ciPhone: text, ciWeixinNo: text, ciProvince: text, ciCity: text, ciArea: text, ciProvinceCode: text, ciCityCode: text,
  ciAreaCode: text, labelList: (labels: string[]) => list(labels, text),
})
export async function fetchConsumer(id: string) {
  const found = await askConsumers<Consumer>('get', { id })
  if (!found) throw new Failure({ message: '没有找到，可能已被删除' })
  return toConsumer(found)
}

/** The share of one category among somebody's orders, or among everybody's. */
export type Preference = ReturnType<typeof toPreference>
const toPreference = record({ name: text, percent: count })
export const fetchPreferences = async (path: string, id?: string) => list(await askConsumers<Preference[]>(path, { id }), toPreference)

/** Figures by their field, shown as they come. */
export type Figures = Partial<Record<string, string>>
export const fetchFigures = async (path: string, id: string): Promise<Figures> =>
  Object.fromEntries(Object.entries((await askConsumers<object>(path, { id })) ?? {}).map(([name, value]) => [name, text(value)]))

const goods = { goodsImageUrl: text, goodsName: text, retailPrice: text, goodsPieces: text }

export type Purchase = ReturnType<typeof toPurchase>
const toPurchase = record({
  ...goods, commitTimeStr: text, orderNo: text,
  /** 4: money went back before the parcels left */
  refundStatus: (status: unknown) => number(status),
})
export const fetchPurchases = async (id: string) => list(await askConsumers<Purchase[]>('goodsPurchasedInRecentMonth', { id }), toPurchase)

export type RankedGoods = ReturnType<typeof toRanked>
const toRanked = record({ ...goods, proportion: text })
export const fetchRanking = async (id: string) => list(await askConsumers<RankedGoods[]>('goodsSalesRankingInRecentThreeMonth', { id }), toRanked)

/** Saving the same once more does no harm. */
const save = (path: string, body: object) => $http.post(`/api/consumerInfo/${path}`, body, { unanswered: tryAgain })
export const saveNickname = (id: string, ciNickname: string) => save('updateNickname', { ciNickname, id })
export const saveRegion = (id: string, region: Pick<Consumer, 'ciProvince' | 'ciCity' | 'ciArea'>) => save('updateAddress', { ...region, id })
/** replaces all of them */
export const saveLabels = (id: string, labelList: string[]) => save('updateRemarks', { id, labelList })
