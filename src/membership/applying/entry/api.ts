import { toUser } from '@/account'
import { $http } from '@/core/servers/http'
import { count, flag, id, record, text } from '@/core/values/record'
import { saveUser, type User } from '@/core/servers/session'

/** The own record, as whoever applies is known; it is kept like any newer one. */
export async function queryForPromote() {
  const { data } = await $http.get<User | null>('/api/peopleApply/queryForPromote')
  if (!data) return undefined
  const user = toUser(data)
  saveUser(user)
  return user
}

export type Home = ReturnType<typeof toHome>
const toHome = record({ nickName: text, phone: text, province: text, city: text, area: text })
export async function fetchHome() {
  const { data } = await $http.get<Home | null>('api/user/info', { params: { entryType: 1 } })
  return data ? toHome(data) : undefined
}

/** Whether newcomers of this referrer tell how they met: online or not. */
export const asksForSource = async (peopleId: string) => flag((await $http.get<boolean>('api/user/getUserIdentity', { params: { peopleId } })).data)

/** Resolves to what the server says about it. */
export const sendEntry = async (path: string, entry: object) => text((await $http.post(path, entry)).message)

/** 0 to be filled in, 1 the referrer has yet to vouch for the applicant, 2 may be opened */
export const fetchYearCardStatus = async () => count((await $http.get<number>('api/peopleApply/yearCard/status')).data)
export const openYearCard = () => $http.post('api/peopleApply/yearCard/open')

export type Referrer = ReturnType<typeof toReferrer>
const toReferrer = record({ headImageUrl: text, nickName: text, peopleId: id, phone: text })
export async function fetchReferrer() {
  const { data } = await $http.get<Referrer | null>('api/user/referenceInfo')
  return data ? toReferrer(data) : undefined
}
