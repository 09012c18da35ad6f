import { $http } from '@/core/http'
import type { Page } from '@/ui/list/list'

/** An account that belongs to the member's own, or asks to. */
export interface SubAccount {
  peopleId: number
  nickName: string
  headImageUrl: string
  /** 1 accepted */
  mainStatus: number
}
export const listSubAccounts = () => $http.get<SubAccount[]>('/api/user/subList').then(({ data }) => data)

export type Decision = 'agreeSub' | 'refuseSub' | 'deleteSub'
export const decide = (decision: Decision, { peopleId }: SubAccount) => $http.post(`/api/user/${decision}`, { peopleId })

/** A member below, whom a sub-account may look after or not. */
export interface LowerMember {
  peopleId: number
  nickName: string
  /** 1: it may */
  manageFlag: number | string
}
export const listLowerMembers = ({ last }: Page<LowerMember>, query: { subId: string; keyword: string }) =>
  $http.get<LowerMember[]>('/api/user/subLowerList', {
    params: { subId: query.subId, lowerId: '', keyword: query.keyword, lastId: last ? String(last.peopleId) : '' },
  }).then(({ data }) => data)

export const setManaged = async (managed: boolean, change: { subId: string; keyword: string }, { peopleId }: LowerMember) =>
  (await $http.post(managed ? '/api/user/saveSubLower' : '/api/user/deleteSubLower', { ...change, lowerIds: [peopleId], allFlag: '0' })).message
