import { $http } from '@/core/servers/http'
import { count, list, number, record, text } from '@/core/values/record'

export interface RankEntry {
  /** from 1; nothing without a place */
  rank?: number
  nickName: string
  headImageUrl: string
  /** pieces sold */
  score: number
}
export interface ZoneRankingRecord {
  saleSelfRankMy?: RankEntry
  saleSelfRankList: RankEntry[]
  saleTeamRankMy?: RankEntry
  saleTeamRankList: RankEntry[]
}

const toEntry = record<RankEntry>({ rank: (place: unknown) => number(place) || undefined, nickName: text, headImageUrl: text, score: count })
const own = (entry?: RankEntry | null) => (entry ? toEntry(entry) : undefined)
const rows = (entries: RankEntry[]) => list(entries, toEntry)
const toRanking = record<ZoneRankingRecord>({ saleSelfRankMy: own, saleSelfRankList: rows, saleTeamRankMy: own, saleTeamRankList: rows })

/** The ranking is the whole answer, with or without a code beside it. */
export async function fetchRanking(rankingPkId?: string, peopleId?: number) {
  const reply = await $http.get<ZoneRankingRecord | undefined>('order/zoneRankingPKQuery', { params: { rankingPkId, peopleId } })
  return toRanking(reply.data ?? (reply as unknown as ZoneRankingRecord))
}
