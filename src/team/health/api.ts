import { $http } from '@/core/servers/http'
import { amount, count, id, list, number, record, text, total } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

/** Days "2025-06-18", both included. */
export interface Days {
  startTime: string
  endTime: string
}

export type HealthyGoods = ReturnType<typeof toGoods>
export type HealthyTeam = ReturnType<typeof toTeam>
const toGoods = record({ goodsId: id, goodsName: text, goodsImageUrl: text, retailPrice: total, goodsPieces: count, healthValue: count })
const toTeam = record({
  /** the distributor who leads it */
  exclusiveAgentId: id,
  nickname: text, headImageUrl: text, goodsPieces: count, healthValue: count,
})

/** What the goods that were ordered do for people's health. */
export type HealthSums = ReturnType<typeof toSums>
const toSums = record({
  orderCount: count, healthValue: count, teamCount: count, goodsRank: (rows: HealthyGoods[]) => list(rows, toGoods),
  teamRank: (rows: HealthyTeam[]) => list(rows, toTeam),
})
export const noHealth: HealthSums = { orderCount: 0, healthValue: 0, teamCount: 0, goodsRank: [], teamRank: [] }

/** "2025-06-18", by the server */
export const fetchToday = async () => text((await $http.get<string>('/api/notice/getSysDateTime')).data).slice(0, 10)

export async function fetchHealth(days: Days) {
  const { data } = await $http.get<HealthSums | null>('/api/healthCenter', { params: { ...days } })
  return data ? toSums(data) : noHealth
}
/** Months "2025-05" that there are figures of, newest first. */
export const fetchMonths = async () => list((await $http.get<string[]>('/api/healthCenter/historicalMonth')).data, text).reverse()
/** nothing where the month has none */
export async function fetchHealthOf(month: string) {
  const { data } = await $http.get<HealthSums | null>('/api/healthCenter/historicalData', { params: { month } })
  return data ? toSums(data) : undefined
}

export const fetchGoodsRanking = async (days: Days, teamId?: string) =>
  list((await $http.get<HealthyGoods[]>('/api/healthCenter/goodsRank', { params: { ...days, teamId } })).data, toGoods)
export const fetchTeamRanking = async (days: Days, goodsId?: string) =>
  list((await $http.get<HealthyTeam[]>('/api/healthCenter/teamRank', { params: { ...days, goodsId } })).data, toTeam)

export type ValuedGoods = ReturnType<typeof toValued>
const toValued = record({
  goodsImageUrl: text, goodsName: text, healthValue: count, retailPrice: amount,
  /** for shopkeepers */
  specialAgentPrice: amount,
  /** for distributors */
  exclusiveAgentPrice: amount,
  /** 0 where it was taken down */
  saleFlag: number,
})
export async function listValuedGoods({ number: pageNo, size }: Page<ValuedGoods>, { keyword }: { keyword: string }) {
  const { data } = await $http.get<{ data: ValuedGoods[] } | null>('/api/healthCenter/goodsList', { params: { keyword, pageNo, pageSize: size } })
  return list(data?.data, toValued)
}
