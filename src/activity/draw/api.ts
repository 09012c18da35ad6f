import { $http } from '@/core/servers/http'
import { count, record, text, type Id } from '@/core/values/record'

/** What a draw has given; of the kind "nothing" it is no prize. */
export type DrawResult = ReturnType<typeof toResult>
const toResult = record({
  prizeName: text, prizeType: count,
  /** yuan */
  prizePrice: text,
})

export const drawPrize = async (activityId?: Id) =>
  toResult((await $http.post<DrawResult>('/api/lotteryActivity/lottery', undefined, {
    params: { activityId },
    unanswered: '网络不稳定，可能已经抽过奖，请到“中奖记录”查看结果',
  })).data)

/** Draws that the member has just earned. */
export const fetchEarned = async (activityId?: Id) =>
  count((await $http.get<number | null>('/api/lotteryActivity/pop', { params: { activityId } })).data)
