import { $http } from '@/core/http'
import type { Coupon } from '@/ui/coupon/coupon'

/** A coupon as the server tells a member about it. */
export interface CouponRecord extends Coupon {
  /** the member's coupon, which other calls know as `userCouponId` */
  id: number | string
  couponId?: number | string
  /** what it is taken from, while it is on offer */
  distributionId?: number | string
}

/** The member's coupons that orders allow, or the goods in a coupon's cart on their way to an address. */
export async function fetchUsableCoupons(bought: { orderNos: string[] } | { couponCartIds: string[]; address: string }) {
  const path = 'orderNos' in bought ? '/api/coupon/orderCouponList' : '/api/coupon/goodsCouponList'
  return (await $http.post<CouponRecord[] | null>(path, { ...bought, app: 'APP' })).data
}
