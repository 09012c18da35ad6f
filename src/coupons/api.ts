import { $http, tryAgain } from '@/core/servers/http'
import { id, list, number, record, text, type Id } from '@/core/values/record'
import type { Coupon } from '@/ui/coupon/coupon'

/** A coupon as the server tells a member about it. */
export interface CouponRecord extends Required<Coupon> {
  /** the member's coupon, which other calls know as `userCouponId` */
  id: Id
  userCouponId: Id
  couponId: Id
  /** what it is taken from, while it is on offer */
  distributionId: Id
}

const code = (value: unknown) => number(value, null)

export const toCoupon = record<CouponRecord>({
  id, userCouponId: id, couponId: id, distributionId: id, couponName: text, couponType: code, discountAmount: text, minPurchase: text,
  useScope: code, usedPlatform: code, usageStatus: code, invalidReason: code, collectStatus: code,
  validStart: text, validEnd: text, collectStartTime: text, collectEndTime: text, usageTime: text,
})

const app = 'APP'

/** The member's coupons that orders allow, or the goods in a coupon's cart on their way to an address. */
export async function fetchUsableCoupons(bought: { orderNos: string[] } | { couponCartIds: string[]; address: string }) {
  const path = 'orderNos' in bought ? '/api/coupon/orderCouponList' : '/api/coupon/goodsCouponList'
  return list((await $http.post<CouponRecord[] | null>(path, { ...bought, app }, { unanswered: tryAgain })).data, toCoupon)
}

/** What the member may take, now or soon. */
export const fetchOffers = async () =>
  list((await $http.get<CouponRecord[] | null>('/api/coupon/canCollect', { params: { showAll: true, app } })).data, toCoupon)

/** How far the member is with one coupon. */
export const fetchOffer = async (couponId: Id) =>
  list((await $http.get<CouponRecord[] | null>('/api/coupon/collectStatus', { params: { couponId, app } })).data, toCoupon)

/** Resolves to the id of the coupon that the member now has. */
export const collectCoupon = async ({ id: userCouponId, distributionId }: CouponRecord) =>
  id((await $http.post<Id | null>('/api/coupon/collect', { userCouponId, distributionId, app }, { unanswered: '网络不稳定，还不知道有没有领到，请看您的优惠券' })).data)

/** The member's own coupons: 1 not used, 2 used, 3 no longer valid. */
export const fetchOwnCoupons = async (page: { number: number; size: number }, { status }: { status: number }) =>
  list((await $http.get<CouponRecord[] | null>('/api/coupon/list', { params: { status, pageNum: page.number, pageSize: page.size } })).data, toCoupon)
