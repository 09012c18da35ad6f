import { minus, moneyInFull } from '@/core/values/money'
import { isDateAfter20240831 } from '@/core/values/time'
import type { LowerMember } from './api'

/** yuan that a newcomer's first orders have to reach */
export const depositTarget = 388

/** How far a newcomer has come with the deposit; nothing for everybody else. */
export function depositProgress({ entryType, checkStatus, checkQualifyAmount }: Pick<LowerMember, 'entryType' | 'checkStatus' | 'checkQualifyAmount'>) {
  if (entryType !== 10 || checkStatus !== 0) return undefined
  const reached = Math.min(depositTarget, Math.max(0, checkQualifyAmount))
  return { percent: (reached / depositTarget) * 100, missing: checkQualifyAmount < 0 ? String(depositTarget) : moneyInFull(minus(depositTarget, reached)) }
}

/** What an intern has ordered, beside what the rules of their time ask for; those who came later are asked for nothing. */
export function internOrders({ applyTime, sales, newRule }: Pick<LowerMember, 'applyTime' | 'sales' | 'newRule'>) {
  return applyTime && !isDateAfter20240831(applyTime) ? `${sales}件/${newRule ? 10 : 15}件` : ''
}
