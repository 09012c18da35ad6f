import { room, type World } from '..'
import { Refusal } from '../../server/answer'
import { goods } from '../goods'
import { draft } from '../orders/draft'
import type { Payment } from '../orders/order'
import { checkLimit, checkMember } from '../orders/save'
import { orders } from '../orders/store'
import { people } from '../people'
import { sum } from './amounts'
import { couponCarts, priceCart, type CartRequest } from './couponCart'
import { bookOrders, checkReductions } from './orderPayments'
import { place, type Placed } from './payments'

export interface CartOrder extends CartRequest {
  receiverName: string
  receiverPhone: string
  paymentAmount: number
  /** Velstar */
  startToUse: number
}

/** Where carts can be paid for in the app alone, the messenger's browser gets the app's fields, which it can't use. */
export const cartCashier = room(() => ({ onlyApp: false }))

/** Starts a payment for ticked rows. They become orders when it is paid, and stay in the cart until then. */
export function placeCart(world: World, peopleId: number, ask: CartOrder, way: Payment['way']): Placed {
  checkMember(people(world).get(peopleId))
  const { summary, bought, place: to, couponName } = priceCart(world, peopleId, { ...ask, useStars: ask.startToUse > 0 })
  const { receiverName, receiverPhone, address } = ask
  if (!bought.length) throw new Refusal('E001', '没有可购买的商品')
  const checkLimits = () => {
    for (const { line, one } of bought) checkLimit(world, one, peopleId, line.goodsPieces)
  }
  checkLimits()
  if (!receiverName || !/^1\d{10}$/.test(receiverPhone) || !to.city || !to.detail) throw new Refusal('E001', '收货信息不完整')
  if (Number(ask.paymentAmount) !== summary.paymentAmount) throw new Refusal('E004', '订单金额已变化，请重新支付')
  return place(world, {
    peopleId, way, amount: summary.paymentAmount, goodsDesc: summary.cartList[0]!.goodsName, things: bought.map(({ line }) => line),
    book(payment) {
      if (bought.some(({ line, one }) => one.stock !== null && one.stock < line.goodsPieces)) throw new Refusal('E003', '商品已售完，款项将原路退回')
      // another cart with the same goods may have been paid for meanwhile
      checkLimits()
      checkReductions(world, peopleId, { ...summary, stars: ask.startToUse })
      const made = bought.map(({ line, one }) => {
        goods(world).take([one], line.goodsPieces)
        const receiver = { address, receiverName, receiverPhone, goodsPieces: line.goodsPieces }
        return orders(world).add(draft(world, one, receiver, to, peopleId, world.now()))
      })
      couponCarts(world).remove(bought.map(({ line }) => line))
      bookOrders(world, {
        orders: made, costs: bought.map(({ cost, freight }) => sum(cost, freight)), amount: summary.paymentAmount, stars: ask.startToUse,
        discount: summary.totalDiscount, couponDiscount: summary.couponDiscount, couponName, userCouponId: summary.userCouponId,
      }, { ...payment, peopleId, way })
    },
  })
}
