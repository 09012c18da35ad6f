import { expect, test } from 'vitest'
import { sentenceOf } from './sentence'

const plain = {
  nickName: '小林', level: undefined, transferImageUrl: '', entryType: undefined, tryStatus: '', lastDate: '2025-06-20', auditStatus: 0,
}

test.each<[Partial<Parameters<typeof sentenceOf>[0]>, string]>([
  [{ level: 2, entryType: 7 }, '小林向您申请【经销商】的权限，请及时处理'],
  [{ entryType: 7 }, '小林向您提交了rozi入驻申请，请及时处理'],
  [{ entryType: 6, tryStatus: '0' }, '小林向您提交了推广入驻申请，请在2025-06-20前完成审核'],
  [{ entryType: 6, transferImageUrl: 'x' }, '小林向您申请【客户】的权限，请及时处理'],
  [{ entryType: 8 }, '小林向您提交了掌柜入驻申请，请在2025-06-20前完成审核'],
  [{ entryType: 8, lastDate: '' }, '小林向您提交了掌柜入驻申请'],
  [{ entryType: 6, auditStatus: 1 }, '小林向您提交了推广入驻申请'],
  [{ entryType: 8, auditStatus: 7, lastDate: '' }, '小林向您提交了掌柜入驻申请'],
])('%o reads %s', (fields, sentence) => {
  expect(sentenceOf({ ...plain, ...fields })).toBe(sentence)
})
