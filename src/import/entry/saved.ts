import { sameId, type Id } from '@/core/values/record'
import type { ImportOrderItem } from '../lines/lines'
import { ordersSince } from './api'

/** An import on its way. */
export interface SentOrders {
  goodsId: Id
  orders: ImportOrderItem[]
}

export const bare = (text: string) => text.replace(/[\s\u202a-\u202f]/g, '')

/** Those of the orders that the server has. The same customers may have got other goods a moment ago. */
export async function savedOf({ goodsId, orders }: SentOrders, at: number): Promise<ImportOrderItem[]> {
  const made = (await ordersSince(at)).filter((order) => order.inGroup || sameId(order.goodsId, goodsId))
  return orders.filter((item) =>
    made.some((order) =>
      bare(order.receiverPhone) === bare(item.receiverPhone) &&
      bare(order.receiverName) === bare(item.receiverName) &&
      order.goodsPieces === item.goodsPieces))
}
