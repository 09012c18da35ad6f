import { count, flag, list, record, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'
import { toRecruit, type Recruit } from '../api'
import { fetchActivityGoods, type ActivityGoods } from '../goods/api'

export type Tier = ReturnType<typeof toTier>
const toTier = record({
  /** reached with so many pieces, yuan or people */
  condition: count,
  /** draws that reaching it gives */
  lotteryNumber: count,
})

/** How a member earns further draws, and how far they are. */
export type Ladder = ReturnType<typeof toLadder>
const toLadder = record({
  /** what is counted, 1 to 7 */
  dimension: (sent: unknown) => count(sent) || 1,
  /** 1 the same step again and again, 2 tiers */
  incrWay: count,
  concurrentValue: count, maxValue: count,
  /** the highest tier reached, from 1; 0 for none */
  level: count,
  rulesDetails: (sent: Tier[] | null) => list(sent, toTier),
  /** counted day by day */
  assessmentPeriod: flag,
})

export interface Chances {
  ladder: Ladder
  isWide: boolean
  /** what counts: goods to buy, or members recommended */
  rows: (ActivityGoods | (Recruit & { id: Id }))[]
}

/** The way to further draws, and one page of what counts towards them. */
export async function fetchChances(page: Page<unknown>, { activityId }: { activityId?: string }): Promise<Chances> {
  const { goodsStyle, goodsList, applyList, ...sent } = await fetchActivityGoods<Ladder & { applyList: Recruit[] | null }>(page, activityId)
  const ladder = toLadder(sent)
  const recruits = list(applyList, toRecruit).map((one) => ({ ...one, id: one.peopleId }))
  return { ladder, isWide: goodsStyle !== 2, rows: ladder.dimension === 7 ? recruits : goodsList }
}
