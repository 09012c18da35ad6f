import { expect, test } from 'vitest'
import { decisionsOn, statusOf } from './rules'

test.each<[viewer: number, entryType: number, auditStatus: number, level: number, buttons: string]>([
  [2, 6, 0, 3, '驳回 拒绝 同意'],
  [1, 6, 0, 3, '拒绝 同意'],
  [3, 1, 0, 2, '拒绝 同意'],
  [2, 1, 0, 1, '驳回 拒绝'],
  [2, 7, 0, 3, '确认'],
  [2, 7, 0, 2, '同意'],
  [2, 6, 4, 3, ''],
  [2, 8, 0, 3, '审核'],
  [3, 8, 7, 3, '重新审核'],
  [2, 8, 1, 3, ''],
  [1, 8, 0, 3, ''],
])('level %i on entry %i in status %i for level %i: %s', (viewer, entryType, auditStatus, level, buttons) => {
  const one = { entryType, auditStatus, level, showButton: true }
  expect(decisionsOn(one, viewer).map(({ name }) => name).join(' ')).toBe(buttons)
  expect(decisionsOn({ ...one, showButton: false }, viewer)).toEqual([])
})

test.each([
  [7, 0, '待确认'], [7, 1, '已确认'], [7, 2, '已拒绝'], [8, 0, '待审核'], [8, 1, '已通过待开启'], [8, 6, '平台审核中'], [6, 1, '已通过'], [6, 9, ''],
])('entry %i in status %i is %s', (entryType, auditStatus, name) => expect(statusOf({ entryType, auditStatus }).name).toBe(name))
