import { $http } from '@/core/servers/http'
import { count, id, list, number, record, right, text } from '@/core/values/record'
import type { Page } from '@/ui/list/list'
import { toRecruit, type Recruit } from '../api'

/** What an incentive counts: what was sold, or who was brought in. */
export type Kind = 'sales' | 'recruits'

/** As the server sends it: where the member stands lies in a record of its own, under names that depend on what is counted. */
type Sent = Partial<Record<string, unknown>>
const some = (value: unknown) => number(value) || undefined

export type Tier = ReturnType<typeof toTier>
const toTier = (sent: Sent) => ({
  /** reached with so much */
  condition: count(sent.condition),
  /** its upper end, where tiers are ranges; 9999 and more is none */
  conditionMax: count(sent.conditionMax),
  /** places that win it, in a ranking */
  startRanking: count(sent.startRanking), endRanking: count(sent.endRanking) || count(sent.startRanking),
  prizeName: text(sent.prizeName), prizeImageUrl: text(sent.prizeImageUrl),
  /** prizes left; nothing without a limit */
  balance: count(sent.balance) < 0 ? undefined : number(sent.balance),
  /** the member has won it */
  isWon: !['', '0'].includes(text(sent.lotteryWinningRecordId)),
})

export type Task = ReturnType<typeof toTask>
const toTask = (sent: Sent) => {
  const standing = (sent.taskDetailMap ?? {}) as Sent
  return {
    id: id(sent.id),
    /** 1 prizes for what is reached, 2 prizes for the place */
    taskType: count(sent.taskType),
    /** 1 the member's own, 2 their team's */
    examineTarget: count(sent.examineTarget),
    /** 1 a prize with each step, 2 one with each tier, 3 one for the highest tier, 4 the same for ranges */
    incrWay: count(sent.incrWay),
    /** most prizes for steps; nothing without a limit */
    cycleNumber: some(sent.cycleNumber),
    /** what a place must have reached to win */
    thresholdIndex: count(sent.thresholdIndex),
    reached: count(standing.sale ?? standing.attractInvestment),
    /** condition of the next tier; nothing once all are reached */
    next: some(standing.nextSale ?? standing.nextAttractInvestment),
    /** what is missing to the next range */
    missing: count(standing.minAttractInvestment),
    prizeNum: number(standing.prizeNum),
    /** condition of the highest tier reached */
    condition: some(standing.condition),
    /** milestones of the steps */
    conditions: list(standing.conditions as unknown[], count),
    ranking: some(standing.ranking),
    tiers: list(standing.taskRulesDetail as Sent[], toTier),
  }
}

export type Incentive = ReturnType<typeof toIncentive>
const toIncentive = record({
  activityName: text, activityMainImageUrl: text, activityBackgroundColor: text, activityDesc: text,
  /** unit of what is sold */
  coefficientUnit: text,
  taskEndTime: text, taskList: (sent: Sent[]) => list(sent, toTask), shareTitle: text, shareContent: text, shareIconUrl: text,
  shareImageUrl: text,
  /** of one that isn't for this person: whether they are no member */
  isConsumer: right,
  /** only shopkeepers who have ordered count */
  placeOrderFlag: right,
  customerCount: count, notPlaceOrderAgentCount: count,
})

const details: Record<Kind, string> = { sales: '/api/lotteryActivity', recruits: '/api/lotteryActivity/getDetails' }
const get = async (path: string, activityId?: string) => toIncentive((await $http.get<Incentive | null>(path, { params: { activityId } })).data ?? ({} as Incentive))
export const fetchIncentive = (kind: Kind, activityId?: string) => get(details[kind], activityId)
/** How an activity looks that isn't for this person. */
export const fetchStyle = (activityId?: string) => get('/api/lotteryActivity/getStyle', activityId)

type Award = ReturnType<typeof toAward>
const toAward = record({ prizeName: text, prizeCount: count })
/** Prizes of which the member doesn't know yet. */
export const fetchAwards = async (activityId?: string) =>
  list((await $http.get<Award[] | null>('/api/lotteryActivity/saleAwards/pop', { params: { activityId } })).data, toAward)

export async function fetchRecruits({ number: pageNo, size: pageSize }: Page<unknown>, activityId?: string) {
  const { data } = await $http.get<{ applyList?: Recruit[] | null } | null>('/api/lotteryActivity/findApplyList', { params: { activityId, pageNo, pageSize } })
  return list(data?.applyList, toRecruit)
}

export type Ranked = ReturnType<typeof toRanked>
const toRanked = (sent: Sent) => ({
  ranking: count(sent.ranking), headImageUrl: text(sent.headImageUrl), nickname: text(sent.nickname),
  score: count(sent.goodsPieces ?? sent.attractInvestment),
})
export type IncentiveRanking = ReturnType<typeof toRanking>
const toRanking = (sent: Sent) => {
  const own = toRanked((sent.myRanking ?? {}) as Sent)
  return {
    rows: list(sent.rankingList as Sent[], toRanked).filter(({ ranking }) => ranking > 0),
    own: own.nickname ? own : undefined,
    /** the last place that wins a prize; 0 for none */
    lastRanking: count(sent.lastRanking),
    thresholdIndex: count(sent.thresholdIndex), coefficientUnit: text(sent.coefficientUnit), updateTime: text(sent.updateTime),
  }
}
export const fetchRanking = async ({ activityId, taskId, rankType }: { activityId?: string; taskId?: string; rankType: 0 | 1 }) =>
  toRanking((await $http.get<Sent | null>('api/lotteryActivity/rankingList', { params: { activityId, taskId, pageNo: 1, pageSize: 20, rankType } })).data ?? {})
