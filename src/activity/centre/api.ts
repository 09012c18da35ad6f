import { $http } from '@/core/servers/http'
import { count, id, list, record, text } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

export type ActivityListItem = ReturnType<typeof toItem>
const toItem = record({
  // as `activityRoute` wants them
  id, activityName: text, activityType: count, activityStyle: count, dimension: count,
  activityStatus: count,
  /** ready to be read */
  startTime: text, endTime: text, listImageUrl: text,
})

/** 1 those that are on or begin soon, 2 those that are over. */
export const listActivities = (status: 1 | 2) => async ({ number: pageNo, size: pageSize }: Page<unknown>) =>
  list((await $http.get<ActivityListItem[] | null>('api/lotteryActivity/list', { params: { status, pageSize, pageNo } })).data, toItem)
