import { expect, test } from 'vitest'
import type { StarGoods } from './api'
import { statusOf } from './goods'

test.each<[string, Partial<StarGoods>, string[]]>([
  ['to be had', {}, []],
  ['sold out', { stock: 0 }, ['已售罄']],
  ['sold out, and coming again', { stock: 0, replenishmentDate: '6月20日' }, ['预计补货', '6月20日']],
  ['in stock with a date left over', { replenishmentDate: '6月20日' }, []],
  ['taken down and sold out', { stock: 0, saleFlag: 0 }, ['已下架']],
  ['several specs, some to be had', { goodsType: 2, stock: 0, sellOutFlag: false }, []],
  ['several specs, none to be had', { goodsType: 2, stock: 3, sellOutFlag: true }, ['已售罄']],
  ['several specs, nothing told but the stock', { goodsType: 2, stock: 0 }, ['已售罄']],
])('%s', (_case, given, status) => {
  const goods = { goodsType: 1, stock: 5, showFlag: 1, saleFlag: 1, replenishmentDate: '', ...given } as StarGoods
  expect(statusOf(goods)).toEqual(status)
})
