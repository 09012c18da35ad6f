import { $http, type CallOptions } from '@/core/servers/http'
import { count } from '@/core/values/record'

const countAt = async (path: string, options?: CallOptions) => count((await $http.get<{ count: number } | null>(path, options)).data?.count)

/** How many wait for the member: applications to decide, announcements and notices to read. */
export const countApplications = () => countAt('/api/peopleApply/getCount')
export const countAnnouncements = () => countAt('/api/announcement/getCount')
export const countNotices = (peopleId: number) =>
  countAt('/ums/message/getCount', { server: 'content', params: { peopleId }, client: 'vlmawx' })
