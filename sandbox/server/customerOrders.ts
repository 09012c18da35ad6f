/*
 * Turns requests about orders placed with a member into calls on the order functions of the world.
 * List and detail reads shape each order into a row before sending it in brief form. Writes pass
 * on the member, the order and a confirmation flag, and answer with nothing.
 */
import type { CustomerNote, CustomerOrder, FullCustomerOrder } from '../../src/orders/customers/api'
import type { Sent } from '../../src/core/values/record'
import type { World } from '../world'
import {
  cancelConsumerOrder, confirmConsumerOrder, confirmConsumerOrders, consumerOrderRow, consumerOrders, consumerOrderSummary,
  matchingConsumerOrders, returnConsumerOrder, type ConsumerFilter,
} from '../world/orders'
import { brief, Refusal, visitor, type Answer, type Answers } from './answer'

const settling = (settle: (world: World, peopleId: number, orderNo: unknown, confirmed: boolean) => void): Answer =>
  ({ world, peopleId, body }) => {
    // Body values are read as text, so the flag holds for the exact word 'true'; a missing field
    // counts as unconfirmed.
    const { orderNo, cycleOrderConfirm } = body as Record<string, string>
    settle(world, peopleId, orderNo, cycleOrderConfirm === 'true')
  }

/** What customers have ordered from a member; the member says when their money has come. */
export const customerOrders: Answers = {
  'GET /api/order/consumer/list': ({ world, peopleId, query }): Sent<CustomerOrder>[] =>
    matchingConsumerOrders(world, peopleId, query).slice(0, 20).map((one) => brief(consumerOrderRow(world, one))),
  'GET /api/order/consumer/getNote': ({ world, peopleId, query }): Sent<CustomerNote> => consumerOrderSummary(world, peopleId, query),
  'GET /order/consumer/get': visitor(({ world, query }): Sent<FullCustomerOrder> => {
    // Both the order number and the seller must match. A missing peopleId becomes NaN, which
    // equals no seller, so the request ends in the E004 refusal.
    const found = consumerOrders(world).find((one) => one.orderNo === query.orderNo && one.sellerId === Number(query.peopleId))
    if (!found) throw new Refusal('E004', '订单不存在')
    // A part refund is added behind the order's own status, while any other refund status replaces
    // it.
    const row = consumerOrderRow(world, found)
    // the list says so apart
    return brief({ ...row, orderStatus: row.refundStatus === '部分退款' ? `${row.orderStatus}，部分退款` : row.refundStatus || row.orderStatus })
  }),
  'POST /api/order/consumer/confirm': settling(confirmConsumerOrder),
  'POST /api/order/consumer/cancel': settling(cancelConsumerOrder),
  'POST /api/order/consumer/return': settling(returnConsumerOrder),
  'POST /api/order/consumer/confirmBatch': ({ world, peopleId, body }) =>
    void confirmConsumerOrders(world, peopleId, body as ConsumerFilter, (body as Record<string, string>).cycleOrderConfirm === 'true'),
}
