import { $http, tryAgain } from '@/core/servers/http'
import { count, flag, id, list, number, record, right, text, type Id } from '@/core/values/record'
import { settings } from '@/core/servers/settings'

/** Whether the account may recruit at all; staff of a distributor may not. */
export const mayRecruit = async (peopleId: Id) =>
  right((await $http.get<boolean | number>('/api/user/getEmployeesAuthorization', { params: { peopleId } })).data)
/** Whether a shopkeeper is still on trial. */
export const isOnTrial = async () => flag((await $http.get<boolean>('/api/peopleApply/isPromoteApply')).data)

export type ReferredCounts = ReturnType<typeof toCounts>
const toCounts = record({ inProgressCount: count, succeedCount: count })
export const fetchReferredCounts = async () =>
  toCounts((await $http.get<ReferredCounts | null>('/api/user/referenceByMeCount')).data ?? ({} as ReferredCounts))

const known = (value: unknown) => number(value)

/** Somebody whom the member recommended as a shopkeeper. */
export type Recommended = ReturnType<typeof toRecommended>
const toRecommended = record({
  peopleApplyId: id, peopleId: id, headImageUrl: text, nickName: text, entryType: count,
  /** as it is shown, and as it is copied */
  codePhone: text,
  phone: text, remarks: text,
  /** 0 while the application isn't finished */
  applyStatus: known,
  /** of a year card, nothing before it begins */
  auditStatus: known,
  /** of a deposit entry: 0 still to be submitted, 1 submitted */
  commitStatus: known,
  applyTime: text, commitTime: text, specialEmployedTime: text, remainingDays: count,
})
/** Those on their way in (0) or those who have joined (1), by how they come in; "" for all. */
export const listRecommended = async (status: number, entryType: number | '', pageNo: number) =>
  list((await $http.get<Recommended[] | null>('/api/user/referenceByMeListNew', { params: { status, entryType, pageNo, pageSize: 20 } })).data, toRecommended)

/** The pictures that were sent to prove that a newcomer may be let in. */
export const fetchProofs = async (peopleApplyId: Id) =>
  list((await $http.get<string[] | null>('/api/peopleApply/yearCard/transferImgList', { params: { peopleApplyId } })).data, text)
export const sendProofs = (id: Id, yearCardTransferImgList: string[]) =>
  $http.post('/api/peopleApply/yearCard/audit', { id, yearCardTransferImgList }, { unanswered: tryAgain })

/** The picture of a code: whoever scans it applies below the member, by this way in. */
export const codeAddress = (peopleId: Id, presetEntryType: string) =>
  `${settings.mainServer}wx/createQrcode?type=1&peopleId=${peopleId}&presetEntryType=${presetEntryType}`
