import { minus, yuan } from '@/core/values/money'
import type { Movement } from '../statement/api'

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
