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
export const customerOf = ({ receiverName, receiverPhone }: Pick<ImportOrderItem, 'receiverName' | 'receiverPhone'>) => `${bare(receiverName)} ${bare(receiverPhone)}`

/**
 * All orders made since then, and which of them may be these: the same customers may have got other goods a moment ago, also as
 * parts of a group. Of a group's own parts, which become an order each, one tells of them all.
 */
export async function madeSince({ goodsId, group, orders }: SentOrders, at: number) {
  const all = await ordersSince(at)
  const isOfGoods = (order: MadeOrder) => (group ? bare(order.combinationName) === bare(group) : !order.combinationName && sameId(order.goodsId, goodsId))
  const alike = all.filter((order) => isOfGoods(order) && orders.some((item) => customerOf(order) === customerOf(item) && order.goodsPieces === item.goodsPieces))
  const part = alike[0]?.goodsId
  return all.map((order) => ({ id: order.id, time: order.commitTime, isIt: async () => alike.includes(order) && order.goodsId === part }))
}
