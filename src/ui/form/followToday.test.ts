import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import { lookAtClock } from '@/core/screens/day'
import { formatDate, noteServerTime, today } from '@/core/values/time'
import { followToday } from './followToday'

const day = (date: Date) => formatDate(date, 'yyyy-MM-dd')

// the phone's own clock is years behind
beforeEach(() => void vi.useFakeTimers({ now: new Date(2020, 0, 1, 12), toFake: ['Date'] }))
afterEach(() => void vi.useRealTimers())

test('after a night, dates that the app had set are those of the new day; picked ones stay', () => {
  noteServerTime(new Date(2025, 5, 18, 23, 50))
  lookAtClock()
  const [set, picked] = [0, 1].map(() => reactive({ from: '2025-06-18', to: '2025-06-18', goods: ['peach'] }))
  picked!.from = '2025-06-02'
  const moved = vi.fn()
  for (const dates of [set!, picked!]) followToday(dates, (today) => ({ from: day(today), to: day(today), goods: [] }), moved)

  vi.advanceTimersByTime(9 * 60_000)
  lookAtClock()
  expect(moved).not.toHaveBeenCalled()
  vi.advanceTimersByTime(60_000)
  lookAtClock()
  expect(day(today())).toBe('2025-06-19')
  expect(set).toEqual({ from: '2025-06-19', to: '2025-06-19', goods: ['peach'] })
  expect(picked).toMatchObject({ from: '2025-06-02', to: '2025-06-18' })
  expect(moved).toHaveBeenCalledOnce()
})
