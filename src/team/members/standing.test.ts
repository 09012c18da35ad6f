import { expect, test } from 'vitest'
import { lowerQuery, plainFilter, typedDays } from './lowerFilter'
import { depositProgress, internOrders } from './standing'

test.each([
  [100, 25.77, '288.00'],
  [400, 100, '0.00'],
  [-5, 0, '388'],
  [387.9, 99.97, '0.10'],
])('with %s yuan reached, the deposit stands at %s percent and lacks %s', (checkQualifyAmount, percent, missing) => {
  const progress = depositProgress({ entryType: 10, checkStatus: 0, checkQualifyAmount })!
  expect(progress.percent).toBeCloseTo(percent, 1)
  expect(progress.missing).toBe(missing)
})

test.each([
  ['2024-08-31 23:59:59', false, '7件/15件'],
  ['2024-08-31 23:59:59', true, '7件/10件'],
  ['2024-09-01 00:00:00', false, ''],
  ['', false, ''],
])('an intern who applied at "%s" (new rule: %s) is told "%s"', (applyTime, newRule, told) => {
  expect(internOrders({ applyTime, newRule, sales: 7 })).toBe(told)
})

test.each([
  ['abc', '', '最小活跃天数输入错误！'],
  ['', '1-2', '最大活跃天数输入错误！'],
  ['', ' 30 ', { activeDaysFrom: '', activeDaysTo: '30' }],
  ['30', '5', '最小活跃天数不能大于最大活跃天数'],
  ['0', '0', { activeDaysFrom: '0', activeDaysTo: '0' }],
])('days from "%s" to "%s"', (from, to, read) => {
  expect(typedDays(from, to)).toEqual(read)
})

test('the shortcut for sleeping members is sent only while it holds', () => {
  expect(lowerQuery(plainFilter(false), false)).not.toHaveProperty('filterActMin')
  expect(lowerQuery({ ...plainFilter(true), inactive: true }, true)).toMatchObject({ order: '', standardStatus: '', filterActMin: '0', filterActMax: '0' })
})
