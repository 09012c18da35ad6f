import type { Recommended } from './api'

/** How the ways in are called behind a name. */
export const entryNames: Partial<Record<number, string>> = { 8: '掌柜入驻', 1: '338入驻', 5: '残疾人', 10: '388入驻' }

type Standing = Pick<Recommended, 'entryType'> & Partial<Pick<Recommended, 'applyStatus' | 'auditStatus' | 'commitStatus'>>
type Step = { label: string; action?: '去审核' | '重新审核' }
const yearCard: Partial<Record<number, Step>> = {
  0: { label: '待审核', action: '去审核' },
  1: { label: '平台审核中', action: '重新审核' },
  2: { label: '待开启权益' },
  4: { label: '平台审核拒绝', action: '重新审核' },
  5: { label: '超时拒绝' },
}

/** How far somebody on the way in has come, and what the member can do about it. */
export function entryStep({ entryType, applyStatus, auditStatus, commitStatus }: Standing): Step | undefined {
  if (entryType === 8) return auditStatus === undefined ? (applyStatus === 0 ? { label: '待提交' } : undefined) : yearCard[auditStatus]
  if (entryType === 10) return commitStatus === 0 ? { label: '待提交' } : commitStatus === 1 ? { label: '申请中' } : undefined
  return applyStatus === 0 ? { label: '申请中' } : undefined
}
