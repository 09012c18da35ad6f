import { $http } from '@/core/servers/http'
import { count, flag, id, list, number, record, text, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'
import { toRecruit, type Recruit } from '../api'

/** What an incentive counts: what was sold, or who was brought in. */
export type Kind = 'sales' | 'recruits'

export interface Tier {
  /** reached with so much */
  condition: number
  /** its upper end, where tiers are ranges; 9999 and more is none */
  conditionMax: number
  /** places that win it, in a ranking */
  startRanking: number
  endRanking: number
  prizeName: string
  prizeImageUrl: string
  /** prizes left; nothing without a limit */
  balance?: number
  /** the member has won it */
  isWon: boolean
}
export interface Task {
  id: Id
  /** 1 prizes for what is reached, 2 prizes for the place */
  taskType: number
  /** 1 the member's own, 2 their team's */
  examineTarget: number
  /** 1 a prize with each step, 2 one with each tier, 3 one for the highest tier, 4 the same for ranges */
  incrWay: number
  /** most prizes for steps; nothing without a limit */
  cycleNumber?: number
  /** what a place must have reached to win */
  thresholdIndex: number
  reached: number
  /** condition of the next tier; nothing once all are reached */
  next?: number
  /** what is missing to the next range */
  missing: number
  prizeNum?: number
  /** condition of the highest tier reached */
  condition?: number
  /** milestones of the steps */
  conditions: number[]
  ranking?: number
  tiers: Tier[]
}
export type Incentive = ReturnType<typeof toIncentive>

/** As the server sends it: where the member stands lies in a record of its own, under names that depend on what is counted. */
interface SentTask extends Omit<Task, 'tiers'> {
  taskDetailMap?: Record<string, unknown> & { taskRulesDetail?: (Tier & { lotteryWinningRecordId?: Id | null })[]; conditions?: unknown[] }
}

const some = (value: unknown) => number(value) || undefined
const toTier = (sent: Tier & { lotteryWinningRecordId?: Id | null }): Tier => ({
  condition: count(sent.condition), conditionMax: count(sent.conditionMax), startRanking: count(sent.startRanking), endRanking: count(sent.endRanking),
  prizeName: text(sent.prizeName), prizeImageUrl: text(sent.prizeImageUrl),
  balance: count(sent.balance) < 0 ? undefined : number(sent.balance), isWon: text(sent.lotteryWinningRecordId) !== '',
})
const toTask = (sent: SentTask): Task => {
  const standing = sent.taskDetailMap ?? {}
  return {
    id: id(sent.id), taskType: count(sent.taskType), examineTarget: count(sent.examineTarget), incrWay: count(sent.incrWay), cycleNumber: some(sent.cycleNumber),
    thresholdIndex: count(sent.thresholdIndex),
    reached: count(standing.sale ?? standing.attractInvestment), next: some(standing.nextSale ?? standing.nextAttractInvestment),
    missing: count(standing.minAttractInvestment), prizeNum: number(standing.prizeNum), condition: some(standing.condition),
    conditions: list(standing.conditions, count), ranking: some(standing.ranking), tiers: list(standing.taskRulesDetail, toTier),
  }
}
const toIncentive = record({
  activityName: text, activityMainImageUrl: text, activityBackgroundColor: text, activityDesc: text,
  /** unit of what is sold */
  coefficientUnit: text,
  taskEndTime: text, taskList: (sent: SentTask[]) => list(sent, toTask), shareTitle: text, shareContent: text, shareIconUrl: text,
  shareImageUrl: text,
  /** of one that isn't for this person: whether they are no member */
  isConsumer: flag,
  /** only shopkeepers who have ordered count */
  placeOrderFlag: flag,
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

export interface Ranked {
  ranking: number
  headImageUrl: string
  nickname: string
  score: number
}
export interface IncentiveRanking {
  rows: Ranked[]
  own?: Ranked
  /** the last place that wins a prize; 0 for none */
  lastRanking: number
  thresholdIndex: number
  coefficientUnit: string
  updateTime: string
}
type SentRanked = Ranked & { goodsPieces?: number; attractInvestment?: number }
const toRanked = (sent: SentRanked): Ranked => ({
  ranking: count(sent.ranking), headImageUrl: text(sent.headImageUrl), nickname: text(sent.nickname), score: count(sent.goodsPieces ?? sent.attractInvestment),
})

export async function fetchRanking(query: { activityId?: string; taskId?: string; rankType: 0 | 1 }): Promise<IncentiveRanking> {
  const { data } = await $http.get<{ rankingList?: SentRanked[]; myRanking?: SentRanked | null } & Partial<IncentiveRanking> | null>('api/lotteryActivity/rankingList', {
    params: { activityId: query.activityId, taskId: query.taskId, pageNo: 1, pageSize: 20, rankType: query.rankType },
  })
  return {
    rows: list(data?.rankingList, toRanked).filter(({ ranking }) => ranking > 0), own: data?.myRanking?.nickname ? toRanked(data.myRanking) : undefined,
    lastRanking: count(data?.lastRanking), thresholdIndex: count(data?.thresholdIndex), coefficientUnit: text(data?.coefficientUnit), updateTime: text(data?.updateTime),
  }
}
