import { moneyInFull, sum, times } from '@/core/values/money'
import { goodsKey } from '@/core/values/record'
import type { OrderedGoods, Shop, ShopGoods } from './api'

/** What somebody picks on a shop's page and orders on the next; both pages change this one record. */
export interface Basket {
  goods: OrderedGoods[]
  /** an order was saved, so it is over */
  isOrdered: boolean
}
export const emptyBasket = (): Basket => ({ goods: [], isOrdered: false })

type Picked = Pick<OrderedGoods, 'id' | 'goodsType' | 'pieces'>
const countOf = (picked: Picked[], row: ShopGoods) => picked.find((one) => goodsKey(one) === goodsKey(row))?.pieces ?? 0
export const piecesOf = ({ goods }: Basket, row: ShopGoods) => countOf(goods, row)

/** What was picked, as the shop sells it, and in its order. */
export const packed = ({ bagList, composeList }: Shop, picked: Picked[]): OrderedGoods[] =>
  [...bagList, ...composeList]
    .map((one) => ({ ...one, pieces: countOf(picked, one) }))
    .filter((one) => one.pieces > 0)

/** The goods with another number of pieces. */
export const withPieces = ({ goods }: Basket, shop: Shop, { id, goodsType }: ShopGoods, pieces: number) =>
  packed(shop, [{ id, goodsType, pieces }, ...goods])

export const totalOf = ({ goods }: Basket) => moneyInFull(sum(...goods.map(({ retailPrice, pieces }) => times(retailPrice, pieces))))

/** Lowers what is more than one order may hold. */
export const withinLimits = (goods: OrderedGoods[]) =>
  goods.map((one) => (one.limitPieces && one.pieces > one.limitPieces ? { ...one, pieces: one.limitPieces } : one))
