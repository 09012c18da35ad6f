import { $http } from '@/core/servers/http'
import { count, id, list, number, record, text, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

/** A member in a ranking, or the distributor whose team stands there. */
export type Ranked = ReturnType<typeof toRanked>
const toRanked = record({
  peopleId: id,
  /** counts from 1; nothing where there is none yet */
  rank: number,
  headImageUrl: text, nickName: text,
  /** pieces sold, or people recruited; nothing where it isn't told */
  score: number,
  /** a second count of pieces, in the ranking of sales rewards */
  shareFlagPieces: count,
})

type Lists<Name extends string> = Record<Name, Ranked[]>
const rankings = '/api/user/rankingList'

export interface Contest {
  /** what it is about; "" while there is none */
  goodsName: string
  people: Ranked[]
  teams: Ranked[]
}

export async function fetchContest(): Promise<Contest> {
  const { data } = await $http.get<(Lists<'saleSelfRankList' | 'saleTeamRankList'> & { pkGoodsName: string }) | null>('/api/user/rankingPKList')
  return { goodsName: text(data?.pkGoodsName), people: list(data?.saleSelfRankList, toRanked), teams: list(data?.saleTeamRankList, toRanked) }
}

/** The whole country: pieces sold today and this month, people recruited this month. */
export async function fetchNation(): Promise<Ranked[][]> {
  const { data } = await $http.get<Lists<'saleDayRankList' | 'saleMonthRankList' | 'refMonthRankList'> | null>(rankings, { params: { scopeType: 0 } })
  return [data?.saleDayRankList, data?.saleMonthRankList, data?.refMonthRankList].map((rows) => list(rows, toRanked))
}

/** The member's city, which the server knows. Scope: 0 members, 1 teams. Period: 0 today, 1 last month, 2 this month. */
export async function fetchRegion({ scopeType, rankType }: { scopeType: number; rankType: number }) {
  const { data } = await $http.get<(Lists<'saleDayRankList' | 'saleLastMonthRankList' | 'saleCurrentMonthRankList'> & { cityName: string }) | null>(
    '/api/user/cityRankingList', { params: { scopeType, rankType } })
  const rows = [data?.saleDayRankList, data?.saleLastMonthRankList, data?.saleCurrentMonthRankList][rankType]
  return { rows: list(rows, toRanked), cityName: text(data?.cityName) }
}

export type RankPages = (page: Page<Ranked>) => Promise<Ranked[]>

/** This month's sales of the distributors whom the member may know. */
export const listSalesRewards: RankPages = async ({ number: pageNo, size }) => {
  const params = { scopeType: 0, rankType: 1, cacheNum: '', selectType: 1, pageNo, pageSize: size }
  return list((await $http.get<Lists<'saleMonthRankList'> | null>(rankings, { params })).data?.saleMonthRankList, toRanked)
}

/**
 * The own team: today, yesterday, last month, this month. Later pages come from the same snapshot as the first; those of
 * months stay on it for as long as these functions are used.
 */
export function teamRankings(): RankPages[] {
  type Reply = (Lists<'saleDayRankList' | 'rankingList'> & { cacheNum: Id }) | null
  const from = (path: string, key: 'saleDayRankList' | 'rankingList', query: object, isFresh: boolean): RankPages => {
    let cacheNum: Id = ''
    return async ({ number: pageNo }) => {
      if (isFresh && pageNo === 1) cacheNum = ''
      const { data } = await $http.get<Reply>(path, { params: { ...query, pageNo, cacheNum } })
      const rows = list(data?.[key], toRanked)
      if (rows.length) cacheNum = id(data?.cacheNum)
      return rows
    }
  }
  const day = (rankType: number) => from(rankings, 'saleDayRankList', { scopeType: 1, rankType }, true)
  const month = (monthOffset: number) => from('/api/user/teamMonthRankingList', 'rankingList', { monthOffset, pageSize: 20 }, false)
  return [day(0), day(1), month(-1), month(0)]
}

/** The ranking that a reward was given for. */
export const listContestRewards = (platformFlowId: string): RankPages => async ({ number: pageNo, size }) =>
  list((await $http.get<Ranked[]>('/api/stars/pkList', { params: { platformFlowId, pageNo, pageSize: size } })).data, toRanked)
