import type { DayGoods } from '../../src/orders/lookup/api'
import { goods } from '../world/goods'
import { buyerOrder, foundOrder, ordersForBuyer, sendLookupCode, waybillsForBuyer } from '../world/orders'
import { page, visitor, type Answers } from './answer'

/** Buyers look for what members have ordered for them; they have no account. */
export const lookup: Answers = {
  'GET /sms/selectOrder': visitor(({ world, query }) => sendLookupCode(world, query.phone)),
  'GET /order/listCu': visitor(({ world, query }) => page(ordersForBuyer(world, query), query).map(foundOrder)),
  'GET /trackingImport/search': visitor(({ world, query }) => page(waybillsForBuyer(world, query), query)),
  'GET /order/getCu': visitor(({ world, query }) => buyerOrder(world, query.orderNo, query.peopleId)),
  'GET /order/listHR': visitor(({ world }): DayGoods[] =>
    [...goods(world).hot(0), ...goods(world).hot(1)].map(({ id, goodsImageUrl, goodsName, retailPrice, hotDate }, i, all) => ({
      id, goodsImageUrl, goodsName, retailPrice,
      goodsLabel: hotDate === all[0]!.hotDate ? '今早现摘' : '',
      liveUrl: i ? '' : 'https://live.velmora.example/orchard/1',
    }))),
}
