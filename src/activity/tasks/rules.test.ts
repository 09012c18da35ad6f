import { expect, test } from 'vitest'
import type { MonthGears, Task } from './api'
import { dateText, firstGear, missingGrowth, monthsOn, paidIn } from './rules'

test.each([
  ['2024-01-15', '2024-01', '2023-12', 17, '2023-11'],
  ['2024-04-30', '2024-04', '2024-03', 20, '2024-02'],
  ['2022-09-01', '2022-09', '2022-08', 1, '2022-07'],
  ['2022-08-15', '2022-08', '2022-07', 0, undefined],
])('months on %s', (day, current, last, count, newest) => {
  const [year = 0, month = 0, date] = day.split('-').map(Number)
  const months = monthsOn(new Date(year, month - 1, date))
  expect([months.current, months.last, months.history.length, months.history[0]]).toEqual([current, last, count, newest])
  if (count) expect(months.history.at(-1)).toBe('2022-07')
})

const gears = (level: number, growthValue: number): MonthGears => ({
  level, growthValue, cardNo: '', levelList: [100, 300, 600].map((levelBegin, i) => ({ id: 19 + i, level: i + 1, levelBonus: '50', levelBegin })),
})
test('the next gear is the one above the reached one; who has reached none begins with the first', () => {
  expect([firstGear(gears(0, 40)), missingGrowth(gears(0, 40))]).toEqual([1, 60])
  expect([firstGear(gears(2, 350)), missingGrowth(gears(2, 350))]).toEqual([2, 250])
  expect(missingGrowth(gears(3, 900))).toBeUndefined()
})

test.each([[0, '2024-08-01 开始', false], [3, '2024-08-31 截止上传', false], [5, '2024-08-31 结束', true], [7, '2024-08-31 完成', true], [2, '2024-08-31 结束', false]])(
  'date of a task in state %i', (taskStatus, words, isPast) => expect(dateText({ taskStatus, beginDate: '2024-08-01', endDate: '2024-08-31' } as Task, isPast)).toBe(words))

test('rewards are paid in the month after', () => expect(['2024-12', '2024-07'].map(paidIn)).toEqual(['01', '8']))
