import { $http, type CallOptions, tryAgain } from '@/core/servers/http'
import { saveUser, type User } from '@/core/servers/session'
import { flag, number, record, text } from '@/core/values/record'
import { toUser } from './startApi'

/** What the server completes a record with: their name, and where they live. */
type Home = ReturnType<typeof toHome>
const toHome = record({
  realName: text, province: text, city: text, area: text, provinceCode: text, cityCode: text, areaCode: text, address: text,
})

/**
 * Keeps the own record after the server has completed it by what a link says of the member (`peopleId`, `applyId`, …).
 * The answer also tells their name and where they live.
 */
export async function replenishUser(known: Readonly<Record<string, string | undefined>>): Promise<User & Home> {
  const { data } = await $http.post<User & Home>('/api/user/getCenterReplenish', known, { unanswered: tryAgain })
  const user = { ...data, ...toUser(data), ...toHome(data) }
  saveUser(user)
  return user
}

/** What a member may do, beside the record. */
export type Permissions = ReturnType<typeof toPermissions>
const toPermissions = record({
  /** trial member */
  isPromoteApply: flag,
  /** paid experience member */
  isPromotePayApply: flag,
  /** may use the college */
  permissionBusinessCollege: flag,
})
export const fetchPermissions = async () => toPermissions((await $http.get<Permissions>('/api/user/permissions')).data)

/** From when until when a member may try. */
export type Trial = ReturnType<typeof toTrial>
const toTrial = record({
  startDate: text, endDate: text,
  /** nothing was handed in yet */
  isFirst: (is) => flag(is ?? true),
  /** the entry may still be cancelled */
  showButton: flag,
})
export const fetchTrial = async () => toTrial((await $http.get<Trial>('/api/peopleApply/getExpireTimeForPromote')).data)

export type Identity = ReturnType<typeof toIdentity>
const toIdentity = record({
  realName: text,
  /** 1 identity card, 2 to 6 other papers, 9 anything else */
  idType: (type) => number(type, null),
  /** "" while none is on file */
  idNo: text,
})
export async function fetchIdentity() {
  const { data } = await $http.get<Identity | null>('/api/user/idInfo')
  return data ? toIdentity(data) : null
}

/** A mobile number and the SMS code that proves it. */
export interface PhoneProof {
  phone: string
  verificationCode: string
}
export const sendPhoneCode = (phone: string) => $http.get('/sms/getVerificationCode', { params: { phone } })
export const bindPhone = (proof: PhoneProof) => $http.post('/api/user/bindPhone', proof, { unanswered: tryAgain })

type Tokens = ReturnType<typeof toTokens>
const toTokens = record({ token: text, refreshToken: text })
/** One of the doors into the app. Some answer with both tokens, some with the first alone; "" where there is none. */
export async function openLogin(path: string, proof: object, params?: CallOptions['params']): Promise<Tokens> {
  const { data } = await $http.post<Tokens | string | null>(path, proof, { params, unanswered: tryAgain })
  return typeof data === 'object' && data ? toTokens(data) : { token: text(data), refreshToken: '' }
}
export const closeLogin = (cid: string | undefined) => $http.post('/api/app/loginOut', undefined, { params: { cid }, unanswered: tryAgain })

/** Ties the Alipay account whose owner has permitted it. */
export const bindAlipayAccount = (appAuthCode: string) =>
  $http.post('/api/app/alipay/binding', undefined, { params: { appAuthCode } })
