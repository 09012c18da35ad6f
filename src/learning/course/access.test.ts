import { expect, test } from 'vitest'
import { notForThem } from './access'

test.each([
  // scope, level, on trial, whom it is for instead
  ['2,3', 2, false, '试用客户/客户'],
  ['2', 2, false, '客户'],
  ['1', 3, false, '经销商'],
  ['1,3', 3, false, '经销商/试用客户'],
  ['1,2', 3, true, '经销商/客户'],
  ['2', 3, true, '客户'],
  ['1,2,3', 3, true, ''],
  [' 1, 2', 3, false, ''],
  ['1', 1, false, ''],
  ['', 3, false, ''],
])('a course for "%s": level %s, on trial %s', (courseScope, level, isOnTrial, whom) => {
  expect(notForThem({ courseScope }, level, isOnTrial)).toBe(whom && `该课程仅${whom}可学习`)
})
