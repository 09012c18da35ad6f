import { expect, test } from 'vitest'
import { attemptsUsed, courseLength, share } from './progress'

test.each([
  [50, 200, 25],
  [300, 200, 100],
  [0, 200, 0],
  [0, 0, 100],
  [5, undefined, 100],
])('%s of %s fills %s per cent of the bar', (value, target, filled) => {
  expect(share(value, target)).toBe(filled)
})

test.each([
  [{ courseType: 1, videoSeconds: 3725, textSeconds: 9 }, '01:02:05'],
  [{ courseType: 2, videoSeconds: 3725, textSeconds: 9 }, '00:00:09'],
  [{ courseType: 1, videoSeconds: 360_000, textSeconds: 0 }, '100:00:00'],
  [{ courseType: 1, videoSeconds: -5, textSeconds: 0 }, '00:00:00'],
])('the length of a course: %j', (course, length) => {
  expect(courseLength(course)).toBe(length)
})

test.each([[3, 0], [1, 2], [0, 3], [undefined, 0], [5, 0]])('with %s attempts left today, %s were used', (remainExamCount, used) => {
  expect(attemptsUsed({ remainExamCount })).toBe(used)
})
