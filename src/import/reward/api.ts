import { $http } from '@/core/http'
import type { ImportOrderItem } from '../lines/lines'

/** What a member has won in a sales competition, and where it is to be sent. */
export interface Competition {
  /** until when addresses can be given, in milliseconds since 1970 */
  dealTime?: number | string | null
  /** pieces won */
  pieces: number | string
  activityDesc?: string | null
  /** as they were given before */
  orders?: ImportOrderItem[] | null
}

export const getCompetition = async (activityId?: string) =>
  (await $http.get<Competition>('api/activity/salesCompetition', { params: { activityId } })).data

/** Replaces what was given before. */
export const saveAddresses = (orders: ImportOrderItem[], activityId?: string) =>
  $http.post('api/activity/addSalesCompetitionAddress', { orders, activityId })
