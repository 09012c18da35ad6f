import { expect, test } from 'vitest'
import { accountSums } from '../sums'
import { amountProblem, isPayoutOf, sentAmount } from './withdrawal'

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
