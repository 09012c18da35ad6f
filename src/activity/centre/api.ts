import { $http } from '@/core/servers/http'
import { count, id, list, number, record, text } from '@/core/values/record'
import type { Page } from '@/ui/list/list'
import type { ListedActivity } from '../open'

export interface ActivityListItem extends Required<ListedActivity> {
  activityStatus: number
  /** ready to be read */
  startTime: string
  endTime: string
  listImageUrl: string
}
const toItem = record<ActivityListItem>({
  id, activityName: text, activityType: count, activityStyle: count, dimension: (sent) => number(sent, 0), activityStatus: count,
  startTime: text, endTime: text, listImageUrl: text,
})

/** 1 those that are on or begin soon, 2 those that are over. */
export const listActivities = (status: 1 | 2) => async ({ number: pageNo, size: pageSize }: Page<unknown>) =>
  list((await $http.get<ActivityListItem[] | null>('api/lotteryActivity/list', { params: { status, pageSize, pageNo } })).data, toItem)
