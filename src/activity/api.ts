import { $http } from '@/core/servers/http'
import { count, flag, id, list, number, record, text, type Id } from '@/core/values/record'

/** What kind of activity it is. */
export const kinds = { memberDraw: 1, quiz: 2, incentive: 6 } as const

/** How far it is. */
export const stages = { soon: 0, running: 1, ended: 2 } as const

/** 1 sent by post, 2 given out once the activity has ended, 3 nothing, 4 money, 5 bears the winner's name and is sent by post */
export const prizeKinds = { goods: 1, later: 2, none: 3, cash: 4, honour: 5 } as const

export type ActivityPrize = ReturnType<typeof toPrize>
const toPrize = record({ prizeName: text, prizeImageUrl: text, prizeType: count })
type Winner = ReturnType<typeof toWinner>
const toWinner = record({ nickname: text, prizeName: text })

/** A draw, a quiz or an incentive, as the member who asks sees it. Incentives have more, which `fetchActivity` leaves beside it. */
export type ActivityDetail = ReturnType<typeof toActivity>
const toActivity = record({
  activityName: text, activityType: count,
  /** of a draw, 5: on a grid */
  activityStyle: count,
  activityStatus: count,
  /** ready to be read */
  startTime: text, endTime: text,
  prizeList: (prizes: ActivityPrize[] | null) => list(prizes, toPrize),
  /** who has won lately */
  recordList: (winners: Winner[] | null) => list(winners, toWinner),
  /** draws left */
  remainingLotteryNumber: count,
  /** no more draws can be earned */
  isMax: flag,
  /** may be shared: only 0 says no */
  shareFlag: (sent: unknown) => text(sent) !== '0',
  shareTitle: text, shareContent: text, shareIconUrl: text,
  /** top of the poster */
  shareImageUrl: text,
  backgroundImageUrl: text,
  /** the title as a picture */
  backgroundWords: text,
  backgroundMusic: text,
})

export const fetchActivity = async (activityId?: Id) =>
  toActivity((await $http.get<ActivityDetail>('/api/lotteryActivity', { params: { activityId } })).data)

/** The rules as markup; "" where there are none. */
export const fetchRules = async (activityId?: Id) =>
  text((await $http.get<string | null>('/api/lotteryActivity/rules', { params: { activityId } })).data)

/** Whose shared link brought the member to the activity; "" for nobody's. */
export const fetchSharer = (activityId?: Id) =>
  $http.get<Id | null>('/api/lotteryActivity/sharePeopleId', { params: { activityId } }).then(({ data }) => id(data), () => '')

/** Somebody recommended by the member, on the way into the platform. */
export type Recruit = ReturnType<typeof toRecruit>
export const toRecruit = record({
  headImageUrl: text, nickname: text, peopleId: id, entryType: number,
  /** of entry type 4, where an incentive counts them: only 0 came through an audit */
  storeEntry: number,
  auditStatus: number, activeStatus: number, refundStatus: number, entryTime: text,
})
