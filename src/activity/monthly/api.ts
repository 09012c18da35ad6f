import { $http, tryAgain } from '@/core/servers/http'
import { count, id, list, record, text } from '@/core/values/record'

export type MonthlyPrize = ReturnType<typeof toMonthlyPrize>
/** The draw of the month, as the member who asks stands in it. */
export type MonthlyDraw = ReturnType<typeof toMonthlyDraw>
const toMonthlyPrize = record({ prizeName: text, prizeRank: count, prizePic: text })
const toMonthlyDraw = record({
  /** draws left today */
  lotteryCount: count,
  /** of the prize that the member holds, 0 for none */
  prizeRank: count,
  prizeDesc: text, activityDesc: text, activityPrizes: (prizes: MonthlyPrize[] | null) => list(prizes, toMonthlyPrize),
})
export const fetchMonthlyDraw = async (activityId = '') =>
  toMonthlyDraw((await $http.get<MonthlyDraw>('/api/activity/get', { params: { id: activityId } })).data)

type MonthlyWinner = ReturnType<typeof toWinner>
const toWinner = record({ nickName: text, peopleId: id, prizeDesc: text })
export const fetchMonthlyWinners = async (activityId = '') =>
  list((await $http.get<MonthlyWinner[] | null>('/api/activity/userList', { params: { id: activityId } })).data, toWinner)

export type MonthlyResult = ReturnType<typeof toResult>
const toResult = record({
  /** names the draw when its winner says something about it */
  activityUserId: id,
  /** 0 for no prize */
  prizeRank: count,
  prizeName: text, prizeDesc: text,
})
export const drawMonthly = async (activityId = '', fromId = '') =>
  toResult((await $http.post<MonthlyResult>('/api/activity/lottery', { activityId, category: 1.1, fromId: fromId === 'undefined' ? '' : fromId }, {
    unanswered: '网络不稳定，可能已经抽过奖，请稍候查看结果',
  })).data)

interface Account {
  accountBank?: string
  accountName?: string
  accountNo?: string
}
/** Whether money can be paid out to the member. */
export const hasPayoutAccount = async () => {
  const { data } = await $http.get<Account | null>('/api/user/getAccount')
  return Boolean(data?.accountBank && data.accountName && data.accountNo)
}

type SharePerson = ReturnType<typeof toSharePerson>
const toSharePerson = record({ headImage: text, nickName: text })
export const fetchSharePeople = async (activityId = '') =>
  list((await $http.get<SharePerson[] | null>('/api/activity/getSharePeople', { params: { activityId } })).data, toSharePerson)

/** What the server says about it. */
export const saveSpeech = async (drawId: string | undefined, speech: string) => (await $http.post('/api/activity/saveSpeech', { id: drawId, speech }, { unanswered: tryAgain })).message

/** A distributor's way to the month's free product. */
export type Welfare = ReturnType<typeof toWelfare>
const toWelfare = record({
  goodsPieces: (sent: unknown) => Math.max(0, count(sent)),
  /** the activity whose product is given; "" while there is none */
  activityId: id,
  /** the days that count */
  assessmentTime: text,
})
/** so many pieces earn it */
export const welfareGoal = 30
export const fetchWelfare = async () => toWelfare((await $http.get<Welfare | null>('/api/activity/welfareProgress')).data ?? ({} as Welfare))
