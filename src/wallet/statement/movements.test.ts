import { expect, test } from 'vitest'
import { amountOf, movedAmount } from './movements'

test.each([
  [2, 12.3, '+12.30', true, '+12.3'],
  [2, 0, '+0.00', false, '0'],
  [5, -5, '-5.00', false, '-5'],
  // the server leaves out the sign of what was spent, or doesn't
  [0, 100, '-100.00', false, '-100'],
  [0, -100, '-100.00', false, '-100'],
  [6, 93.26, '-93.26', false, '-93.26'],
  [undefined, 3, '+3.00', true, '+3'],
])('type %s, %s: %s in the list', (detailType, amount, text, isIncome, whole) => {
  expect(movedAmount(amount, detailType)).toEqual({ text, isIncome })
  expect(amountOf({ detailType, amount: String(amount) })).toBe(whole)
})
