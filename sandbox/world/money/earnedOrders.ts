import { dice, room, type World } from '..'
import { hoursAfter, stamp } from '../calendar'
import type { Order } from '../orders/order'
import { hoursUntil, soldTo } from '../orders/pastSale'
import { orders } from '../orders/store'
import { people, root } from '../people'
import { sum, yuan } from './amounts'
import type { Entry } from './bookings'
import { ledger } from './ledger'
import { exportedAt, orderedAt, shopSales, type ShopSale } from './shopSales'

function stageOf(sale: ShopSale, now: string) {
  if (sale.refundTime) return 'refunded'
  return sale.sendTime <= now ? 'shipped' : exportedAt(sale) <= now ? 'exported' : 'paid'
}

/** A sale in a member's own shop goes to the warehouse like any other order, though by nobody's hands but the customer's. */
function orderOfSale(world: World, sale: ShopSale, id: number): Order {
  const { buyer, sellerId, goodsId, goodsPieces, orderNo, amount, freight, paidTime, sendTime, refundTime } = sale
  const until = stageOf(sale, stamp(world.now()))
  // at the very moments that the earnings and the sales name
  const at = (hours: number) => hoursAfter(hours < hoursUntil.payment ? orderedAt(sale) : hours < hoursUntil.export ? paidTime : hours < hoursUntil.departure ? exportedAt(sale) : sendTime, 0)
  const order = soldTo(world, dice(id), buyer, at(0), { sellerId, goodsId, goodsPieces, until }, at)
  const operations = order.operations.filter(({ operateType }) => ['导入订单', '在线支付'].includes(operateType)).map((one) => ({ ...one, operatorName: buyer.name }))
  if (refundTime) operations.push({ operateType: '退款', operateTime: refundTime, operatorName: people(world).get(root).nickName })
  return Object.assign(order, { id, orderNo, chain: [sellerId, root], retailPrice: yuan(amount / goodsPieces), freight, operations })
}

const soldInShops = room((world) => {
  const made = new Map<string, { sale: ShopSale; order: Order }>()
  return (orderNo: string) => {
    const i = shopSales(world).indexOf(orderNo)
    if (i < 0) return undefined
    const sale = shopSales(world).all()[i]!
    const known = made.get(orderNo)
    // its parcel may have left since
    if (known?.order.stage === stageOf(sale, stamp(world.now()))) return known
    const found = { sale, order: orderOfSale(world, sale, 900001 + i) }
    made.set(orderNo, found)
    return found
  }
})

/** What members have sold in their own shops, or one of them, as orders of the warehouse. */
export const shopOrders = (world: World, by?: number) =>
  shopSales(world).all().filter(({ sellerId }) => !by || sellerId === by).map(({ orderNo }) => soldInShops(world)(orderNo)!.order)

/** The order by which something was earned, and who paid: a member below, or a customer. */
export function earnedBy(world: World, { orderNo }: Pick<Entry, 'orderNo'>) {
  const sold = soldInShops(world)(orderNo)
  if (sold) return { order: sold.order, payer: { id: sold.sale.buyer.id, name: sold.sale.buyer.name }, amount: sum(sold.sale.amount, sold.sale.freight) }
  const order = orders(world).find(orderNo)!
  const { peopleId, nickName } = people(world).get(order.payment!.peopleId)
  return { order, payer: { id: peopleId, name: nickName }, amount: order.payment!.amount }
}

/** Who earned by an order that never came by them may look at it all the same: as if it had. */
export function earnedOrder(world: World, peopleId: number, orderNo: unknown): Order | undefined {
  if (orders(world).find(String(orderNo))?.chain.includes(peopleId)) return undefined
  // staff look after what customers have paid for, too
  if (people(world).find(peopleId)?.level === 1) return soldInShops(world)(String(orderNo))?.order
  const entry = ledger(world).of(peopleId, 'wallet').find((one) => one.trade && one.orderNo === orderNo)
  if (!entry) return undefined
  const { order } = earnedBy(world, entry)
  return order.chain.includes(peopleId) ? order : { ...order, chain: [...order.chain.filter((one) => one !== root), peopleId, root] }
}
