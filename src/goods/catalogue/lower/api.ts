import { $http, tryAgain } from '@/core/servers/http'
import { flag, id, list, record, text, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

/** A distributor below the member. */
export interface Subordinate {
  nickName: string
  peopleId: Id
  /** sees the goods */
  useFlag: boolean
}
const toSubordinate = record<Subordinate>({ nickName: text, peopleId: id, useFlag: flag })

export async function findSubordinates({ last }: Page<Subordinate>, { keyword }: { keyword: string }): Promise<Subordinate[]> {
  const params = { lowerId: '', nickName: '', keyword, lastId: text(last?.peopleId) }
  return list((await $http.get<Subordinate[] | null>('/api/user/lowerListUse', { params })).data, toSubordinate)
}

/** Resolves to what the server says about it. */
export async function showGoodsTo({ peopleId }: Subordinate, visible: boolean) {
  const { message } = await $http.post(`/api/user/${visible ? 'enable' : 'disable'}Lower`, { peopleId }, { unanswered: tryAgain })
  return message || '设置成功'
}
