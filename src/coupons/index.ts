export { toCoupon, type CouponRecord } from './api'
export { couponFits, saysYes } from './fits'
export { useCouponsHandover } from './handover'
export { openCouponCart, useTaking } from './taking'
