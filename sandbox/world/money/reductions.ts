import type { World } from '..'
import { goods } from '../goods'
import { people } from '../people'
import { rewardFor, sum } from './amounts'
import { coupons } from './coupons'
import { starsFor, starsOf } from './ledger'

/** Goods to be paid for, whether they are orders already or still lie in a coupon's cart. */
interface Bought {
  goodsId: number
  /** yuan for all pieces at the member's price, without the freight */
  cost: number
}

export interface Wanted {
  /** without it no coupon is used; with it the one named, or else the best */
  useCoupon?: boolean | undefined
  userCouponId?: string | number | undefined
}

/** The member's coupons that can be used for these goods, the best first. */
export const couponsFor = (world: World, peopleId: number, bought: Bought[]) => coupons(world).usable(peopleId, bought, bought.map(({ cost }) => cost))

/** What is taken off, wherever goods are paid for: the goods alone count towards a coupon, the reward and Velstar, the freight doesn't. */
export function reduce(world: World, peopleId: number, bought: Bought[], freight: number, { useCoupon, userCouponId }: Wanted) {
  const goodsAmount = sum(...bought.map(({ cost }) => cost))
  const discount = people(world).get(peopleId).level === 2 ? rewardFor(goodsAmount) : 0
  const usable = couponsFor(world, peopleId, bought)
  const withoutCoupon = sum(goodsAmount, freight, -discount)
  // nobody loses a part of a coupon without having chosen it
  const coupon = useCoupon ? usable.find((one) => (userCouponId ? one.id === Number(userCouponId) : one.discountAmount <= withoutCoupon)) : undefined
  // no coupon takes off more than there is to pay
  const couponDiscount = Math.min(coupon?.discountAmount ?? 0, withoutCoupon)
  const due = sum(withoutCoupon, -couponDiscount)
  const accepted = bought.map(({ goodsId, cost }) => starsFor(world, peopleId, goods(world).find(goodsId), cost))
  const starsToUse = Math.floor(Math.min(starsOf(world, peopleId), sum(...accepted), due))
  return { goodsAmount, discount, usable, coupon, couponDiscount, due, starsToUse }
}
