import { expect, test } from 'vitest'
import type { VatQualification } from '../api'
import type { QualificationForm } from './api'
import { markOf, qualificationProblem } from './problem'

const form: QualificationForm = {
  companyName: '杭州西湖果业', companyTaxNo: '91330100MA27XW8L9', companyAddress: '良渚街道8号', companyMobile: '0571-8888',
  bankName: '农业银行', bankAccount: '6228A', businessLicense: 'http://image.test/a.jpg', taxpayerCertificate: 'http://image.test/b.jpg',
}
const name = '公司名称禁止含特殊字符或空格，请重新输入'
const taxNo = '公司税号禁止含特殊字符或空格，请重新输入'

test.each<[Partial<QualificationForm>, first: string, changed?: string]>([
  [{}, ''],
  [{ companyName: '', companyAddress: ' ' }, '注册地址禁止含特殊字符或空格，请重新输入'],
  [{ companyName: '西湖&果业' }, name],
  [{ companyTaxNo: '12345' }, '请填写正确的公司税号', ''],
  [{ companyTaxNo: '123—456' }, '', taxNo],
  [{ companyTaxNo: '123 456' }, taxNo],
  [{ companyMobile: '(0571)8888' }, '注册电话有误，请重填'],
  [{ bankAccount: '' }, '请填写开户账号'],
  [{ businessLicense: '', taxpayerCertificate: '' }, '请上传营业执照'],
  [{ taxpayerCertificate: '' }, '请上传一般纳税人证明'],
])('a qualification with %j', (changes, first, changed = first) => {
  expect(qualificationProblem({ ...form, ...changes }, true, false)).toBe(first)
  expect(qualificationProblem({ ...form, ...changes }, true, true)).toBe(changed)
})
test('nothing is filed unread', () => expect(qualificationProblem(form, false, true)).toBe('请阅读增票资质确认书'))

test('a filed change is known by its mark, which is the same as long as nothing has arrived', () => {
  const found = { ...form, id: 3, auditStatus: 1 } as VatQualification
  expect(markOf({ ...found })).toBe(markOf(found))
  expect(markOf({ ...found, bankAccount: '777' })).not.toBe(markOf(found))
  expect(markOf({ ...found, auditStatus: 3 })).not.toBe(markOf(found))
})
