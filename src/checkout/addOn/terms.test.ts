import { expect, test } from 'vitest'
import { isEnough, tipOf } from './terms'

const off10 = { couponType: 1, minPurchase: '100', discountAmount: 10 }
const free10 = { couponType: '2', minPurchase: null, discountAmount: 10 }

test.each([
  [off10, 0, '', false],
  [off10, 45.5, '还差54.50元,可享满100减10优惠券', false],
  [off10, 99.99, '还差0.01元,可享满100减10优惠券', false],
  [off10, 100, '可享满100减10优惠券，优惠10元', true],
  [free10, 8, '', false],
  [free10, 10, '', true],
  [free10, 12, '可享无门槛优惠券，优惠10元', true],
])('%o with %d in the cart', (coupon, amount, tip, enough) => {
  expect([tipOf(coupon, amount), isEnough(coupon, amount)]).toEqual([tip, enough])
})
