import { expect, test } from 'vitest'
import { shortName } from '@/core/values/text'
import { statusLabel } from '@/ui/filter/labels'
import { notePaidBelow } from './chain'
import { lastMonth } from './filter'
import { withStars } from './words'

test.each([
  ['2025-03-31', '2025-03-03'],
  ['2024-03-31', '2024-03-02'],
  ['2025-01-15', '2024-12-15'],
])('the month up to %s begins on %s', (to, from) => {
  const [year = 0, month = 0, day = 0] = to.split('-').map(Number)
  expect(lastMonth(new Date(year, month - 1, day))).toEqual({ dateFrom: from, dateTo: to })
})

test.each([
  ['上家未退款/下家未退款', '上家未退款/下家已退款'],
  ['上家已退款/下家未退款', '上家已退款/下家已退款'],
  ['下家未退款', '下家已退款'],
  ['退款申请中', '退款申请中'],
])('%s becomes %s once the one below is paid back', (refundStatus, after) => {
  const row = { refundStatus, refundLowerFlag: true, showUnpaid: false, refundSuccessTimeParent: '', refundSuccessTimeLower: '' }
  notePaidBelow(row, { refundSuccessTimeLower: '2025-06-18 09:41:00' })
  expect(row).toMatchObject({ refundStatus: after, refundLowerFlag: false, refundSuccessTimeLower: '2025-06-18 09:41:00' })
})

test('names and case types fit their chips', () => {
  expect([shortName('城南鲜果店老'), shortName('城南鲜果店老李')]).toEqual(['城南鲜果店老', '城南鲜果店...'])
  const label = (count: number, chosen: boolean, any: boolean) => statusLabel('问题件', count, { chosen, any, long: true })
  expect([label(100, false, false), label(99, true, true), label(100, true, true), label(0, false, true), label(0, true, true)])
    .toEqual(['问题件(100)', '问题件(99)', '问题件...(100)', '问题件', '问题件(0)'])
})

test('what comes back in Velstar is told apart from the money, without what a coupon has paid', () => {
  expect([withStars(12.3, 5), withStars(5, 5), withStars(50, 10, 5), withStars(50, 0), withStars(41.2, 0, 25)])
    .toEqual(['5Velstar + 7.30', '5Velstar + 0', '10Velstar + 35.00', '', ''])
})
