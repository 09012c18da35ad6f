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
export const emptyBasket = (): Basket => ({ goods: [], isOrdered: false })

export const piecesOf = ({ goods }: Basket, row: ShopGoods) => goods.find(({ id }) => sameId(id, row.id))?.pieces ?? 0

/** The goods with another number of pieces, in the order of the shop. */
export function withPieces({ goods }: Basket, { bagList, composeList }: Shop, row: ShopGoods, pieces: number): OrderedGoods[] {
  return [...bagList, ...composeList]
    .map((one) => ({ ...one, pieces: sameId(one.id, row.id) ? pieces : (goods.find(({ id }) => sameId(id, one.id))?.pieces ?? 0) }))
    .filter((one) => one.pieces > 0)
}

export const totalOf = ({ goods }: Basket) => moneyInFull(sum(...goods.map(({ retailPrice, pieces }) => times(retailPrice, pieces))))

/** Lowers what is more than one order may hold. */
export const withinLimits = (goods: OrderedGoods[]) =>
  goods.map((one) => (one.limitPieces && one.pieces > one.limitPieces ? { ...one, pieces: one.limitPieces } : one))
