import { expect, test } from 'vitest'
import type { ShopGoods } from './api'
import { emptyBasket, piecesOf, totalOf, withinLimits, withPieces } from './basket'

const row = (id: number, retailPrice: string | number, limitPieces?: number): ShopGoods =>
  ({ id, retailPrice, limitPieces, goodsType: 1, goodsName: '', goodsImgUrl: '', linePrice: '', stock: undefined, detailImageUrl: '' })
const bag = row(1, '99.9')
const peaches = row(2, 10.05)
const shop = { bagList: [bag], composeList: [peaches, row(3, 8)] }

test('the basket keeps the order of the shop, and exact sums', () => {
  const basket = emptyBasket()
  basket.goods = withPieces(basket, shop, peaches, 2)
  basket.goods = withPieces(basket, shop, bag, 1)
  expect(basket.goods.map(({ id, pieces }) => [id, pieces])).toEqual([[1, 1], [2, 2]])
  expect(totalOf(basket)).toBe('120.00')
  basket.goods = withPieces(basket, shop, bag, 0)
  expect(piecesOf(basket, bag)).toBe(0)
  expect(totalOf(basket)).toBe('20.10')
})

test('a box and a goods of one number are picked one by one', () => {
  const [box, apple] = [{ ...row(1, 99), goodsType: 0 }, row(1, 20)]
  const basket = { ...emptyBasket(), goods: withPieces(emptyBasket(), { bagList: [box], composeList: [apple] }, apple, 2) }
  expect([box, apple].map((one) => piecesOf(basket, one))).toEqual([0, 2])
})

test.each([[5, 3, 3], [2, 3, 2], [50, undefined, 50]])('%i pieces where %s are the most', (pieces, limit, allowed) =>
  expect(withinLimits([{ ...row(1, 1, limit), pieces }])[0]!.pieces).toBe(allowed))
