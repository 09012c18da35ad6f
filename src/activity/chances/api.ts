import { count, flag, list, record, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'
import { toRecruit, type Recruit } from '../api'
import { fetchActivityGoods, type ActivityGoods } from '../goods/api'
import type { Ladder, Tier } from './ladder'

type LadderReply = Omit<Ladder, 'isDaily'> & { assessmentPeriod: string; applyList: Recruit[] | null }
const toTier = record<Tier>({ condition: count, lotteryNumber: count })

export interface Chances {
  ladder: Ladder
  isWide: boolean
  /** what counts: goods to buy, or members recommended */
  rows: (ActivityGoods | (Recruit & { id: Id }))[]
}

/** The way to further draws, and one page of what counts towards them. */
export async function fetchChances(page: Page<unknown>, { activityId }: { activityId?: string }): Promise<Chances> {
  const { goodsStyle, goodsList, applyList, ...sent } = await fetchActivityGoods<LadderReply>(page, activityId)
  const ladder = {
    dimension: count(sent.dimension) || 1, incrWay: count(sent.incrWay), concurrentValue: count(sent.concurrentValue), maxValue: count(sent.maxValue),
    level: count(sent.level), rulesDetails: list(sent.rulesDetails, toTier), isDaily: flag(sent.assessmentPeriod),
  }
  const recruits = list(applyList, toRecruit).map((one) => ({ ...one, id: one.peopleId }))
  return { ladder, isWide: goodsStyle !== 2, rows: ladder.dimension === 7 ? recruits : goodsList }
}
