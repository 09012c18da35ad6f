import { expect, test } from 'vitest'
import { entryStep } from './audit'

test.each([
  [{ entryType: 8, applyStatus: 0 }, '待提交', undefined],
  [{ entryType: 8, applyStatus: 5, auditStatus: 0 }, '待审核', '去审核'],
  [{ entryType: 8, applyStatus: 0, auditStatus: 4 }, '平台审核拒绝', '重新审核'],
  [{ entryType: 8, applyStatus: 0, auditStatus: 3 }, undefined, undefined],
  [{ entryType: 8, applyStatus: 1 }, undefined, undefined],
  [{ entryType: 10, applyStatus: 0, commitStatus: 1 }, '申请中', undefined],
  [{ entryType: 1, applyStatus: 1 }, undefined, undefined],
])('%o stands at %s and offers %s', (row, label, action) => {
  const step = entryStep(row)
  expect([step?.label, step?.action]).toEqual([label, action])
})
