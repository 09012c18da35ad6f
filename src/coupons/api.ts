import { $http, tryAgain } from '@/core/http'
import type { Coupon } from '@/ui/coupon/coupon'

type Id = number | string

/** A coupon as the server tells a member about it. */
export interface CouponRecord extends Coupon {
  /** the member's coupon, which other calls know as `userCouponId` */
  id: Id
  userCouponId?: Id
  couponId?: Id
  /** what it is taken from, while it is on offer */
  distributionId?: Id
}

const app = 'APP'

/** The member's coupons that orders allow, or the goods in a coupon's cart on their way to an address. */
export async function fetchUsableCoupons(bought: { orderNos: string[] } | { couponCartIds: string[]; address: string }) {
  const path = 'orderNos' in bought ? '/api/coupon/orderCouponList' : '/api/coupon/goodsCouponList'
  return (await $http.post<CouponRecord[] | null>(path, { ...bought, app }, { unanswered: tryAgain })).data
}

/** What the member may take, now or soon. */
export const fetchOffers = async () =>
  (await $http.get<CouponRecord[] | null>('/api/coupon/canCollect', { params: { showAll: true, app } })).data ?? []

/** How far the member is with one coupon. */
export const fetchOffer = async (couponId: Id) =>
  (await $http.get<CouponRecord[] | null>('/api/coupon/collectStatus', { params: { couponId, app } })).data ?? []

/** Resolves to the id of the coupon that the member now has. */
export const collectCoupon = async ({ id, distributionId }: CouponRecord) =>
  (await $http.post<Id>('/api/coupon/collect', { userCouponId: id, distributionId, app })).data

/** The member's own coupons: 1 not used, 2 used, 3 no longer valid. */
export const fetchOwnCoupons = async (page: { number: number; size: number }, { status }: { status: number }) =>
  (await $http.get<CouponRecord[] | null>('/api/coupon/list', { params: { status, pageNum: page.number, pageSize: page.size } })).data
