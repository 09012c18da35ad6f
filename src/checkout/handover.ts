import type { Receiver, RegionNames } from '@/address'
import { handover } from '@/core/screens/handover'

/** Where the order for a coupon's cart goes. */
export type CouponOrderAddress = Receiver & RegionNames

export const useCheckoutHandover = handover(() => ({
  /** of the order being made from a coupon's cart; its form changes it for this order only */
  tempCouponAddress: null as CouponOrderAddress | null,
  /** whose order that address is for */
  couponOfAddress: '',
}))
