import { $http, tryAgain } from '@/core/servers/http'
import { count, id, list, record, text } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

/** An account that belongs to the member's own, or asks to. */
export type SubAccount = ReturnType<typeof toSubAccount>
const toSubAccount = record({
  peopleId: id, nickName: text, headImageUrl: text,
  /** 1 accepted */
  mainStatus: count,
})
export const listSubAccounts = async () => list((await $http.get<SubAccount[]>('/api/user/subList')).data, toSubAccount)

export type Decision = 'agreeSub' | 'refuseSub' | 'deleteSub'
export const decide = (decision: Decision, { peopleId }: SubAccount) => 
  $http.post(`/api/user/${decision}`, { peopleId }, { unanswered: tryAgain })

/** A member below, whom a sub-account may look after or not. */
export type LowerMember = ReturnType<typeof toLowerMember>
const toLowerMember = record({
  peopleId: id, nickName: text,
  /** 1: it may */
  manageFlag: count,
})
export const listLowerMembers = async ({ last }: Page<LowerMember>, query: { subId: string; keyword: string }) =>
  list((await $http.get<LowerMember[]>('/api/user/subLowerList', {
    params: { subId: query.subId, lowerId: '', keyword: query.keyword, lastId: text(last?.peopleId) },
  })).data, toLowerMember)

export const setManaged = async (managed: boolean, change: { subId: string; keyword: string }, { peopleId }: LowerMember) =>
  (await $http.post(managed ? '/api/user/saveSubLower' : '/api/user/deleteSubLower', { ...change, lowerIds: [peopleId], allFlag: '0' }, { unanswered: tryAgain })).message
