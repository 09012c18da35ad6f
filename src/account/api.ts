import { $http, type CallOptions, tryAgain } from '@/core/servers/http'
import { flag, number, record, right, text } from '@/core/values/record'
import type { User } from '@/core/servers/session'

const numberOrNone = (value: unknown) => number(value, null)

/** The record of the member who asks; every screen decides by it what to show. */
export const toUser = record<User>({
  peopleId: (id) => number(id, 0),
  subId: text, nickName: text, headImageUrl: text, phone: text, weixinNo: text, openId: text,
  level: (level) => ([1, 2, 3] as const).find((one) => one === number(level)) ?? null,
  parentId: numberOrNone, referenceId: text, applyTime: text, memberDeadline: text, payFlag: numberOrNone,
  applyStatus: numberOrNone, applyId: text, parentIdApply: numberOrNone, presetEntryType: numberOrNone,
  toApply: flag, toPayApply: flag, toConfirmAgreement: flag, toPay: flag, toInfo: flag,
  toBind: flag, toPromise: flag, toAgreement: flag, toFundTrusteeship: flag,
  bindReceiving: flag, bandAccount: flag, buriedPointFlag: flag, fruitConsultant: right,
  starBalance: numberOrNone, pioneerOfficer: flag, pioneerOfficerStatus: numberOrNone,
})

export async function getCenter() {
  const { data } = await $http.get<User | null>('/api/user/getCenter')
  return data ? toUser(data) : undefined
}

/** What the server completes a record with: their name, and where they live. */
export type Home = ReturnType<typeof toHome>
const toHome = record({
  realName: text, province: text, city: text, area: text, provinceCode: text, cityCode: text, areaCode: text, address: text,
})

/** The record, completed by what a link says of the member. */
export async function getCenterReplenish(known: Readonly<Record<string, string | undefined>>): Promise<User & Home> {
  const { data } = await $http.post<User & Home>('/api/user/getCenterReplenish', known, { unanswered: tryAgain })
  return { ...data, ...toUser(data), ...toHome(data) }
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
  idType: numberOrNone,
  /** "" while none is on file */
  idNo: text,
})
export async function fetchIdentity() {
  const { data } = await $http.get<Identity | null>('/api/user/idInfo')
  return data ? toIdentity(data) : null
}

/** Whether the member's payments are shared out. */
export async function isProfitShared() {
  const { data } = await $http.get<{ hasPermissions?: boolean } | null>('/api/user/profitSharing/permissions')
  return flag(data?.hasPermissions)
}

/** Whether goods lists show the price of the member's level; nothing where they haven't chosen. */
export async function getLevelPriceDisplay() {
  const shown = number((await $http.get<0 | 1 | null>('/api/user/getLevelPriceDisplay')).data)
  return shown === undefined ? undefined : shown === 1
}
export const setLevelPriceDisplay = (shown: boolean) =>
  $http.post('/api/user/levelPriceDisplaySet', undefined, { params: { operationType: shown ? 1 : 0 }, unanswered: tryAgain })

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
