import { orderInFull, orderPage, orderRow, orders as allOrders } from '../world/orders'
import type { Answers } from './answer'

export const orders: Answers = {
  'GET /api/order/list': ({ world, peopleId, query }) =>
    orderPage(world, peopleId, query).map((one) => orderRow(world, one, peopleId)),
  'GET /order/getNew': ({ world, query }) => {
    const peopleId = Number(query.peopleId)
    return orderInFull(world, allOrders(world).get(peopleId, query.orderNo), peopleId)
  },
}
