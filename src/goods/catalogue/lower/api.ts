import { $http, tryAgain } from '@/core/servers/http'
import { flag, id, list, record, text } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

/** A distributor below the member. */
export type Subordinate = ReturnType<typeof toSubordinate>
const toSubordinate = record({
  nickName: text, peopleId: id,
  /** sees the goods */
  useFlag: flag,
})

export async function findSubordinates({ last }: Page<Subordinate>, { keyword }: { keyword: string }): Promise<Subordinate[]> {
  const params = { lowerId: '', nickName: '', keyword, lastId: text(last?.peopleId) }
  return list((await $http.get<Subordinate[] | null>('/api/user/lowerListUse', { params })).data, toSubordinate)
}

/** Resolves to what the server says about it. */
export async function showGoodsTo({ peopleId }: Subordinate, visible: boolean) {
  const { message } = await $http.post(`/api/user/${visible ? 'enable' : 'disable'}Lower`, { peopleId }, { unanswered: tryAgain })
  return message || '设置成功'
}
