import { expect, test } from 'vitest'
import { toZoneGoods, type SentGoods } from './goods'

test.each<[string, object, number | null, boolean]>([
  ['in stock', { stock: '5' }, 5, false],
  ['without limit', { stock: null }, null, false],
  ['sold out', { stock: '0' }, 0, true],
  ['promised beyond the stock', { stock: -3 }, 0, true],
  ['with nothing left to order ahead', { stock: 5, preStock: '0' }, 5, true],
  ['of several specs, all sold out', { goodsType: 2, stock: 5, sellOutFlag: 1 }, 0, true],
  ['of several specs, some left', { goodsType: 2, stock: 0, sellOutFlag: false }, null, false],
  ['of several specs, nothing said', { goodsType: 2, stock: 0 }, 0, true],
])('a goods %s', (_name, sent, stock, isGone) => {
  expect(toZoneGoods({ goodsType: 1, ...sent } as SentGoods)).toMatchObject({ stock, isGone })
})
