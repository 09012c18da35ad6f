import { $http, Failure, tryAgain } from '@/core/servers/http'
import { count, flag, id, list, number, record, sameId, text, type Id } from '@/core/values/record'
import { lowerQuery, plainFilter, type LowerQuery } from './lowerFilter'

/** A member below the one who asks, as the lists of shopkeepers know them. */
export interface LowerMember {
  peopleId: Id
  nickName: string
  headImageUrl: string
  /** days since they last did anything, 0 for active; absent when nobody knows */
  activeDays?: number
  /** sees the goods of whoever stands above */
  useFlag: boolean
  /** how they came in: 8 year card, 10 deposit */
  entryType: number
  /** 0 while the deposit is still to be earned */
  checkStatus?: number
  /** yuan earned towards it */
  checkQualifyAmount: number
  /** days left of an intern's time */
  remainingDays: number
  activeTime: string
  /** until when a lapsed card may be renewed */
  failureTime: string
  applyTime: string
  newRule: boolean
  /** pieces ordered so far */
  sales: number

  /** their customers */
  count: number
  weixinNo: string
  phone: string
  specialEmployedTime: string
  exclusiveEmployedTime: string
  referrerNickName: string
  referrerId: Id
  province: string
  city: string
  area: string
  address: string
  expireTime: string
  /** 1 may be taken off the platform, 2 is about to leave it */
  applyFlag?: number
}
const known = (value: unknown) => number(value)
const toLowerMember = record<LowerMember>({
  peopleId: id, nickName: text, headImageUrl: text, activeDays: known, useFlag: flag, entryType: count, checkStatus: known, checkQualifyAmount: count,
  remainingDays: count, activeTime: text, failureTime: text, applyTime: text, newRule: flag, sales: count,
  count, weixinNo: text, phone: text, specialEmployedTime: text, exclusiveEmployedTime: text, referrerNickName: text, referrerId: id,
  province: text, city: text, area: text, address: text, expireTime: text, applyFlag: known,
})

const lowerPaths = { formal: 'api/user/myLowerList', intern: '/api/user/myYearCardLowerList' }
export type LowerKind = keyof typeof lowerPaths

export const listLower = async (kind: LowerKind, query: LowerQuery, pageNo: number) =>
  list((await $http.get<LowerMember[] | null>(lowerPaths[kind], { params: { ...query, pageNo } })).data, toLowerMember)

/** The members below one of the team. */
export const listBelow = async (parentId: string, keyword: string, lastId: Id, pageNo: number) =>
  list((await $http.get<LowerMember[] | null>(lowerPaths.formal, { params: { lastId, keyword, parentId, pageNo } })).data, toLowerMember)

/** Nothing where there is no such application, or a link names none. */
export async function fetchLower(peopleApplyId: string) {
  const { data } = peopleApplyId ? await $http.get<LowerMember | null>('/api/yearCard/lowerDetail', { params: { peopleApplyId } }) : {}
  return data ? toLowerMember(data) : null
}

/** Whether a member below sees the goods. */
export const setVisible = (peopleId: Id, visible: boolean) => $http.post(visible ? '/api/user/enableLower' : '/api/user/disableLower', { peopleId }, { unanswered: tryAgain })

/** One of the interns, as their distributor's list has them. */
export async function findIntern(peopleId: Id) {
  const found = (await listLower('intern', lowerQuery({ ...plainFilter(true), keyword: text(peopleId) }, true), 1)).find((one) => sameId(one.peopleId, peopleId))
  if (!found) throw new Failure({ message: '没有找到该掌柜' })
  return found
}

const say = (sent: Promise<{ message?: string | null }>) => sent.then(({ message }) => text(message))
export const quitPlatform = (peopleId: Id) => say($http.post('/api/user/quitPlatform', { peopleId }))
export const revokeQuit = (peopleId: Id) => say($http.post('/api/user/quitPlatform/revoke', { peopleId }))

/** Somebody around the member: who supplies them, who brought them in, whom they brought in. */
export interface Neighbour {
  peopleId: Id
  nickName: string
  headImageUrl: string
  phone: string
  /** of the supplier, how the member stands towards them: 1 may leave, 2 has asked to, 3 is being refunded */
  applyFlag?: number
  disabledFlag: boolean
  /** 0 while the application runs */
  applyStatus?: number
  applyTime: string
  specialEmployedTime: string
}
const toNeighbour = record<Neighbour>({
  peopleId: id, nickName: text, headImageUrl: text, phone: text, applyFlag: known, disabledFlag: flag, applyStatus: known, applyTime: text, specialEmployedTime: text,
})

export async function listSuppliers(pageNo: number) {
  const { data } = await $http.get<Neighbour | null>('api/user/getParent', { params: { pageNo } })
  return data?.peopleId ? [toNeighbour(data)] : []
}
/** Who brought the member in; with a keyword, whom they may name as such. */
export const listReferrers = async (keyword: string, pageNo: number) =>
  list((await $http.get<Neighbour[] | null>('api/user/referenceToMeList', { params: { keyword, pageNo } })).data, toNeighbour)
export const listReferred = async (pageNo: number) =>
  list((await $http.get<Neighbour[] | null>('api/user/referenceByMeList', { params: { keyword: '', pageNo } })).data, toNeighbour)

export const bindReferrer = (referenceId: Id) => say($http.post('/api/user/bindReference', { referenceId }))
export const revokeOwnExit = () => say($http.post('/api/user/revokeRefundApply'))
