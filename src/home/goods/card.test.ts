import { expect, test } from 'vitest'
import { toGoods, type GoodsListItem } from './api'
import { levelPriceOf, nextStep, pricesOf, statusLines, statusWord, stockLeft } from './card'

type Sent = { [K in keyof GoodsListItem]?: GoodsListItem[K] | string | null }

const goods = (given: Sent) => toGoods({
  id: 1, goodsType: 1, standardGoodsId: 1, goodsName: '水蜜桃', goodsImageUrl: '', retailPrice: 79, levelPrice: 58,
  stock: 5, saleFlag: 1, showFlag: 1, ...given,
} as GoodsListItem)

test.each<[string, Sent, string, string[], number | undefined, string | undefined]>([
  ['on sale', {}, '', [], 5, '导入订单'],
  ['without limit', { stock: null }, '', [], undefined, '导入订单'],
  ['cross-border', { vmInternationalGoodsFlag: true }, '', [], 5, '自己下单'],
  ['sold out', { stock: 0 }, '已售罄', ['已售罄', '待补货'], 0, '补货提醒我'],
  ['sold out, written as text', { stock: '0', saleFlag: '1' }, '已售罄', ['已售罄', '待补货'], 0, '补货提醒我'],
  ['sold out until a day', { stock: 0, replenishmentDate: '6月20日', replenishmentNotice: 1 }, '已售罄', ['预计补货', '6月20日'], 0, '已设置补货提醒'],
  ['promised beyond the stock', { stock: -3 }, '已售罄', ['已售罄', '待补货'], 0, '补货提醒我'],
  ['not yet on sale', { saleFlag: 0, preSaleTimeByFormat: '6月25日10:00' }, '即将上架', ['预计开售', '6月25日10:00'], undefined, '开售提醒我'],
  ['not on sale', { saleFlag: 0, saleNotice: '1' }, '已下架', ['已下架'], undefined, '已设置开售提醒'],
  ['taken down', { saleFlag: 0, showFlag: '0', preSaleTimeByFormat: '6月25日10:00' }, '已下架', ['已下架'], undefined, '开售提醒我'],
])('a goods %s', (_name, given, word, lines, stock, step) => {
  const one = goods(given)
  expect([statusWord(one), statusLines(one), stockLeft(one), nextStep(one)?.text]).toEqual([word, lines, stock, step])
})

test('the price of the own level counts where it is wanted and known', () => {
  const own = { label: '经销商价', price: '58' }
  expect(pricesOf(goods({}), { level: 2, showPrice: true })).toEqual({ main: own, retail: '79' })
  expect(pricesOf(goods({ levelPrice: '0.00' }), { level: 2, showPrice: true })).toEqual({ main: undefined, retail: '79' })
  expect(pricesOf(goods({}), { level: 2, showPrice: false })).toEqual({ main: { label: '零售价', price: '79' } })
  expect(levelPriceOf(goods({}), { level: 1, showPrice: true })?.label).toBe('')
})
