import { $http, type CallOptions } from '@/core/http'
import { count } from '@/core/record'
import { readUser } from '@/core/session'

const ask = async (path: string, options?: CallOptions) => count((await $http.get<{ count: number } | null>(path, options)).data?.count)

/** Applications to answer, announcements and messages that the member hasn't read. Rejects when the messages can't be counted. */
export async function countUnread(): Promise<number> {
  const some = await Promise.all(['/api/peopleApply/getCount', '/api/announcement/getCount'].map((path) => ask(path).catch(() => 0)))
  // at the first start after signing in, the record has only come meanwhile
  const peopleId = readUser()?.peopleId
  const messages = peopleId ? await ask('/ums/message/getCount', { server: 'content', params: { peopleId }, client: 'vlmawx' }) : 0
  return some.reduce((sum, one) => sum + one, messages)
}
