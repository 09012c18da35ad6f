import type { World } from '..'
import { Refusal } from '../../server/answer'
import { goods } from '../goods'
import { flagsOf, together } from '../orders/actions'
import { piecesOf } from '../orders/groups'
import { priceAt, type Order } from '../orders/order'
import { orders } from '../orders/store'
import { people, type Level } from '../people'
import { cut, sum } from './amounts'
import { coupons } from './coupons'
import { ledger } from './ledger'

/** Which orders, and what the member wants to use for them. */
export interface PayRequest {
  /** one, or several joined by "," */
  orderNo?: string
  orderNos?: string[]
  /** without it no coupon is used; with it the one named, or else the best */
  useCoupon?: boolean
  userCouponId?: string | number
  /** false, or 0 points: Velstar stays where it is */
  deduction?: boolean
  starsToUse?: number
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

const costsOf = (chosen: Order[], level: Level | null) =>
  chosen.map((one) => sum(priceAt(one, level) * one.goodsPieces, one.freight))

/** The member's coupons that these orders allow, the best first. */
export function couponsForOrders(world: World, peopleId: number, orderNos: string[]) {
  const chosen = orderNos.map((orderNo) => orders(world).get(peopleId, orderNo))
  return coupons(world).usable(peopleId, chosen, costsOf(chosen, people(world).get(peopleId).level))
}

/** What the orders cost this member, with coupon and points as far as they are wanted. */
export const quote = (world: World, peopleId: number, ask: PayRequest) => priceOrders(world, peopleId, ask).quote

export function priceOrders(world: World, peopleId: number, ask: PayRequest) {
  const chosen = chosenOrders(world, peopleId, ask)
  const { level, identity } = people(world).get(peopleId)
  const costs = costsOf(chosen, level)
  const orderAmount = sum(...costs)
  const discount = level === 2 ? cut(orderAmount * 0.015) : 0

  const usable = coupons(world).usable(peopleId, chosen, costs)
  const coupon = !ask.useCoupon ? undefined
    : ask.userCouponId ? usable.find((one) => one.id === Number(ask.userCouponId)) : usable[0]
  const couponDiscount = coupon?.discountAmount ?? 0

  // for the goods, not the freight, and in whole points an order: as the list of orders offers them
  const acceptsStars = chosen.map((one) => Math.floor(sum(priceAt(one, level) * one.goodsPieces) * (goods(world).find(one.goodsId)?.deductionPercentage ?? 0)))
  const due = Math.max(0, sum(orderAmount, -discount, -couponDiscount))
  const starsToUse = Math.max(0, Math.floor(Math.min(ledger(world).balance(peopleId, 'stars'), sum(...acceptsStars), due)))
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
  return { orders: chosen, costs, quote }
}
