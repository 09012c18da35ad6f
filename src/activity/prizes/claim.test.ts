import { expect, test } from 'vitest'
import { claimProblem } from './claim'

const claim = { realName: '阿依·古丽', idNo: '33019919860314002x', bankCardNo: '6228480402564890018', bankName: '农业银行', bankPhone: '13810000002' }

test.each([
  [{}, '123456', undefined],
  [{ realName: '林' }, '1', '真实姓名不正确'],
  [{ realName: 'Lin Xiao' }, '1', '真实姓名不正确'],
  [{ idNo: '3301991986031400' }, '1', '请输入正确的身份证号'],
  [{ idNo: '330199860314002' }, '1', undefined],
  [{ bankPhone: '1381000000' }, '1', '请输入正确手机号'],
  [{ bankCardNo: '', bankName: '' }, '', '请输入银行卡号'],
  [{}, '', '请输入验证码'],
])('%j with the code %j: %s', (given, code, problem) => expect(claimProblem({ ...claim, ...given }, code)).toBe(problem))
