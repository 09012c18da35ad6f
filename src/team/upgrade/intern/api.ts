import { $http } from '@/core/servers/http'
import { count, record, text } from '@/core/values/record'

/** Addresses of what an intern shopkeeper shows to become a regular one. */
const images = { groupImage: text, weiXinImage: text, goodsImage: text }
export type ProofImages = Record<keyof typeof images, string>

export type Internship = ReturnType<typeof toInternship>
const toInternship = record({
  ...images, remainingDays: count,
  /** of the application: 0 not sent, 1 under review, 2 passed, 3 refused */
  entryAuditStatus: count,
  /** why it was refused */
  reason: text,
})
export const fetchInternship = async () =>
  toInternship((await $http.get<Internship | null>('/api/assessment/yearCard/data')).data ?? ({} as Internship))

/** Sends the proofs, also in place of those under review; resolves to what the server says. */
export const sendProofs = async ({ groupImage, weiXinImage, goodsImage }: ProofImages) =>
  (await $http.post('/api/assessment/yearCard/data/save', { groupImage, weiXinImage, goodsImage })).message
