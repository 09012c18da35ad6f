import { room, type World } from '..'
import { Refusal } from '../../server/answer'
import { stamp } from '../calendar'
import { codes } from '../codes'
import type { Payment } from '../orders/order'
import { orders } from '../orders/store'
import { people, root } from '../people'
import { cut, sum } from './amounts'
import { coupons } from './coupons'
import { ledger } from './ledger'
import { priceOrders, type PayRequest } from './pricing'

export interface Placed {
  outTradeNo: string
  bizOrderNo: string
  peopleId: number
  way: Payment['way']
  priced: ReturnType<typeof priceOrders>
  stars: number
  amount: number
  state: 'placed' | 'paid' | 'released'
}

/** Payments on their way, each found by its trade number. */
export const payments = room(() => [] as Placed[])

/** Starts a payment; for the wallet a code is sent. Placing the same orders again replaces it. */
export function placePayment(world: World, peopleId: number, ask: PayRequest, way: Payment['way']): Placed {
  // the questions were asked when it was priced
  const priced = priceOrders(world, peopleId, { ...ask, cheerfulConfirm: true, cycleConfirm: true, combinationConfirm: true })
  const { paymentAmount, starsToUse } = priced.quote
  const stars = ask.deduction === false || ask.starsToUse === 0 ? 0 : starsToUse
  const list = payments(world)
  for (const one of list)
    if (one.state === 'placed' && one.priced.orders.some((order) => priced.orders.includes(order))) one.state = 'released'
  const number = `${stamp(world.now()).replace(/\D/g, '')}${String(list.length + 1).padStart(4, '0')}`
  const placed: Placed = {
    outTradeNo: `T${number}`, bizOrderNo: `B${number}`, peopleId, way, priced, stars, state: 'placed',
    amount: sum(paymentAmount, starsToUse, -stars),
  }
  list.push(placed)
  if (way === 'wallet') codes(world).send('pay', people(world).get(peopleId).phone)
  return placed
}

const find = (world: World, number: string | undefined) =>
  payments(world).find((one) => one.outTradeNo === number || one.bizOrderNo === number)

/** The money has arrived: orders and ledger move together, and only once. */
export function settle(world: World, number: string | undefined) {
  const placed = find(world, number)
  if (!placed || placed.state === 'released') throw new Refusal('E004', '支付已取消，请重新下单支付')
  if (placed.state === 'paid') return
  const { peopleId, way, outTradeNo, priced: { orders: paidOrders, costs, quote } } = placed
  const book = ledger(world)
  if (paidOrders.some((one) => one.stage !== 'open' || one.lapsed)) throw new Refusal('E004', '订单已失效，款项将原路退回')
  if (way === 'wallet' && book.balance(peopleId, 'wallet') < placed.amount) throw new Refusal('E004', '余额不足')
  placed.state = 'paid'
  const time = stamp(world.now())
  if (quote.userCouponId) coupons(world).use(Number(quote.userCouponId), time)

  // each order bears its part; the last one what rounding leaves
  const left = { amount: placed.amount, discount: quote.discount, couponAmount: quote.couponDiscount, stars: placed.stars }
  paidOrders.forEach((order, i) => {
    const last = i === paidOrders.length - 1
    const share = (key: keyof typeof left, whole: number) => {
      const part = last ? left[key] : cut((whole * costs[i]!) / quote.orderAmount)
      left[key] = sum(left[key], -part)
      return part
    }
    order.payment = {
      peopleId, time, outTradeNo, way, couponName: quote.couponName,
      amount: share('amount', placed.amount), discount: share('discount', quote.discount),
      couponAmount: share('couponAmount', quote.couponDiscount), stars: share('stars', placed.stars),
    }
    order.chain.push(root)
    order.checked = false
    order.stage = 'paid'
    orders(world).note(order, '支付', peopleId)
    book.book(order)
  })
}

/** The balance wallet pays after the code that was sent when the payment was placed. */
export function payByWallet(world: World, peopleId: number, bizOrderNo: string | undefined, code: string | undefined) {
  codes(world).use('pay', people(world).get(peopleId).phone, code)
  settle(world, bizOrderNo)
}

/** Orders that cost nothing are confirmed with a code alone. */
export function payNothing(world: World, peopleId: number, ask: PayRequest, code: string | undefined) {
  const placed = placePayment(world, peopleId, ask, 'nothing')
  if (placed.amount > 0) throw new Refusal('E004', '订单金额已变化，请重新支付')
  codes(world).use('pay', people(world).get(peopleId).phone, code)
  settle(world, placed.outTradeNo)
}

/** The member gave up; a paid one stays paid. */
export function releasePayment(world: World, outTradeNo: string | undefined) {
  const placed = find(world, outTradeNo)
  if (placed?.state === 'placed') placed.state = 'released'
}
