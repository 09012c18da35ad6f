import { expect, test } from 'vitest'
import { accountSums } from '../sums'
import { amountProblem, isWithdrawn, sentAmount } from './withdrawal'

test.each([
  ['', '请输入正确的提现金额'],
  ['0.', '请输入正确的提现金额'],
  ['0.00', '请输入正确的提现金额'],
  ['88.51', '超出本次可提现金额'],
  ['88.5', ''],
  ['9', ''],
])('"%s" of 88.50: %s', (amount, problem) => expect(amountProblem(amount, '88.50')).toBe(problem))

test.each([['88.50', '88.50'], ['88', 88], ['88.', 88]])('%s is sent as %s', (typed, sent) => expect(sentAmount(typed)).toBe(sent))

test.each([
  [{ allAmount: 100, freezenAmount: 0.1 }, ['100.00', '0.10', '99.90']],
  [{ allAmount: 20, freezenAmount: 30 }, ['20.00', '20.00', '0.00']],
  [{ allAmount: -5, freezenAmount: 0 }, ['0.00', '0.00', '0.00']],
])('%o shows %j', (balance, shown) => expect(Object.values(accountSums(balance))).toEqual(shown))

test.each([
  ['the whole amount', -88.5, '2025-06-18 09:50:01', true],
  ['without its sign, and without the fee', 88, '2025-06-18 09:50:00', true],
  ['another amount', 87, '2025-06-18 09:50:01', false],
  ['an earlier one', 88.5, '2025-06-18 09:49:59', false],
])('a withdrawal whose answer got lost is recognised: %s', (_name, amount, dealTime, found) =>
  expect(isWithdrawn([{ id: 1, detailType: 0, dealTime, amount }], '88.50', '2025-06-18 09:50:00')).toBe(found))
