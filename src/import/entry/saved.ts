import { sameId, type Id } from '@/core/values/record'
import type { ImportOrderItem } from '../lines/lines'
import { bare } from '@/core/values/text'
import { ordersSince, type MadeOrder } from './api'

/** An import on its way. */
export interface SentOrders {
  goodsId: Id
  /** name of a group of other goods, whose parts become the orders */
  group?: string
  orders: ImportOrderItem[]
}

/** Whom an order is for, as the member reads it. */
export const customerOf = ({ receiverName, receiverPhone }: ImportOrderItem) => `${bare(receiverName)} ${bare(receiverPhone)}`

/**
 * Those of the orders that the server has. The same customers may have got other goods a moment ago, also as parts of a group;
 * each order found answers for one line only. A server that writes minutes may date those like these that were there `before`.
 */
export async function savedOf({ goodsId, group, orders }: SentOrders, at: number, before: string[] = []): Promise<ImportOrderItem[]> {
  const isOfGoods = (order: MadeOrder) => (group ? bare(order.combinationName) === bare(group) : !order.combinationName && sameId(order.goodsId, goodsId))
  const made = (await ordersSince(at)).filter((order) => isOfGoods(order) && !before.includes(order.id))
  return orders.filter((item) => {
    const i = made.findIndex((order) =>
      bare(order.receiverPhone) === bare(item.receiverPhone) &&
      bare(order.receiverName) === bare(item.receiverName) &&
      order.goodsPieces === item.goodsPieces)
    return i >= 0 && made.splice(i, 1).length > 0
  })
}
