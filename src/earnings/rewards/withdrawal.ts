import { isSubDistributor } from '@/account'
import { yuan } from '@/core/values/money'
import type { User } from '@/core/servers/session'
import type { Payout } from './api'

/** Least reward that is paid out, in yuan. */
export const leastReward = (level: User['level'] | undefined) => (level === 2 ? 0.3 : 10)

/** Why a reward can't be withdrawn; "" where it can. */
export function rewardProblem(user: User | undefined, amount: string, available: string | number) {
  const least = leastReward(user?.level)
  if (user && isSubDistributor(user)) return '子账号无该权限'
  if (!yuan(amount)) return '请输入提现奖励'
  if (yuan(amount) < least) return `提现奖励不能小于${least}`
  return yuan(amount) > yuan(available) ? '提现奖励超出可提现奖励' : ''
}

/** How a withdrawal ended, as the address of the result tells it: "1" paid, "2" on its way, "3" failed. */
export const payStatusOf = (answer: string) => ({ 提现成功: '1', 提现发起成功: '2' } as const)[answer] ?? '3'
export const resultTexts = { 1: '提现成功', 2: '提现中…', 3: '提现失败，请稍后再试' }

/** Whether a payout may be the one of this amount; one that has failed is none. */
export const isPayoutOf = (amount: string, one: Pick<Payout, 'amount' | 'status'>) => one.status !== 3 && yuan(one.amount) === yuan(amount)
