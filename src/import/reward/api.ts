import { $http, tryAgain } from '@/core/servers/http'
import { orDone } from '@/core/servers/orDone'
import { count, list, record, text } from '@/core/values/record'
import type { ImportOrderItem } from '../lines/lines'

/** What a member has won in a sales competition, and where it is to be sent. */
export type Competition = ReturnType<typeof toCompetition>
const toOrder = record<ImportOrderItem>({ address: text, receiverName: text, receiverPhone: text, goodsPieces: count })
const toCompetition = record({
  /** until when addresses can be given, in milliseconds since 1970; 0 without end */
  dealTime: count,
  /** pieces won */
  pieces: count,
  activityDesc: text,
  /** as they were given before */
  orders: (orders: ImportOrderItem[] | null) => list(orders, toOrder),
})

export const getCompetition = async (activityId?: string) =>
  toCompetition((await $http.get<Competition>('api/activity/salesCompetition', { params: { activityId } })).data)

/** Replaces what was given before. */
export const saveAddresses = (orders: ImportOrderItem[], activityId?: string) =>
  orDone(() => $http.post('api/activity/addSalesCompetitionAddress', { orders, activityId }, { unanswered: tryAgain }))
