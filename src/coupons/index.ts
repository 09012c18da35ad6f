export { toCoupon, type CouponRecord } from './api'
export { couponFits, hasCoupons } from './fits'
export { useCouponsHandover } from './handover'
export { openCouponCart, useTaking } from './taking'
