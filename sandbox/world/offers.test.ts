import { expect, test } from 'vitest'
import { createWorld, passTo } from '.'
import { coupons } from './money/coupons'

const days = Array.from({ length: 52 }, (_, week) => new Date(Date.UTC(2025, 5, 18 + 7 * week)).toISOString().slice(0, 10))

test('all year there are coupons to take; none is named for days that aren’t its own, or sold out of its season', () => {
  const world = createWorld()
  const months: Record<string, RegExp> = { 春日: /-0[345]-/, 夏日: /-0[678]-/, 秋日: /-(09|10|11)-/, 冬日: /-(12|01|02)-/, 月底: /-(2[4-9]|3\d)$/, 端午: /-0[56]-/, 中秋: /-(09|10)-/ }
  for (const day of days) {
    passTo(world, `${day} 09:41:00`)
    expect(coupons(world).offered(10000003), day).not.toEqual([])
    for (const { couponName, validStart, validEnd } of coupons(world).all(10000003))
      for (const [word, own] of Object.entries(months)) if (couponName.includes(word)) expect([validStart, validEnd], couponName).toEqual([expect.stringMatching(own), expect.stringMatching(own)])
  }
})
