import type { World } from '..'
import { Refusal } from '../../server/answer'
import { goods } from '../goods'
import { flagsOf, together } from '../orders/actions'
import { piecesOf } from '../orders/groups'
import { priceAt, type Order } from '../orders/order'
import { orders } from '../orders/store'
import { people } from '../people'
import { sum, yuan } from './amounts'
import { couponsFor, reduce, type Wanted } from './reductions'

/** Which orders, and what the member wants to use for them. */
export interface PayRequest extends Wanted {
  /** one, or several joined by "," */
  orderNo?: string
  orderNos?: string[]
  /** false, or 0 points: Velstar stays where it is */
  deduction?: boolean
  starsToUse?: number
  cheerfulConfirm?: boolean
  cycleConfirm?: boolean
  combinationConfirm?: boolean
}

/** the member has agreed to all that goes with the chosen orders */
export const agreed = { cheerfulConfirm: true, cycleConfirm: true, combinationConfirm: true } as const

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

/** Orders as the goods in them, at the price of whoever pays. */
function boughtIn(world: World, peopleId: number, chosen: Order[]) {
  const { level } = people(world).get(peopleId)
  return chosen.map((one) => ({ goodsId: one.goodsId, cost: yuan(priceAt(one, level) * one.goodsPieces) }))
}

/** The member's coupons that these orders allow, with all that are paid along, the best first. */
export const couponsForOrders = (world: World, peopleId: number, orderNos: string[]) =>
  couponsFor(world, peopleId, boughtIn(world, peopleId, chosenOrders(world, peopleId, { orderNos, ...agreed })))

/** What ticked orders come to, and their best coupon: others go with them only once the member was asked. */
export function priceTicked(world: World, peopleId: number, orderNos: string[]) {
  const chosen = orderNos.map((orderNo) => orders(world).get(peopleId, orderNo))
  return priceOrders(world, peopleId, { useCoupon: true }, chosen)
}

/** What the orders cost this member, with coupon and points as far as they are wanted. */
export const quote = (world: World, peopleId: number, ask: PayRequest) => priceOrders(world, peopleId, ask).quote

export function priceOrders(world: World, peopleId: number, ask: PayRequest, chosen = chosenOrders(world, peopleId, ask)) {
  const { identity } = people(world).get(peopleId)
  const bought = boughtIn(world, peopleId, chosen)
  const costs = bought.map(({ cost }, i) => sum(cost, chosen[i]!.freight))
  const orderAmount = sum(...costs)
  const { discount, usable, coupon, couponDiscount, due, starsToUse } = reduce(world, peopleId, bought, sum(...chosen.map(({ freight }) => freight)), ask)
  const crossBorder = chosen.some((one) => goods(world).find(one.goodsId)?.vmInternationalGoodsFlag)
  const quote = {
    goodsDesc: chosen[0]!.goodsName + (chosen.length > 1 ? '等' : ''),
    orderAmount,
    orderCount: chosen.length,
    goodsPieces: piecesOf(chosen),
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
  return { orders: chosen, costs, coupon, quote }
}
