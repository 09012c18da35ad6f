// What the app asks for as it starts; the calls of single screens are in `api.ts`, and load with them.
import { $http, tryAgain } from '@/core/servers/http'
import { orDone } from '@/core/servers/orDone'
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
  orDone(() => $http.post('/api/user/levelPriceDisplaySet', undefined, { params: { operationType: shown ? 1 : 0 }, unanswered: tryAgain }))
