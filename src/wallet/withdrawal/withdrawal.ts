import { minus, sum, yuan } from '@/core/values/money'
import type { Movement } from '../statement/api'

/** What is in the wallet, and what the statement tells of that since a day. */
export interface Standing {
  available: string
  /** "yyyy-MM-dd" */
  since: string
  /** what came in since, less what went out */
  moved: number
}

/** As the server wants it: whole yuan as a number, others as text. What was typed may end in a lonely point. */
export const sentAmount = (amount: string) => (/\.\d/.test(amount) ? amount : Number.parseInt(amount))

/** Why an amount can't be withdrawn; "" where it can. */
export function amountProblem(amount: string, available: string) {
  if (!(yuan(amount) > 0)) return '请输入正确的提现金额'
  return yuan(amount) > yuan(available) ? '超出本次可提现金额' : ''
}

/** The institution's fee for one withdrawal. The statement may count it in, or give it a line of its own. */
const fee = 0.5

/** Whether a line of the statement may be a withdrawal of this amount. */
export function isPayoutOf(amount: string, { detailType, amount: moved }: Pick<Movement, 'detailType' | 'amount'>) {
  const missing = minus(amount, Math.abs(moved))
  return detailType === 0 && (missing === 0 || missing === fee)
}

/**
 * Whether the wallet has lost just what a withdrawal takes, though the statement doesn't tell of it yet: all else that has
 * moved the balance in the meantime stands there.
 */
export const hasLeft = (amount: string, before: Standing, now: Standing) =>
  [0, fee].includes(minus(sum(before.available, now.moved), before.moved, now.available, amount))
