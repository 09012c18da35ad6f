/** Money, points and coupons: one ledger, and payments that move it together with the orders. */
export * from './amounts'
export type { Account, Entry } from './bookings'
export * from './coupons'
export * from './ledger'
export * from './payments'
export { couponsForOrders, quote, type PayRequest } from './pricing'
export * from './profit'
