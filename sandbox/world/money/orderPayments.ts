import type { World } from '..'
import { Refusal } from '../../server/answer'
import { goods } from '../goods'
import type { Order, Payment } from '../orders/order'
import { orders } from '../orders/store'
import { root } from '../people'
import { cut, sum, yuan } from './amounts'
import { coupons } from './coupons'
import { ledger, starsOf } from './ledger'
import { place, type Placed } from './payments'
import { agreed, priceOrders, type PayRequest } from './pricing'

/** What a payment of orders is made of. `costs` are yuan, order by order. */
interface Shares {
  orders: Order[]
  costs: number[]
  amount: number
  discount: number
  couponDiscount: number
  couponName: string
  userCouponId: number | string
  stars: number
}

/** What was taken off when a payment was placed may be gone by the time it is paid: another one may have used it. */
export function checkReductions(world: World, peopleId: number, { userCouponId, stars }: Pick<Shares, 'userCouponId' | 'stars'>) {
  if (coupons(world).mine(peopleId).some((one) => one.id === Number(userCouponId) && one.usageStatus === 2)) throw new Refusal('E004', '优惠券已使用，款项将原路退回')
  if (stars > starsOf(world, peopleId)) throw new Refusal('E004', 'Velstar余额不足，款项将原路退回')
}

/** Starts a payment of orders. Placing the same orders again replaces it. */
export function placePayment(world: World, peopleId: number, ask: PayRequest, way: Payment['way']): Placed {
  // the questions were asked when it was priced
  const priced = priceOrders(world, peopleId, { ...ask, ...agreed })
  const { paymentAmount, starsToUse, goodsDesc } = priced.quote
  const stars = ask.deduction === false || ask.starsToUse === 0 ? 0 : starsToUse
  const amount = sum(paymentAmount, starsToUse, -stars)
  return place(world, {
    peopleId, way, amount, goodsDesc, things: priced.orders,
    book(payment) {
      if (priced.orders.some((one) => one.stage !== 'open' || one.lapsed)) throw new Refusal('E004', '订单已失效，款项将原路退回')
      checkReductions(world, peopleId, { ...priced.quote, stars })
      bookOrders(world, { ...priced.quote, ...priced, amount, stars }, { ...payment, peopleId, way })
    },
  })
}

/** Parts of a whole by their weights, which add up to it again. */
function split(whole: number, weights: number[], rounded: (part: number) => number): number[] {
  const [all, until] = [sum(...weights), weights.map((_one, i) => sum(...weights.slice(0, i + 1)))]
  const borne = until.map((weight) => (all ? rounded(yuan(10 * whole * weight / all) / 10) : 0))
  return borne.map((one, i) => sum(one, -(borne[i - 1] ?? 0)))
}

/** Paid orders go to the platform, which reconciles them by the payment. Each bears its part of what was taken off: of a coupon those that it is for, of Velstar as much as its goods accept. */
export function bookOrders(world: World, all: Shares, payment: Pick<Payment, 'time' | 'outTradeNo' | 'peopleId' | 'way'>) {
  const prices = all.orders.map((order, i) => sum(all.costs[i]!, -order.freight))
  const discounts = split(all.discount, prices, cut)
  const couponAmounts = split(all.couponDiscount, prices.map((price, i) => (coupons(world).allows(all.userCouponId, all.orders[i]!.goodsId) ? price : 0)), cut)
  const points = split(all.stars, prices.map((price, i) => Math.floor(yuan(price * (goods(world).find(all.orders[i]!.goodsId)?.deductionPercentage ?? 0)))), Math.floor)
  if (all.userCouponId) coupons(world).use(Number(all.userCouponId), payment.time)
  let left = all.amount
  all.orders.forEach((order, i) => {
    const [discount, couponAmount, stars] = [discounts[i]!, couponAmounts[i]!, points[i]!]
    // its money is what the others leave of its cost: a refund counts it the same way
    const amount = i === all.orders.length - 1 ? left : Math.min(left, Math.max(0, sum(all.costs[i]!, -discount, -couponAmount, -stars)))
    left = sum(left, -amount)
    order.payment = { ...payment, couponName: all.couponName, amount, discount, couponAmount, stars }
    order.chain.push(root)
    order.stage = 'paid'
    orders(world).note(order, '在线支付', payment.peopleId)
    ledger(world).book(order)
  })
}
