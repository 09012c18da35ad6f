import { expect, test } from 'vitest'
import type { QuoteReply } from './api'
import { amountDue, billOf, couponLine, firstChoice, priced, rewardText } from './bill'

const bill = billOf({
  item: { orderNo: 'A1' }, orderNos: [], goodsDesc: '水蜜桃', orderCount: 1, goodsPieces: 2, deduction: true, crossBorderGoodsFlag: '0',
  orderAmount: 116, discount: 1.74, starsToUse: 4.5, paymentAmount: 95.5,
})
const reply: QuoteReply = {
  orderAmount: 116, discount: 1.74, starsToUse: 0.2, paymentAmount: 0.1,
  couponDiscount: 0, userCouponId: '', haveAvailableCoupon: undefined, couponErrorMsg: '',
}

test('who keeps the Velstar pays them in yuan, to the fen', () => {
  expect([amountDue(bill, true), amountDue(bill, false)]).toEqual([95.5, 100])
  expect(amountDue(priced(bill, firstChoice, reply), false)).toBe(0.3)
})

test.each<[string, Partial<QuoteReply>, ReturnType<typeof couponLine>]>([
  ['one applied', { haveAvailableCoupon: true, userCouponId: 7, couponDiscount: 10 }, { text: '￥-10', applied: true, opens: true }],
  ['none chosen', { haveAvailableCoupon: true, userCouponId: '' }, { text: '未选择任何优惠券', opens: true }],
  ['none there', { haveAvailableCoupon: false }, { text: '无可用优惠券' }],
  ['nothing said about them', {}, { text: '无可用优惠券' }],
  ['none that fits', { haveAvailableCoupon: true, couponErrorMsg: '未达到使用门槛' }, { text: '无可用优惠券' }],
])('coupons: %s', (_name, more, line) => {
  expect(couponLine(priced(bill, firstChoice, { ...reply, ...more }))).toEqual(line)
})

test('a reply without what an earlier one told about coupons changes nothing about that; before the first one nothing is known', () => {
  expect(couponLine(bill).text).toBe('')
  const known = priced(bill, firstChoice, { ...reply, haveAvailableCoupon: true })
  expect(couponLine(priced(known, firstChoice, reply)).opens).toBe(true)
})

test.each([[36.2, '￥-36.2'], [0, '￥-0'], [-3, '￥-3']])('a reward of %d is %s', (discount, text) => expect(rewardText(discount)).toBe(text))
