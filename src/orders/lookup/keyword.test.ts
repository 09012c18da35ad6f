import { expect, test } from 'vitest'
import { settings } from '@/core/servers/settings'
import { cleaned, problemWith } from './keyword'

const platform = settings.platformLookupId

test.each([
  ['10000002', '\u202d138 0000 0001\u202c', false, ''],
  ['10000002', '+86 138-0000-0001', false, ''],
  ['10000002', '1380000000', false, '请输入正确的手机号'],
  ['10000002', '1380000000', true, ''],
  ['10000002', ' ', false, '请输入手机号'],
  [platform, '73010016211250', false, ''],
  [platform, '', false, '请输入手机号/运单号'],
  ['5x', '13800000001', true, '参数异常'],
  [undefined, '13800000001', true, '参数异常'],
])('on the page of %s, "%s" is looked up (any number: %s) or refused: "%s"', (peopleId, typed, anyNumber, problem) => {
  expect(problemWith(cleaned(typed), peopleId, anyNumber)).toBe(problem)
})
