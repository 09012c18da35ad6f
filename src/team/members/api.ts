import { $http, Failure, tryAgain } from '@/core/servers/http'
import { orDone } from '@/core/servers/orDone'
import { count, flag, id, list, number, record, sameId, text, type Id } from '@/core/values/record'
import { lowerQuery, plainFilter, type LowerQuery } from './lowerFilter'

const known = (value: unknown) => number(value)

/** A member below the one who asks, as the lists of shopkeepers know them. */
export type LowerMember = ReturnType<typeof toLowerMember>
const toLowerMember = record({
  peopleId: id, nickName: text, headImageUrl: text,
  /** days since they last did anything, 0 for active; nothing when nobody knows */
  activeDays: known,
  /** sees the goods of whoever stands above */
  useFlag: flag,
  /** how they came in: 8 year card, 10 deposit */
  entryType: count,
  /** 0 while the deposit is still to be earned */
  checkStatus: known,
  /** yuan earned towards it */
  checkQualifyAmount: count,
  /** days left of an intern's time */
  remainingDays: count,
  activeTime: text,
  /** until when a lapsed card may be renewed */
  failureTime: text,
  applyTime: text, newRule: flag,
  /** pieces ordered so far */
  sales: count,

  /** their customers */
  count,
  weixinNo: text, phone: text, specialEmployedTime: text, exclusiveEmployedTime: text, referrerNickName: text, referrerId: id,
  province: text, city: text, area: text, address: text, expireTime: text,
  /** 1 may be taken off the platform, 2 is about to leave it */
  applyFlag: known,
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
export const setVisible = (peopleId: Id, visible: boolean) => orDone(() => $http.post(visible ? '/api/user/enableLower' : '/api/user/disableLower', { peopleId }, { unanswered: tryAgain }))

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
export type Neighbour = ReturnType<typeof toNeighbour>
const toNeighbour = record({
  peopleId: id, nickName: text, headImageUrl: text, phone: text,
  /** of the supplier, how the member stands towards them: 1 may leave, 2 has asked to, 3 is being refunded */
  applyFlag: known,
  disabledFlag: flag,
  /** 0 while the application runs */
  applyStatus: known,
  applyTime: text, specialEmployedTime: text,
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
