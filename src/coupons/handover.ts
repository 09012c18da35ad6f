import { handover } from '@/core/screens/handover'

/** What the coupon chooser found for a payment. */
export interface CouponChoice {
  /** "" for none */
  userCouponId: number | string
  /** false: the member wants none; absent where a cart is paid */
  useCoupon?: boolean
}

export const useCouponsHandover = handover(() => ({
  /** the newest choice, until the screen that asked for it takes it over */
  tempCouponInfo: null as CouponChoice | null,
  /** where the goods of a coupon's cart go, since not every coupon holds everywhere */
  destination: '',
}))
