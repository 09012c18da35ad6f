import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import CouponCard from './CouponCard.vue'

test.each([
  ['valid now', 1, '去使用', true],
  ['valid from a later day on', -1, '未生效', false],
])('a taken coupon among the offers, %s', async (_, usageStatus, text, opens) => {
  const card = mount(CouponCard, { props: { usedId: 7, couponType: 1, minPurchase: 300, discountAmount: 40, collectStatus: 2, usageStatus, showInfo: true } })
  const button = card.get('button')
  expect(button.text()).toBe(text)
  await button.trigger('click')
  expect(card.emitted('onCouponTap')).toEqual(opens ? [[7]] : undefined)
})
