import { expect, test } from 'vitest'
import { backOf, datesOf, lookOf, noteOf, type Coupon } from './coupon'

const dates = {
  validStart: '2025-06-01', validEnd: '2025-06-30', collectStartTime: '2025-05-01', collectEndTime: '2025-05-31', usageTime: '2025-06-18',
}

test.each<[string, Coupon, ReturnType<typeof lookOf>, ReturnType<typeof backOf>, string[]]>([
  ['usable, codes as text', { usageStatus: '1', collectStatus: null }, 'live', 1, ['2025-06-30到期']],
  ['not valid yet', { usageStatus: -1 }, 'live', 1, ['2025-06-01至2025-06-30到期']],
  ['taken, not valid yet', { usageStatus: -1, collectStatus: 2 }, 'live', 1, ['2025-06-01至2025-06-30到期']],
  ['used, as it was taken before', { usageStatus: 2, collectStatus: 2 }, 'used', 2, ['2025-06-18使用']],
  ['expired', { usageStatus: 3, invalidReason: 1, collectStatus: '2' }, 'expired', 3, ['2025-06-30到期']],
  ['void', { usageStatus: 3, invalidReason: 4 }, 'expired', 3, ['2025-06-30失效']],
  ['on offer', { collectStatus: 1 }, 'live', 1, ['2025-05-01至2025-05-31领取']],
  ['offered later', { collectStatus: 0 }, 'live', 1, []],
  ['taken', { collectStatus: 2, usageTime: null }, 'live', 1, ['2025-06-30到期']],
  ['without any state', {}, 'expired', undefined, []],
])('a coupon %s', (_name, state, look, back, lines) => {
  const coupon = { ...dates, ...state }
  expect([lookOf(coupon), backOf(coupon), datesOf(coupon)]).toEqual([look, back, lines])
})

test.each<[Coupon, Parameters<typeof noteOf>[1], string]>([
  [{ usedPlatform: 4, usageStatus: 2 }, { showUse: true }, '活动说明：仅app可用'],
  [{ usedPlatform: 5, useScope: 2, usageStatus: 1 }, { showUse: true }, '活动说明：仅小程序、app可用'],
  [{ usedPlatform: 5, useScope: 2 }, { showActivity: true }, '活动说明：仅小程序、app可用'],
  [{ usedPlatform: 1, useScope: 1 }, {}, '活动说明：仅小程序可用；Velmo国际、公益图书类目不支持'],
  [{ usedPlatform: 7, useScope: 1 }, { showUse: true }, '活动说明：Velmo国际、公益图书类目不支持'],
  [{ useScope: 1 }, {}, 'Velmo国际、公益图书类目不支持'],
  [{ usedPlatform: 7, useScope: 2, usageStatus: 1 }, { showUse: true }, ''],
  [{ usedPlatform: 3, useScope: 3 }, {}, ''],
])('%o has the note %3$s', (coupon, mode, note) => expect(noteOf(coupon, mode)).toBe(note))
