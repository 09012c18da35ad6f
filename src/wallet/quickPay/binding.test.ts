import { expect, test } from 'vitest'
import { bindingProblem, codeProblem, numberProblem } from './binding'

test.each([
  ['', '请输入银行卡号'],
  [' ', '请输入银行卡号'],
  ['62284803200044', '请输入正确的银行卡号'],
  ['0228480320004417', '请输入正确的银行卡号'],
  ['6228 4803 2000 441', ''],
  ['6'.repeat(22), ''],
  ['6'.repeat(23), '请输入正确的银行卡号'],
])('card %j: %s', (number, problem) => expect(numberProblem(number)).toBe(problem))

const form = {
  number: '6228 4803 2000 4417 028', realName: '林建国', idNo: '330106198001011234', phone: '13810000002', code: '123456',
  agreed: true, codeSent: true,
}
test.each([
  [{}, ''],
  [{ realName: '' }, '请输入姓名'],
  [{ idNo: '' }, '请输入身份证号'],
  [{ phone: '' }, '请输入手机号'],
  [{ code: '' }, '请输入验证码'],
  [{ password: ['', ''] }, '请输入支付密码'],
  [{ password: ['12345', '123456'] }, '请输入6位数支付密码'],
  [{ password: ['12345a', '123456'] }, '支付密码必须为纯数字'],
  [{ password: ['123456', ''] }, '请输入确认密码'],
  [{ password: ['123456', '123457'], agreed: false }, '两次输入不一致，请重新设置'],
  [{ password: ['123456', '123456'], agreed: false, codeSent: false }, '请阅读并同意华夏银行“华夏付”用户支付服务协议'],
  [{ codeSent: false }, '验证码已失效，请重新获取验证码'],
] as [object, string][])('%j: %s', (change, problem) => expect(bindingProblem({ ...form, ...change })).toBe(problem))

test('the bank sends its code to a mobile phone only', () => {
  expect(codeProblem({ ...form, phone: '1381000000' })).toBe('请输入正确手机号')
  expect(codeProblem({ ...form, phone: '' })).toBe('请输入正确手机号')
  expect(codeProblem(form)).toBe('')
})
