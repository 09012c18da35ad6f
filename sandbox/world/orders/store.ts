import { room } from '..'
import { Refusal } from '../../server/answer'
import { dayOf, hoursAfter, leftBy, stamp } from '../calendar'
import { goods } from '../goods'
import { people } from '../people'
import type { Draft } from './draft'
import { numbered, ordersBefore } from './history'
import { olderOrders } from './older'
import { isOnSale, roleOf, type Order } from './order'
import { offeredFor, parcelsFor } from './parcels'

/**
 * All orders. What a member may do with one, and how it looks to them, is computed by the functions beside this file:
 * saving, the way up the chain, lists and rows, the warehouse.
 */
export const orders = room((world) => {
  const past = ordersBefore(world)
  const all = new Map(past.map((one) => [one.orderNo, one]))
  let newest = past.at(-1)!.id
  function add(one: Draft): Order {
    const order = numbered(one, ++newest)
    all.set(order.orderNo, order)
    return order
  }
  function restock(order: Order) {
    // the first one of them stands for the group's own stock, and for all deliveries that are sold as one piece
    const isFirst = order.link?.id === order.id
    for (const id of [isFirst || order.link?.code !== 'C002' ? order.goodsId : null, isFirst ? order.combinationId : null]) {
      const one = goods(world).find(id ?? undefined)
      if (one) goods(world).giveBack(one, order.goodsPieces)
    }
  }
  /** An open order becomes void; its pieces return to the stock. */
  function lapse(order: Order, why: Order['lapsed']) {
    order.lapsed = why
    restock(order)
  }
  /** The warehouse takes a paid order into the day's batch. */
  function toWarehouse(order: Order, at = world.now()) {
    if (order.stage !== 'paid') throw new Refusal('E004', '订单未支付')
    order.checked = true
    order.stage = 'exported'
    order.exportTime = stamp(at)
    order.exportBatchNo = `P${dayOf(at).replaceAll('-', '')}01`
  }
  /** The parcels leave. */
  function ship(order: Order, at = world.now()) {
    if (order.stage === 'paid') toWarehouse(order, at)
    order.stage = 'shipped'
    order.sendTime = stamp(at)
    order.parcels = parcelsFor(order, offeredFor(world, order))
  }
  /** The day after it was paid, or the one that was agreed. What was paid at once is packed one after the other. */
  function departureOf({ id, payment, presetSendTime }: Order) {
    const tomorrow = dayOf(hoursAfter(payment!.time, 24))
    const departure = hoursAfter(leftBy(payment!.time), -((id * 787) % 7200) / 3600)
    return presetSendTime > tomorrow ? new Date(`${presetSendTime}T${stamp(departure).slice(11)}`) : departure
  }
  /** A paid order reaches the warehouse some hours before it leaves it. */
  function moveOn(order: Order) {
    if (!order.payment || (order.stage !== 'paid' && order.stage !== 'exported')) return
    const departure = departureOf(order)
    const batch = hoursAfter(departure, -8)
    if (order.stage === 'paid' && batch <= world.now()) toWarehouse(order, batch)
    if (order.stage === 'exported' && departure <= world.now()) ship(order, departure)
  }
  /** Unpaid ones lapse. */
  function letTimePass() {
    const now = stamp(world.now())
    for (const order of all.values()) {
      if (order.stage === 'open' && !order.lapsed && order.invalidDate < now) lapse(order, isOnSale(goods(world).find(order.goodsId)) ? 'late' : 'offSale')
      moveOn(order)
    }
  }

  const newestFirst = (some: Order[]) => some.sort((a, b) => (a.commitTime < b.commitTime ? 1 : a.commitTime > b.commitTime ? -1 : 0))
  /** all of them in the order in which they are listed; it changes when others come */
  let listed: Order[] = []
  function everything() {
    letTimePass()
    if (listed.length !== all.size) listed = newestFirst([...all.values()].reverse())
    return [...listed]
  }

  const find = (orderNo: string) => all.get(orderNo) ?? olderOrders(world).find(orderNo)

  return {
    all: everything,
    /** Those from before this world began: other things that happened by then are made up from them, whenever they are first looked at. */
    past() {
      letTimePass()
      return [...past].reverse()
    },
    add,
    lapse,
    restock,
    /** the order and those that are paid, cancelled and refunded with it */
    linked: (order: Order) => (order.link ? [...all.values()].filter((one) => one.link?.id === order.link!.id) : [order]),
    /** refuses an order that the member has nothing to do with */
    get(peopleId: number, orderNo: unknown): Order {
      letTimePass()
      const order = find(String(orderNo))
      const role = roleOf(people(world).get(peopleId))
      if (!order || !order.chain.includes(role)) throw new Refusal('E004', '订单不存在')
      return order
    },
    /** also one from before those on record */
    find,
    note(order: Order, operateType: string, peopleId: number, operateTime = stamp(world.now())) {
      order.operations.push({ operateType, operateTime, operatorName: people(world).get(peopleId).nickName })
    },

    toWarehouse,
    ship,
    moveOn,
    departureOf,
    /** the day on which it is to leave, as far as anybody knows; or did */
    expectedOf(order: Order) {
      if (order.sendTime) return order.sendTime.slice(0, 10)
      const tomorrow = dayOf(hoursAfter(world.now(), 24))
      return order.payment ? dayOf(departureOf(order)) : order.presetSendTime > tomorrow ? order.presetSendTime : tomorrow
    },
  }
})
