import { expect, test } from 'vitest'
import { halfYearUntil, periodOf, rangeOf, withEnd } from './period'

test.each([
  ['1', '2024/05/10', '2024/05/10'],
  ['2', '2024/05', ''],
  ['3', '2023/05/11', '2024/05/10'],
] as const)('period %s starts with %s ~ %s', (dateType, dateFrom, dateTo) => {
  expect(periodOf(dateType, new Date(2024, 4, 10))).toEqual({ dateType, dateFrom, dateTo })
})

test.each([
  // too long, or in reverse: the other end goes along
  ['2023/05/11', '2024/05/10', 'from', '2023-01-01', '2023/01/01', '2024/01/01'],
  ['2023/05/11', '2024/05/10', 'from', '2024-06-01', '2024/06/01', '2025/06/01'],
  ['2023/05/11', '2024/05/10', 'to', '2022-12-31', '2021/12/31', '2022/12/31'],
  ['2023/03/02', '2024/03/01', 'from', '2023-03-01', '2023/03/01', '2024/02/29'],
  // a year to the day, or a single day, stays as picked
  ['2023/05/11', '2024/12/31', 'from', '2024-01-01', '2024/01/01', '2024/12/31'],
  ['2023/03/02', '2024/03/01', 'to', '2023-03-02', '2023/03/02', '2023/03/02'],
] as const)('%s ~ %s, then %s %s: %s ~ %s', (dateFrom, dateTo, end, picked, from, to) => {
  expect(withEnd({ dateFrom, dateTo }, end, picked)).toEqual({ dateFrom: from, dateTo: to })
})

test('a month has its own days, and half a year may begin in a month without that day', () => {
  expect(rangeOf({ dateType: '2', dateFrom: '2024/02', dateTo: '' })).toEqual({ dateFrom: '2024/02/01', dateTo: '2024/02/29' })
  expect(halfYearUntil(new Date(2023, 7, 31))).toEqual({ dateFrom: '2023/03/03', dateTo: '2023/08/31' })
})
