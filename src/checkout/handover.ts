import { defineStore } from 'pinia'
import type { Receiver, RegionNames } from '@/address'

/** Where the order for a coupon's cart goes. */
export type CouponOrderAddress = Receiver & RegionNames

export const useCheckoutHandover = defineStore('checkoutHandover', {
  state: () => ({
    /** of the order being made from a coupon's cart; its form changes it for this order only */
    tempCouponAddress: null as CouponOrderAddress | null,
  }),
})
