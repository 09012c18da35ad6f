import { moneyInFull, sum, times } from '@/core/values/money'
import { sameId } from '@/core/values/record'
import type { OrderedGoods, Shop, ShopGoods } from './api'

/** What somebody picks on a shop's page and orders on the next; both pages change this one record. */
export interface Basket {
  goods: OrderedGoods[]
  /** an order was saved, so it is over */
  isOrdered: boolean
  /** yuan to be transferred for that order */
  due?: string
}
/** yuan */
export const entryFrom = 388
export const emptyBasket = (): Basket => ({ goods: [], isOrdered: false })

export const piecesOf = ({ goods }: Basket, row: ShopGoods) => goods.find(({ id }) => sameId(id, row.id))?.pieces ?? 0

/** What was picked, as the shop sells it, and in its order. */
export const packed = ({ bagList, composeList }: Shop, picked: Pick<OrderedGoods, 'id' | 'pieces'>[]): OrderedGoods[] =>
  [...bagList, ...composeList]
    .map((one) => ({ ...one, pieces: picked.find(({ id }) => sameId(id, one.id))?.pieces ?? 0 }))
    .filter((one) => one.pieces > 0)

/** The goods with another number of pieces. */
export const withPieces = ({ goods }: Basket, shop: Shop, { id }: ShopGoods, pieces: number) =>
  packed(shop, [{ id, pieces }, ...goods])

export const totalOf = ({ goods }: Basket) => moneyInFull(sum(...goods.map(({ retailPrice, pieces }) => times(retailPrice, pieces))))

/** Lowers what is more than one order may hold. */
export const withinLimits = (goods: OrderedGoods[]) =>
  goods.map((one) => (one.limitPieces && one.pieces > one.limitPieces ? { ...one, pieces: one.limitPieces } : one))
