import { expect, test } from 'vitest'
import { priceText } from './money'

test.each([
  [12.5, '12.5'], ['12.50', '12.50'], [12, '12'], ['12.00', '12'], [0.05, '0.05'], ['1284.999', '1284.999'], [0, '0'], [null, '0'], ['', '0'],
])('the price %j reads %s', (price, text) => expect(priceText(price)).toBe(text))
