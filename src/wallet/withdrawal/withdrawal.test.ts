import { expect, test } from 'vitest'
import { accountSums } from '../sums'
import { amountProblem, hasLeft, isPayoutOf, sentAmount } from './withdrawal'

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
  ['the whole amount', { detailType: 0, amount: -88.5 }, true],
  ['without its sign, and without the fee', { detailType: 0, amount: 88 }, true],
  ['another amount', { detailType: 0, amount: 87 }, false],
  ['a purchase', { detailType: 6, amount: 88.5 }, false],
])('a withdrawal of 88.50 is recognised in the statement: %s', (_name, row, found) => expect(isPayoutOf('88.50', row)).toBe(found))

test.each([
  ['11.5', 30, true],
  // the fee was taken off, too
  ['11.00', 30, true],
  ['100', 30, false],
  ['40', 30, false],
  // 20 were spent meanwhile, or 50 came in: the statement tells
  ['-8.5', 10, true], ['80', 10, false],
  ['61.5', 80, true], ['150', 80, false],
])('of 100, with %s left and %s moved on that day, 88.5 may be on its way: %s', (available, moved, may) =>
  expect(hasLeft('88.5', { available: '100.00', since: '', moved: 30 }, { available, since: '', moved })).toBe(may))
