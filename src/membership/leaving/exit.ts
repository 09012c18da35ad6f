import type { Choice } from '@/core/servers/dictionary'
import { checkMobile } from '@/core/values/text'
import type { ExitForm } from './api'

/** a reason in the member's own words */
export const otherReason = '99'

/** The reason in words: typed, or as the list has it; one that the list no longer has keeps the words it was filed with. */
export function reasonText({ refundReason, refundReasonDesc }: ExitForm, reasons: Choice[]) {
  const listed = reasons.find(({ value }) => value === refundReason)
  return refundReason === otherReason || !listed ? refundReasonDesc : listed.label
}

/** What keeps the application from being sent; "" for nothing. */
export function exitProblem({ refundReason, refundReasonDesc, telephone }: ExitForm, lacksAccount: boolean) {
  if (!refundReason) return '请选择退出原因'
  if (refundReason === otherReason && !refundReasonDesc.trim()) return '请填写退出原因'
  if (!checkMobile(telephone)) return '请填写正确的联系手机号'
  return lacksAccount ? '请选择收款账户' : ''
}
