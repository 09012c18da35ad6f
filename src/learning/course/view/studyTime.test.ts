import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { missingTime, studyTime } from './studyTime'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('time is reported about once a minute, and only while the course is studied', () => {
  const reports: number[] = []
  const time = studyTime(() => reports.push(Math.round(time.seconds())))
  time.start()
  vi.advanceTimersByTime(10 * 60_000)
  expect(reports).toEqual([60, 120, 180, 240, 300, 360, 420, 480, 540, 600])

  time.stop()
  vi.advanceTimersByTime(60_000)
  expect(time.seconds()).toBe(600.1)

  time.start()
  vi.setSystemTime(Date.now() + 3_600_000)
  vi.advanceTimersByTime(1000)
  expect(time.seconds(), 'an hour of sleep counts as nothing').toBeCloseTo(601.2, 0)
})

test.each([
  [30, 10, '0分20秒后可点击学习完成课程'],
  [30, 29.4, '0分1秒后可点击学习完成课程'],
  [30, 29.5, '0分1秒后可点击学习完成课程'],
  [30, 29.6, ''],
  [125, 0, '2分5秒后可点击学习完成课程'],
  [120, 121.3, ''],
])('of %s seconds %s are studied: "%s"', (target, studied, said) => expect(missingTime(target, studied)).toBe(said))
