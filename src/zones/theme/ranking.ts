import { $http } from '@/core/servers/http'
import { count, list, number, record, text } from '@/core/values/record'

export type RankEntry = ReturnType<typeof toEntry>
const toEntry = record({
  /** from 1; nothing without a place */
  rank: (place: unknown) => number(place) || undefined,
  nickName: text, headImageUrl: text,
  /** pieces sold */
  score: count,
})
const own = (entry?: RankEntry | null) => (entry ? toEntry(entry) : undefined)
const rows = (entries: RankEntry[]) => list(entries, toEntry)
export type ZoneRankingRecord = ReturnType<typeof toRanking>
const toRanking = record({ saleSelfRankMy: own, saleSelfRankList: rows, saleTeamRankMy: own, saleTeamRankList: rows })

/** The ranking is the whole answer, with or without a code beside it. */
export async function fetchRanking(rankingPkId?: string, peopleId?: number) {
  const reply = await $http.get<ZoneRankingRecord | undefined>('order/zoneRankingPKQuery', { params: { rankingPkId, peopleId } })
  return toRanking(reply.data ?? (reply as unknown as ZoneRankingRecord))
}
