import { expect, test } from 'vitest'
import type { User } from '@/core/servers/session'
import { findPayout, rewardProblem } from './withdrawal'

const member = (level: User['level'], parentId = 10000000) => ({ level, parentId }) as User

test.each([
  [member(2), '0.3', 0.5, ''],
  [member(2), '0.29', 0.5, '提现奖励不能小于0.3'],
  [member(2, 10000002), '', 0.5, '子账号无该权限'],
  [member(3, 10000002), '9.99', 50, '提现奖励不能小于10'],
  [member(3), '0.', 50, '请输入提现奖励'],
  [member(3), '12.34', 12.34, ''],
  [member(3), '12.35', 12.34, '提现奖励超出可提现奖励'],
])('%j withdraws "%s" of %s: "%s"', (user, amount, available, problem) => expect(rewardProblem(user, amount, available)).toBe(problem))

test('a payout counts as the one that was sent only if it is as much, as new, and on its way', () => {
  const payout = { withdrawNo: '1', amount: 12, status: 1, createDate: '2025-06-18 09:41:05', paymentTime: '', failReason: '' }
  const find = (changed: Partial<typeof payout>) => Boolean(findPayout([{ ...payout, ...changed }], '12.00', '2025-06-18 09:41:00'))
  expect([{}, { amount: 12.5 }, { createDate: '2025-06-18 09:40:59' }, { status: 3 }].map(find)).toEqual([true, false, false, false])
})
