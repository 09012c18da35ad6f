import { expect, test } from 'vitest'
import { cardProblem, certificationProblem, type Certification } from './certification'

const whole: Certification = {
  realName: '林晓', phone: '138 0000 0002', idNo: '33010619900101002X', bank: '0', accountNo: '6222 0200 0000 0001', foundBank: '中国工商银行', accountBankNo: '文一路支行',
  front: { url: 'a', id: '1', name: '林晓', idNumber: '33010619900101002X' }, reverse: { url: 'b', id: '2' }, agreed: true,
}
test.each<[Partial<Certification>, string]>([
  [{}, ''],
  [{ realName: '', phone: '' }, '请输入姓名'],
  [{ phone: '1380000000' }, '请输入正确手机号'],
  [{ foundBank: '' }, '请输入正确的银行卡号'],
  [{ front: undefined, reverse: undefined }, '请上传身份证反面照'],
  [{ realName: '林小' }, '请保证身份证照片和填写信息一致'],
  [{ idNo: '33010619900101002x' }, '请保证身份证照片和填写信息一致'],
  [{ agreed: false }, '请勾选我已阅读并同意协议'],
])('%j', (other, problem) => expect(certificationProblem({ ...whole, ...other })).toBe(problem))

test.each([['12345678901234', false], ['123 456 789 012 345', true], ['0'.repeat(16), false], ['1'.repeat(22), true], ['1'.repeat(23), false]])(
  'card %s', (number, fits) => expect(!cardProblem(number)).toBe(fits))
