import { expect, test } from 'vitest'
import { createWorld } from '.'
import { daysUntil, monthsAfter } from './calendar'

test.each([
  ['2028-02-29 09:00:00', 12, '2029-02-28'],
  ['2025-11-30', 3, '2026-02-28'],
  ['2025-10-15', 3, '2026-01-15'],
])('%s and %i months are %s', (day, months, later) => {
  expect(monthsAfter(day, months)).toBe(later)
})

test('the last day is still one', () => {
  const world = createWorld()
  world.setNow('2025-09-18 09:41:00')
  expect(['2025-09-19', '2025-09-18', '2025-09-17'].map((day) => daysUntil(world, `${day} 23:59:59`))).toEqual([2, 1, 0])
})
