import { expect, test } from 'vitest'
import { cutToFen, grouped, minus, money, moneyInFull, priceText, sum, times, typedAmount, yuan } from './money'

test.each([
  [12.5, '12.5'], ['12.50', '12.50'], [12, '12'], ['12.00', '12'], [0.05, '0.05'], ['1284.999', '1284.999'], [0, '0'], [null, '0'], ['', '0'],
])('the price %j reads %s', (price, text) => expect(priceText(price)).toBe(text))

test('sums, differences and comparisons are exact, whether amounts come as numbers or as text', () => {
  expect(sum(0.1, '0.2', null, '')).toBe(0.3)
  expect(sum(...Array<string>(1000).fill('19.99'))).toBe(19_990)
  expect(minus('45.5', 45.4, '0.1')).toBe(0)
  expect(times(1.005, 3)).toBe(3.015)
  expect(times('33.3', 0.45)).toBe(14.985)
  expect(yuan('9.9') < yuan('10.00')).toBe(true)
  expect(yuan('--')).toBe(0)
})

test.each([
  [12.5, '12.5', '12.50'], ['0.289999', '0.28', '0.28'], [1.15, '1.15', '1.15'], [-3.999, '-3.99', '-3.99'], [4.35, '4.35', '4.35'],
  [undefined, '0', '0.00'], [1234567890.12, '1234567890.12', '1234567890.12'],
])('%j is shown as %s or %s', (amount, short, full) => {
  expect(money(amount)).toBe(short)
  expect(moneyInFull(amount)).toBe(full)
  expect(cutToFen(amount)).toBe(Number(short))
})

test.each([
  ['a01.2.345', '1.23'], ['.5', '0.5'], ['12.', '12.'], ['000', '0'], ['￥1,284.5元', '1284.5'], ['-', ''], ['', ''],
  ['88。5', '88.5'], ['８８．５', '88.5'], ['８８.５', '88.5'], ['12,5', '12.5'], ['12，5', '12.5'], ['0,500', '0.50'], ['1,234,567', '1234567'], ['12,3456', '12.34'],
])('typing %j leaves %j', (typed, left) => expect(typedAmount(typed)).toBe(left))

test.each([['', '0'], ['0', '0'], ['999', '999'], ['1000', '1,000'], ['1234567', '1,234,567'], ['1234.5678', '1,234.5678']])(
  'a total of "%s" reads %s', (total, shown) => expect(grouped(total)).toBe(shown))
