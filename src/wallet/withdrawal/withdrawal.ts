import { minus, yuan } from '@/core/values/money'
import type { Movement } from '../statement/api'

/** What is taken out of the wallet, as it is kept until it is known what became of it. */
export interface Withdrawal {
  /** as it was typed */
  amount: string
  cardId: string
}

/** As the server wants it: whole yuan as a number, others as text. What was typed may end in a lonely point. */
export const sentAmount = (amount: string) => (/\.\d/.test(amount) ? amount : Number.parseInt(amount))

/** Why an amount can't be withdrawn; "" where it can. */
export function amountProblem(amount: string, available: string) {
  if (!(yuan(amount) > 0)) return '请输入正确的提现金额'
  return yuan(amount) > yuan(available) ? '超出本次可提现金额' : ''
}

/** The institution's fee may be taken off the amount, and stand in a line of its own. */
const fee = 0.5

/** Whether the statement has a withdrawal of this amount since then, by the server's clock. */
export const isWithdrawn = (moved: Movement[], amount: string, since: string) =>
  moved.some((one) => {
    const missing = minus(amount, Math.abs(one.amount))
    return one.detailType === 0 && one.dealTime >= since && (missing === 0 || missing === fee)
  })
