import { expect, test } from 'vitest'
import type { User } from '@/core/servers/session'
import { isPayoutOf, rewardProblem } from './withdrawal'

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

test.each([['12', 1, true], ['12.0', 2, true], ['12', 3, false], ['12.5', 1, false]])('a payout of %s in state %s may be the one of 12.00: %s', (amount, status, may) =>
  expect(isPayoutOf('12.00', { amount, status })).toBe(may))
