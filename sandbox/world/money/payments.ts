import { room, type World } from '..'
import { Refusal } from '../../server/answer'
import { stamp } from '../calendar'
import { codes } from '../codes'
import { goods } from '../goods'
import { flagsOf, together } from '../orders/actions'
import { priceAt, type Order, type Payment } from '../orders/order'
import { orders } from '../orders/store'
import { people, root } from '../people'
import { cut, sum } from './amounts'
import { coupons } from './coupons'
import { ledger } from './ledger'

/** Which orders, and what the member wants to use for them. */
export interface PayRequest {
  /** one, or several joined by "," */
  orderNo?: string
  orderNos?: string[]
  useCoupon?: boolean
  userCouponId?: string | number
  /** false: Velstar points stay where they are */
  deduction?: boolean
  cheerfulConfirm?: boolean
  cycleConfirm?: boolean
  combinationConfirm?: boolean
}

/** The chosen orders with those that go with them; asks by C001 to C003 before it adds any. */
function chosenOrders(world: World, peopleId: number, ask: PayRequest): Order[] {
  const numbers = ask.orderNos?.length ? ask.orderNos : String(ask.orderNo ?? '').split(',').filter(Boolean)
  if (!numbers.length) throw new Refusal('E001', '请选择订单支付')
  const chosen = numbers.map((orderNo) => orders(world).get(peopleId, orderNo))
  const confirmed = { C001: ask.cheerfulConfirm, C002: ask.cycleConfirm, C003: ask.combinationConfirm }
  const all = new Set([...chosen, ...chosen.flatMap((one) => together(world, one, !one.link || !!confirmed[one.link.code], '支付', chosen))])
  for (const one of all) {
    const { payFlag, delFlag } = flagsOf(world, peopleId, one)
    if (delFlag === '1') throw new Refusal('E004', '存在已失效或已下架的订单，请删除后重新选择')
    if (payFlag !== '1') throw new Refusal('E004', one.shelfTime && one.stage === 'open' ? '预售订单还未开放支付' : '订单状态已变化，请刷新后再试')
  }
  return [...all]
}

/** What the orders cost this member, with the best coupon unless another or none is wanted. */
export function quote(world: World, peopleId: number, ask: PayRequest) {
  const chosen = chosenOrders(world, peopleId, ask)
  const { level, identity } = people(world).get(peopleId)
  const costs = chosen.map((one) => sum(priceAt(one, level) * one.goodsPieces, one.freight))
  const orderAmount = sum(...costs)
  const discount = level === 2 ? cut(orderAmount * 0.015) : 0

  const usable = coupons(world).usable(peopleId, chosen, costs)
  const coupon = ask.useCoupon === false ? undefined
    : ask.userCouponId ? usable.find((one) => one.id === Number(ask.userCouponId)) : usable[0]
  const couponDiscount = coupon?.discountAmount ?? 0

  const acceptsStars = chosen.map((one, i) => costs[i]! * (goods(world).find(one.goodsId)?.deductionPercentage ?? 0))
  const due = Math.max(0, sum(orderAmount, -discount, -couponDiscount))
  const starsToUse = Math.max(0, Math.floor(Math.min(ledger(world).balance(peopleId, 'stars'), sum(...acceptsStars), due)))
  const crossBorder = chosen.some((one) => goods(world).find(one.goodsId)?.vmInternationalGoodsFlag)
  return {
    orders: chosen,
    costs,
    goodsDesc: chosen[0]!.goodsName + (chosen.length > 1 ? '等' : ''),
    orderAmount,
    orderCount: chosen.length,
    goodsPieces: chosen.reduce((all, one) => all + one.goodsPieces, 0),
    discount,
    couponDiscount,
    userCouponId: coupon?.id ?? '',
    couponName: coupon?.couponName ?? '',
    couponType: coupon?.couponType ?? null,
    minPurchase: coupon?.minPurchase ?? 0,
    haveAvailableCoupon: usable.length ? '1' : '0',
    couponErrorMsg: '',
    starsToUse,
    /** net of the points, whether they will be used or not */
    paymentAmount: sum(due, -starsToUse),
    crossBorderGoodsFlag: crossBorder,
    payName: crossBorder ? (identity?.realName ?? '') : '',
    payIdNo: crossBorder ? (identity?.idNo ?? '') : '',
  }
}
export type Quote = ReturnType<typeof quote>

interface Placed {
  outTradeNo: string
  bizOrderNo: string
  peopleId: number
  way: Payment['way']
  quote: Quote
  stars: number
  amount: number
  state: 'placed' | 'paid' | 'released'
}

/** Payments on their way, each found by its trade number. */
export const payments = room(() => [] as Placed[])

/** Starts a payment; for the wallet a code is sent. Placing the same orders again replaces it. */
export function placePayment(world: World, peopleId: number, ask: PayRequest, way: Payment['way']): Placed {
  const priced = quote(world, peopleId, { ...ask, cheerfulConfirm: true, cycleConfirm: true, combinationConfirm: true })
  const stars = ask.deduction === false ? 0 : priced.starsToUse
  const list = payments(world)
  for (const one of list)
    if (one.state === 'placed' && one.quote.orders.some((order) => priced.orders.includes(order))) one.state = 'released'
  const number = `${stamp(world.now()).replace(/\D/g, '')}${String(list.length + 1).padStart(4, '0')}`
  const placed: Placed = {
    outTradeNo: `T${number}`, bizOrderNo: `B${number}`, peopleId, way, quote: priced, stars, state: 'placed',
    amount: sum(priced.paymentAmount, priced.starsToUse, -stars),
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
  const { peopleId, way, outTradeNo, quote: priced } = placed
  const book = ledger(world)
  if (way === 'wallet' && book.balance(peopleId, 'wallet') < placed.amount) throw new Refusal('E004', '余额不足')
  placed.state = 'paid'
  const time = stamp(world.now())
  if (priced.userCouponId) coupons(world).use(Number(priced.userCouponId), time)

  // each order bears its part; the last one what rounding leaves
  const left = { amount: placed.amount, discount: priced.discount, couponAmount: priced.couponDiscount, stars: placed.stars }
  priced.orders.forEach((order, i) => {
    const last = i === priced.orders.length - 1
    const share = (key: keyof typeof left, whole: number) => {
      const part = last ? left[key] : cut((whole * priced.costs[i]!) / priced.orderAmount)
      left[key] = sum(left[key], -part)
      return part
    }
    order.payment = {
      peopleId, time, outTradeNo, way, couponName: priced.couponName,
      amount: share('amount', placed.amount), discount: share('discount', priced.discount),
      couponAmount: share('couponAmount', priced.couponDiscount), stars: share('stars', placed.stars),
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
