import type { World } from '..'
import { afterSales } from '../aftersale/store'
import { sum, yuan } from '../money/amounts'
import type { Order } from '../orders/order'

/** What can be invoiced of an order: the money that was paid for it, less what had come back for claims, by now or by a moment. */
export function amountDue(world: World, order: Order, by = '9') {
  const paid = order.payment?.amount ?? 0
  const over = afterSales(world).ofOrder(order).filter(({ state, endTime }) => state === 'done' && endTime <= by)
  const refundAmount = sum(...over.map(({ share }) => yuan(paid * share)))
  return { paid, refundAmount, due: Number((paid - refundAmount).toFixed(6)) }
}
