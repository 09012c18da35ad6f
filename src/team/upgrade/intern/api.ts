import { $http } from '@/core/servers/http'
import { count, record, text } from '@/core/values/record'

/** Addresses of what an intern shopkeeper shows to become a regular one. */
export interface ProofImages {
  groupImage: string
  weiXinImage: string
  goodsImage: string
}
export interface Internship extends ProofImages {
  remainingDays: number
  /** of the application: 0 not sent, 1 under review, 2 passed, 3 refused */
  entryAuditStatus: number
  /** why it was refused */
  reason: string
}
const toInternship = record<Internship>({
  groupImage: text, weiXinImage: text, goodsImage: text, remainingDays: count, entryAuditStatus: count, reason: text,
})
export const fetchInternship = async () =>
  toInternship((await $http.get<Internship | null>('/api/assessment/yearCard/data')).data ?? ({} as Internship))

/** Sends the proofs, also in place of those under review; resolves to what the server says. */
export const sendProofs = async ({ groupImage, weiXinImage, goodsImage }: ProofImages) =>
  (await $http.post('/api/assessment/yearCard/data/save', { groupImage, weiXinImage, goodsImage })).message
