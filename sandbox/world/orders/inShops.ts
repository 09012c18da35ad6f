import { dice, room, type World } from '..'
import { buyers, type Buyer } from '../buyers'
import { dayFrom, dayOf, hoursAfter, stamp } from '../calendar'
import { mainDistributor, people, root } from '../people'
import { buyersOn, customers, daysOnRecord, numberOf, purchasesOf, shopShelf } from '../sales/habits'
import type { Order } from './order'
import { hoursUntil, soldTo } from './pastSale'
import { orders } from './store'

/** days from today: one evening the main distributor's customers bought peaches together; one day had nothing but refunds */
const [groupDay, badDay] = [-12, -17]

/**
 * What customers have bought in a member's own shop and paid in the mini program: the member gets the profit alone. It goes to
 * the warehouse like any other order, though by nobody's hands but the customer's.
 */
export const shopOrders = room((world) => {
  const { int, next, pick } = dice(61)
  const all = new Map<string, Order>()
  function sell(sellerId: number, buyer: Buyer, goodsId: number, goodsPieces: number, paid = world.now()): Order {
    const id = 900001 + all.size
    const customer = { peopleId: 0, level: null, nickName: buyer.name, wallet: 0 } as const
    const made = soldTo(world, dice(id), buyer, hoursAfter(paid, -hoursUntil.payment), { sellerId, goodsId, goodsPieces, until: 'paid', payer: customer })
    made.operations[0]!.operatorName = buyer.name
    const order = { ...made, id, orderNo: `M${dayOf(paid).replaceAll('-', '').slice(2)}${id - 892000}` }
    all.set(order.orderNo, order)
    return order
  }

  const past: Parameters<typeof sell>[] = []
  // six weeks of a few each day
  for (let days = -42; days < 0; days++)
    for (const sellerId of [mainDistributor, 10000003, 10000004]) {
      const awake = buyersOn(world, sellerId, dayOf(dayFrom(world, days)))
      // where nobody buys yet, nobody is sold to
      for (let i = awake.length && days !== badDay ? int(1, 3) : 0; i > 0; i--)
        past.push([sellerId, pick(awake), pick(shopShelf), int(1, 2), dayFrom(world, days, `${8 + i}:${int(10, 59)}`)])
    }
  const together = buyers(world).of(mainDistributor).filter((_one, i) => i % 5 < 3)
  together.forEach((buyer, i) => past.push([mainDistributor, buyer, 1001, 1, hoursAfter(dayFrom(world, groupDay, '19:02'), (i + next()) / 15)]))
  // three months of those who always come to the shop
  const today = numberOf(dayOf(world.now()))
  for (const { sellerId, buyer, goodsId, goodsPieces, at } of customers(world).filter(({ inShop }) => inShop).flatMap((one) => purchasesOf(world, one, today - daysOnRecord, today)))
    past.push([sellerId, buyer, goodsId, goodsPieces, at])
  for (const one of past.sort(([, , , , at], [, , , , other]) => Number(at) - Number(other))) sell(...one)

  // the rain had stopped the lorries: what was sold then never left, and one after the other was paid back
  const [from, to] = [badDay - 3, badDay].map((days) => dayOf(dayFrom(world, days)))
  const stopped = [...all.values()].filter(({ payment }) => payment!.time > from! && payment!.time < to!)
  for (const [i, one] of stopped.entries()) {
    one.stage = 'refunded'
    one.operations.push({ operateType: '退款', operateTime: stamp(hoursAfter(dayFrom(world, badDay, '14:20'), (2 * i) / stopped.length)), operatorName: people(world).get(root).nickName })
  }

  return {
    all() {
      for (const one of all.values()) orders(world).moveOn(one)
      return [...all.values()]
    },
    find: (orderNo: string) => all.get(orderNo),
    sell,
  }
})

export const newestFirst = (one: Order, other: Order) => (one.commitTime === other.commitTime ? other.id - one.id : one.commitTime < other.commitTime ? 1 : -1)
/** What members have ordered, and what was bought in their shops. */
export const allSold = (world: World) => [...orders(world).all(), ...shopOrders(world).all()].sort(newestFirst)

export const isFromShop = ({ payment }: Order) => payment?.peopleId === 0
/** An order of either kind; also one from before those on record. */
export const findSold = (world: World, orderNo: string) => shopOrders(world).find(orderNo) ?? orders(world).find(orderNo)
/** A paid order, and who has paid: a member, or a customer. */
export function paidFor(world: World, orderNo: string) {
  const order = findSold(world, orderNo)!
  const { peopleId } = order.payment!
  return { order, payer: peopleId ? { id: peopleId, name: people(world).get(peopleId).nickName } : { id: Number(order.receiverPhone), name: order.receiverName } }
}

/** Who earned by an order that never came by them may look at it all the same: as if it had. Staff look after what customers have paid for, too. */
export function earnedOrder(world: World, peopleId: number, orderNo: unknown): Order | undefined {
  const order = findSold(world, String(orderNo))
  if (!order?.payment) return undefined
  if (people(world).find(peopleId)?.level === 1 || order.chain.includes(peopleId)) return isFromShop(order) ? order : undefined
  const isAbove = people(world).upwards(order.chain[0]!).some((one) => one.peopleId === peopleId)
  return isAbove ? { ...order, chain: [...order.chain.filter((one) => one !== root), peopleId, root] } : undefined
}
