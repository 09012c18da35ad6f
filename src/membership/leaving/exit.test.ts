import { expect, test } from 'vitest'
import { exitProblem, reasonText } from './exit'

const form = { refundReason: '1', refundReasonDesc: '', telephone: '13800138000' }
const reasons = [{ value: '1', label: '没有时间经营' }, { value: '99', label: '其他' }]

test.each([
  [{ refundReason: '', telephone: '' }, true, '请选择退出原因'],
  [{ refundReason: '99', refundReasonDesc: ' ' }, true, '请填写退出原因'],
  [{ telephone: '1380013800' }, true, '请填写正确的联系手机号'],
  [{}, true, '请选择收款账户'],
  [{}, false, ''],
])('%o, account missing %s: %s', (given, lacksAccount, problem) => expect(exitProblem({ ...form, ...given }, lacksAccount)).toBe(problem))

test.each([
  [{}, '没有时间经营'],
  [{ refundReason: '99', refundReasonDesc: '搬家了' }, '搬家了'],
  // a draft of one's own words stays behind when a listed reason is picked
  [{ refundReasonDesc: '搬家了' }, '没有时间经营'],
  [{ refundReason: '5', refundReasonDesc: '转行' }, '转行'],
])('%o is said as %s', (given, words) => expect(reasonText({ ...form, ...given }, reasons)).toBe(words))
