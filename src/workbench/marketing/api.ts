import { askContent } from '@/core/servers/content'
import { $http, type Query } from '@/core/servers/http'
import { id, list, record, text } from '@/core/values/record'
import type { Period } from './period/period'

/** Figures are shown as they come; what is missing is "". */
const ask = async <T>(path: string, params?: Query) =>
  askContent<T>(`/material/marketingStaff/${path}`, params)
export { ask as askStaff }

/** How many people a member serves, and how many of them were active lately. */
export type UserCounts = ReturnType<typeof toCounts>
const toCounts = record({
  agentNum: text, agentOTNum: text, nA30Num: text, agentNONum: text, upcomingUpgradeNum: text, customerNum: text,
  customerOTNum: text, customerOT30Num: text, customerNOT30Num: text, nC30Num: text,
})
export const fetchUserCounts = async () => toCounts((await ask<UserCounts>('userData')) ?? ({} as UserCounts))

export type GoodsSold = ReturnType<typeof toGoods>
const toGoods = record({ goodsId: id, goodsName: text, goodsImageUrl: text, goodsPieces: text })

/** Whose sales a ranking counts: 1 the member's own, 2 the whole team's. */
export type Scope = '1' | '2'
export type SalesQuery = Period & { goodsRankType: Scope }

export type SalesFigures = ReturnType<typeof toFigures>
const toFigures = record({
  teamGoodsPieces: text, goodsPieces: text, teamSales: text, sales: text,
  /** absent where the server doesn't say */
  goodsRanking: (rows?: GoodsSold[] | null) => (rows ? list(rows, toGoods) : undefined),
})
export const fetchSales = async (query: SalesQuery) => toFigures((await ask<SalesFigures>('salesDataOverTime', { ...query })) ?? ({} as SalesFigures))

/** What sold best on the whole platform; nothing where the server doesn't say. */
export async function fetchPlatformRanking(query: SalesQuery) {
  const { data } = await $http.get<GoodsSold[] | null>('api/marketingStaff/platform/goodsRanking', { params: { ...query } })
  return { rows: data ? list(data, toGoods) : undefined }
}
