import { minus, moneyInFull, yuan } from '@/core/values/money'
import { codeOf, type Coupon } from '@/ui/coupon/coupon'

/** yuan still missing to what the coupon asks for; 0 or less when it is reached */
const missing = ({ couponType, minPurchase }: Coupon, amount: number) =>
  codeOf(couponType) === 1 && yuan(minPurchase) > 0 ? minus(minPurchase, amount) : 0

/** What the cart brings with this coupon, or what it takes to get there; "" where nothing is to be said. */
export function tipOf(coupon: Coupon, amount: number): string {
  const { discountAmount, minPurchase } = coupon
  const left = missing(coupon, amount)
  if (codeOf(coupon.couponType) === 2) return amount > yuan(discountAmount) ? `可享无门槛优惠券，优惠${discountAmount}元` : ''
  if (codeOf(coupon.couponType) !== 1) return ''
  if (left <= 0 && amount >= yuan(minPurchase)) return `可享满${minPurchase}减${discountAmount}优惠券，优惠${discountAmount}元`
  return amount > 0 ? `还差${moneyInFull(left)}元,可享满${minPurchase}减${discountAmount}优惠券` : ''
}

/** Whether the cart may be paid with this coupon. */
export const isEnough = (coupon: Coupon, amount: number) =>
  amount > 0 && missing(coupon, amount) <= 0 && amount >= yuan(coupon.discountAmount)
