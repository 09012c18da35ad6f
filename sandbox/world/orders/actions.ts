import type { World } from '..'
import { Refusal } from '../../server/answer'
import { hoursAfter, stamp } from '../calendar'
import { goods } from '../goods'
import { sum } from '../money/amounts'
import { ledger } from '../money/ledger'
import { people, root } from '../people'
import { answersAlone } from '../player'
import { matchingOrders, type OrderFilter } from './list'
import { flagsFor, roleOf, type LinkCode, type Order } from './order'
import { offeredFor } from './parcels'
import { paidBy } from './pastSale'
import { refunds } from './refunds'
import { orders } from './store'

export const flagsOf = (world: World, peopleId: number, order: Order) =>
  flagsFor(order, people(world).get(peopleId), goods(world).find(order.goodsId), stamp(world.now()), refunds(world).isOpen(order))

type Flags = ReturnType<typeof flagsOf>

/** The order, if its flag lets the member do this now. */
function ready(world: World, peopleId: number, orderNo: unknown, flag: keyof Flags): Order {
  const order = orders(world).get(peopleId, orderNo)
  if (flagsOf(world, peopleId, order)[flag] !== '1') throw new Refusal('E004', '订单状态已变化，请刷新后再试')
  return order
}

/** The order and those that can only be paid with it. */
const readyTogether = (world: World, peopleId: number, orderNo: unknown, flag: keyof Flags) => {
  const order = ready(world, peopleId, orderNo, flag)
  return [order, ...orders(world).linked(order).filter((one) => one !== order && flagsOf(world, peopleId, one)[flag] === '1')]
}

/** The member confirms an order that came up from below. Returns how many it were. */
export function checkOrder(world: World, peopleId: number, orderNo: unknown): number {
  const all = readyTogether(world, peopleId, orderNo, 'checkFlag')
  for (const order of all) {
    order.checked = true
    orders(world).note(order, '对账', peopleId)
  }
  return all.length
}

export type BatchFilter = OrderFilter & { firstId?: number | string }

/** All that the filters find, up to the order that was the newest when the member looked. */
function found(world: World, peopleId: number, filter: BatchFilter, orderStatus: string) {
  return matchingOrders(world, peopleId, { ...filter, orderStatus, invalidStatus: '0' })
    .filter((one) => !filter.firstId || one.id <= Number(filter.firstId))
}

/** Returns how many it were. */
export function checkOrders(world: World, peopleId: number, filter: BatchFilter): number {
  const all = found(world, peopleId, filter, '1')
  return sum(...all.map((one) => (one.checked ? 0 : checkOrder(world, peopleId, one.orderNo))))
}

/** The order goes up to the member's parent. Returns how many it were. */
export function commitOrder(world: World, peopleId: number, orderNo: unknown): number {
  const all = readyTogether(world, peopleId, orderNo, 'commitFlag')
  for (const order of all) {
    order.chain.push(people(world).get(peopleId).parentId)
    order.checked = false
    orders(world).note(order, '提交上家', peopleId)
  }
  return all.length
}

export function commitOrders(world: World, peopleId: number, filter: BatchFilter): number {
  const all = found(world, peopleId, filter, '2')
  return sum(...all.map((one) => (flagsOf(world, peopleId, one).commitFlag === '1' ? commitOrder(world, peopleId, one.orderNo) : 0)))
}

const togetherMessages: Record<LinkCode, string> = {
  C001: 'rozi专区关联订单将同时',
  C002: '周期性发货关联订单将同时',
  C003: '组合商品关联订单将同时',
}

/** Open orders that go with this one; asks first, by the code of their kind, where there are others. */
export function together(world: World, order: Order, confirmed: boolean, what: string, chosen: Order[] = [order]): Order[] {
  const all = orders(world).linked(order).filter((one) => one.stage === 'open' && !one.lapsed)
  if (order.link && !confirmed && all.some((one) => !chosen.includes(one)))
    throw new Refusal(order.link.code, togetherMessages[order.link.code] + what)
  return all
}

function giveUp(world: World, peopleId: number, some: Order[]) {
  for (const one of some) {
    orders(world).lapse(one, 'cancelled')
    orders(world).note(one, '取消', peopleId)
  }
}

export function cancelOrder(world: World, peopleId: number, orderNo: unknown, confirm = false) {
  const order = orders(world).get(peopleId, orderNo)
  const holds = order.chain.at(-1) === roleOf(people(world).get(peopleId))
  if (order.stage !== 'open' || order.lapsed || !holds) throw new Refusal('E004', '订单状态已变化，请刷新后再试')
  giveUp(world, peopleId, together(world, order, confirm, '取消'))
}

/** Takes a void order, or one whose goods are off sale, out of the member's list. Returns how many others came to nothing with it. */
export function deleteOrder(world: World, peopleId: number, orderNo: unknown): number {
  const order = ready(world, peopleId, orderNo, 'delFlag')
  // nobody pays for the rest of a gift box
  const open = order.lapsed ? [] : together(world, order, true, '取消')
  giveUp(world, peopleId, open)
  order.deletedBy.push(peopleId)
  return Math.max(0, open.length - 1)
}

/** Sends an order back to its submitter, where it is void. Returns how many it were. */
export function returnOrder(world: World, peopleId: number, orderNo: unknown): number {
  const all = readyTogether(world, peopleId, orderNo, 'backFlag')
  for (const order of all) {
    orders(world).lapse(order, 'returned')
    orders(world).note(order, '退回', peopleId)
  }
  return all.length
}

export function visitOrder(world: World, peopleId: number, orderNo: unknown) {
  ready(world, peopleId, orderNo, 'visitFlag').visited = true
}

export function chooseCourier(world: World, peopleId: number, orderNo: unknown, express = '') {
  const order = ready(world, peopleId, orderNo, 'payFlag')
  if (express && !offeredFor(world, order).includes(express)) throw new Refusal('E001', '该商品不支持此快递')
  order.expressRemarks = express
}

export function recordProduction(world: World, peopleId: number, orderNo: unknown, day: string) {
  const order = orders(world).get(peopleId, orderNo)
  if (!flagsOf(world, peopleId, order).operationFlag) throw new Refusal('E004', '该订单无需填写生产日期')
  order.goodsManufactureData = day
}

/** What was submitted to members whom nobody plays is paid by them an hour later, as far as that is before `until`. */
export function payWhatCameUp(world: World, until: string) {
  // before anything changes: a new one reads what was paid from the orders
  const book = ledger(world)
  const time = stamp(hoursAfter(world.now(), 1))
  for (const order of time > until ? [] : orders(world).all()) {
    const payer = people(world).get(order.chain.at(-1))
    if (order.stage !== 'open' || order.lapsed || order.chain.length < 2 || !answersAlone(world, payer.peopleId) || !payer.payFlag) continue
    order.checked = true
    if (flagsOf(world, payer.peopleId, order).payFlag !== '1') continue
    order.payment = {
      peopleId: payer.peopleId, time, outTradeNo: `T${time.replace(/\D/g, '')}${order.id}`, way: 'messenger', couponAmount: 0, couponName: '', stars: 0,
      ...paidBy(payer, order, order.goodsPieces, order.freight),
    }
    order.chain.push(root)
    order.stage = 'paid'
    orders(world).note(order, '在线支付', payer.peopleId, time)
    book.book(order)
  }
}
