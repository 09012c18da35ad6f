import { defineStore } from 'pinia'
import type { Receiver, RegionNames } from '@/address'

/** What the coupon chooser found for a payment. */
export interface CouponChoice {
  /** "" for none */
  userCouponId: number | string
  /** false: the member wants none; absent where a cart is paid */
  useCoupon?: boolean
}

/** Where the order for a coupon's cart goes. */
export type CouponOrderAddress = Receiver & RegionNames

export const useCheckoutHandover = defineStore('checkoutHandover', {
  state: () => ({
    /** the newest choice, until the screen that asked for it takes it over */
    tempCouponInfo: null as CouponChoice | null,
    /** of the order being made from a coupon's cart; its form changes it for this order only */
    tempCouponAddress: null as CouponOrderAddress | null,
  }),
})
