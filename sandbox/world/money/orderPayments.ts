import type { World } from '..'
import { Refusal } from '../../server/answer'
import type { Order, Payment } from '../orders/order'
import { orders } from '../orders/store'
import { root } from '../people'
import { cut, sum } from './amounts'
import { coupons } from './coupons'
import { ledger } from './ledger'
import { place, type Placed } from './payments'
import { priceOrders, type PayRequest } from './pricing'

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

/** Starts a payment of orders. Placing the same orders again replaces it. */
export function placePayment(world: World, peopleId: number, ask: PayRequest, way: Payment['way']): Placed {
  // the questions were asked when it was priced
  const priced = priceOrders(world, peopleId, { ...ask, cheerfulConfirm: true, cycleConfirm: true, combinationConfirm: true })
  const { paymentAmount, starsToUse, goodsDesc } = priced.quote
  const stars = ask.deduction === false || ask.starsToUse === 0 ? 0 : starsToUse
  const amount = sum(paymentAmount, starsToUse, -stars)
  return place(world, {
    peopleId, way, amount, goodsDesc, things: priced.orders,
    book(payment) {
      if (priced.orders.some((one) => one.stage !== 'open' || one.lapsed)) throw new Refusal('E004', '订单已失效，款项将原路退回')
      bookOrders(world, { ...priced.quote, ...priced, amount, stars }, { ...payment, peopleId, way })
    },
  })
}

/** Paid orders go to the platform, which reconciles them by the payment. Each bears its part; the last one what rounding leaves. */
export function bookOrders(world: World, all: Shares, payment: Pick<Payment, 'time' | 'outTradeNo' | 'peopleId' | 'way'>) {
  if (all.userCouponId) coupons(world).use(Number(all.userCouponId), payment.time)
  const left = { amount: all.amount, discount: all.discount, couponAmount: all.couponDiscount, stars: all.stars }
  const whole = { ...left }
  all.orders.forEach((order, i) => {
    const last = i === all.orders.length - 1
    const share = (key: keyof typeof left, part = cut((whole[key] * all.costs[i]!) / sum(...all.costs))) => {
      const borne = last ? left[key] : part
      left[key] = sum(left[key], -borne)
      return borne
    }
    const [discount, couponAmount, stars] = [share('discount'), share('couponAmount'), share('stars')]
    // its money is what the others leave of its cost: a refund counts it the same way
    const amount = share('amount', Math.min(left.amount, Math.max(0, sum(all.costs[i]!, -discount, -couponAmount, -stars))))
    order.payment = { ...payment, couponName: all.couponName, amount, discount, couponAmount, stars }
    order.chain.push(root)
    order.stage = 'paid'
    orders(world).note(order, '在线支付', payment.peopleId)
    ledger(world).book(order)
  })
}
