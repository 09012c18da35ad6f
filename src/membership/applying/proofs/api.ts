import { $http, Failure, tryAgain } from '@/core/servers/http'
import { count, flag, id, list, record, text, type Id } from '@/core/values/record'

const images = (value: string[] | null) => list(value, text)

/** Screenshots that show how a trial member spreads the word. */
const promoteImages = { friendPromoteImageUrl: images, buildGroupImageUrl: images, groupPromoteImageUrl: images }
export type PromoteImages = Record<keyof typeof promoteImages, string[]>

export type TrialApplication = ReturnType<typeof toTrialApplication>
const toTrialApplication = record({
  id, peopleId: id,
  /** 3: refused */
  auditStatus: count,
  refuseReason: text, ...promoteImages,
})
export async function fetchTrialApplication() {
  const { data } = await $http.get<TrialApplication | null>('/api/peopleApply/queryForPromote')
  return toTrialApplication(data ?? ({} as TrialApplication))
}
export const sendPromoteImages = async (sent: PromoteImages) => 
  text((await $http.post('/api/peopleApply/uploadFilesForPromote', sent, { unanswered: tryAgain })).message)
export const cancelEntry = (applyId: Id) => $http.post('api/peopleApply/cancel', { id: applyId })

/** Who a shopkeeper is who wants to become a distributor. */
export type PromotionRecord = ReturnType<typeof toPromotionRecord>
const toPromotionRecord = record({
  weixinNo: text, phone: text, realName: text, idType: text, idNo: text, province: text, city: text, area: text, address: text,
  helpNewAgentImgList: images,
})
export async function fetchPromotionRecord() {
  const { data } = await $http.get<PromotionRecord | null>('/api/user/getInfo')
  if (!data) throw new Failure({ message: tryAgain })
  return toPromotionRecord(data)
}
/** Whether the application needs screenshots; 3 at least. */
export async function fetchIsProofRequired() {
  const { data } = await $http.get<{ required: boolean } | null>('/api/assessment/getPromoteType')
  return flag(data?.required ?? true)
}
export const applyForPromotion = async (application: object) => text((await $http.post('/api/peopleApply/save', application)).message)
