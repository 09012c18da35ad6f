import { askContent } from '@/core/servers/content'
import { $http } from '@/core/servers/http'
import { count } from '@/core/values/record'

const countAt = async (path: string) => count((await $http.get<{ count: number } | null>(path)).data?.count)

/** How many wait for the member: applications to decide, announcements and notices to read. */
export const countApplications = () => countAt('/api/peopleApply/getCount')
export const countAnnouncements = () => countAt('/api/announcement/getCount')
export const countNotices = async (peopleId: number) => count((await askContent<{ count: number }>('/ums/message/getCount', { peopleId }))?.count)
