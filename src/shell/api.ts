import { $http, tryAgain, type Query } from '@/core/servers/http'
import { flag, record, text } from '@/core/values/record'

export type Update = ReturnType<typeof toUpdate>
const toUpdate = record({
  /** the new package; "" when there is none */
  downloadUrl: text,
  /** "forcibly", "solicit"; "" where only the flag tells */
  updateType: text,
  forceUpdate: flag,
})
export async function getUpdate(params: Query) {
  const { data } = await $http.get<Update | null>('/api/app/updateVersion', { params })
  return data ? toUpdate(data) : undefined
}

/** Marks all messages of a list as read. */
export const cleanUnread = (path: string) => $http.post(path, undefined, { unanswered: tryAgain })
