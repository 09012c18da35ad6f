import { expect, test } from 'vitest'
import { identityProblem } from './identity'

test.each([
  ['王芳', '1', '11010119900307123X', ''],
  ['王 芳', '1', '110101 19900307 123x', ''],
  ['阿卜杜拉·买买提江尼亚孜', '1', '110101900307123', ''],
  ['', '1', '11010119900307123X', '请输入真实姓名'],
  ['王', '1', '11010119900307123X', '真实姓名不正确'],
  ['Wang', '1', '11010119900307123X', '真实姓名不正确'],
  ['王芳', '', '', '请选择证件类型'],
  ['王芳', '1', ' ', '请输入证件号码'],
  ['王芳', '1', '110101199013071234', '身份证号不正确'],
  ['王芳', '1', '110101170003071234', '身份证号不正确'],
  ['王芳', '1', '1101011990030712345', '身份证号不正确'],
  ['王芳', '2', 'H1234567', ''],
  ['王芳', '3', '123456789012345678901', '台湾居民来往大陆通行证号不正确'],
  ['王芳', '4', '123456789012345678901', '护照号不正确'],
])('%s, type %s, number %s: %s', (realName, idType, idNo, problem) =>
  expect(identityProblem({ realName, idType, idNo })).toBe(problem))

test('some forms take only short names', () => {
  const identity = { realName: '古丽仙·买买提', idType: '4', idNo: 'E1' }
  expect([identityProblem(identity), identityProblem(identity, 6)]).toEqual(['', '真实姓名不正确'])
})
