import { expect, test } from 'vitest'
import { contentLines, daysIn, emptyBefore, openingMonth, stepMonth } from './month'

test('months go on over the year’s end, and weeks begin on Monday', () => {
  expect(stepMonth({ year: 2025, month: 1 }, -1)).toEqual({ year: 2024, month: 12 })
  expect(stepMonth({ year: 2025, month: 12 }, 1)).toEqual({ year: 2026, month: 1 })
  expect([{ year: 2025, month: 6 }, { year: 2025, month: 9 }, { year: 2024, month: 2 }].map((one) => [emptyBefore(one), daysIn(one)])).toEqual([[6, 30], [0, 30], [3, 29]])
})

test.each([
  [undefined, undefined, '2025-6'],
  ['6月3日', '2024-06-03', '2025-6-3'],
  ['12月24日', '2024-12-24', '2024-12-24'],
  ['7月1日', undefined, '2025-7-1'],
  ['明天', undefined, '2025-6'],
])('a link to %s (%s) opens %s', (selectDay, fullDay, opened) =>
  expect(Object.values(openingMonth(new Date(2025, 5, 18), selectDay, fullDay)).join('-')).toBe(opened))

test.each([[13, [13]], [14, [13, 1]], [39, [13, 13, 13]], [40, [13, 13, 15]]])('%i letters take lines of %j', (letters, lengths) => {
  const lines = contentLines(`${'桃'.repeat(5)} ${'桃'.repeat(letters - 5)}`)
  expect(lines.map((line) => line.length)).toEqual(lengths)
  expect(lines.at(-1)!.endsWith('...')).toBe(letters > 39)
})
