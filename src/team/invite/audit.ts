import type { Recommended } from './api'

/** How the ways in are called behind a name. */
export const entryNames: Partial<Record<number, string>> = { 8: '掌柜入驻', 1: '338入驻', 5: '残疾人', 10: '388入驻' }

type Standing = Pick<Recommended, 'entryType'> & Partial<Pick<Recommended, 'applyStatus' | 'auditStatus' | 'commitStatus'>>
/** red needs somebody, amber is under way */
type Step = { label: string; tone: 'bad' | 'wait'; action?: '去审核' | '重新审核' }
const yearCard: Partial<Record<number, Step>> = {
  0: { label: '待审核', tone: 'wait', action: '去审核' },
  1: { label: '平台审核中', tone: 'wait', action: '重新审核' },
  2: { label: '待开启权益', tone: 'wait' },
  4: { label: '平台审核拒绝', tone: 'bad', action: '重新审核' },
  5: { label: '超时拒绝', tone: 'bad' },
}
const unsent: Step = { label: '待提交', tone: 'bad' }
const applying: Step = { label: '申请中', tone: 'wait' }

/** How far somebody on the way in has come, and what the member can do about it. */
export function entryStep({ entryType, applyStatus, auditStatus, commitStatus }: Standing): Step | undefined {
  if (entryType === 8) return auditStatus === undefined ? (applyStatus === 0 ? unsent : undefined) : yearCard[auditStatus]
  if (entryType === 10) return commitStatus === 0 ? unsent : commitStatus === 1 ? applying : undefined
  return applyStatus === 0 ? applying : undefined
}
