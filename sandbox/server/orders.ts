import { orderPage, orderRow } from '../world/orders'
import type { Answers } from './answer'

export const orders: Answers = {
  'GET /api/order/list': ({ world, peopleId, query }) =>
    orderPage(world, peopleId, query).map((one) => orderRow(world, one, peopleId)),
}
