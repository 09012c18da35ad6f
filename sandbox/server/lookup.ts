import type { DayGoods } from '../../src/orders/lookup/api'
import type { Sent } from '../../src/core/values/record'
import { goods } from '../world/goods'
import { buyerOrder, foundOrder, ordersForBuyer, sendLookupCode, waybillsForBuyer } from '../world/orders'
import { page, visitor, type Answers } from './answer'

/** It goes on from a row, not by page numbers, and its pages are as long as it likes: only an empty one is the last. */
const after = (rows: ReturnType<typeof ordersForBuyer>, lastId = '') =>
  rows.slice(rows.findIndex(({ id }) => String(id) === lastId) + 1).slice(0, 12)

/** Buyers look for what members have ordered for them; they have no account. */
export const lookup: Answers = {
  'GET /sms/selectOrder': visitor(({ world, query }) => sendLookupCode(world, query.phone)),
  'GET /order/listCu': visitor(({ world, query }) => after(ordersForBuyer(world, query), query.lastId).map(foundOrder)),
  'GET /trackingImport/search': visitor(({ world, query }) => page(waybillsForBuyer(world, query), query)),
  'GET /order/getCu': visitor(({ world, query }) => buyerOrder(world, query.orderNo, query.peopleId)),
  'GET /order/listHR': visitor(({ world }): Sent<DayGoods[]> =>
    [...goods(world).hot(0), ...goods(world).hot(1)].map(({ id, goodsImageUrl, goodsName, retailPrice, cornerMarkCopywriter: goodsLabel }, i) => ({
      id, goodsImageUrl, goodsName, retailPrice, goodsLabel,
      liveUrl: i ? '' : 'https://live.velmora.example/orchard/1',
    }))),
}
