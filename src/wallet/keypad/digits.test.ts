import { expect, test } from 'vitest'
import { pressed, wrongPassword } from './digits'

test.each([
  ['', 'del', ''],
  ['12', 'del', '1'],
  ['12345', '0', '123450'],
  ['123456', '7', '123456'],
])('%j and %s: %j', (digits, key, after) => expect(pressed(digits, key)).toBe(after))

test.each([
  ['1', '支付密码不正确，您还可以输入4次'],
  ['2', '支付密码不正确，您还可以输入3次'],
  ['3', '支付密码不正确，您还可以输入2次，2次错误后您的密码今日将被锁定'],
  ['5', '支付密码输入错误次数太多，今日已被锁定'],
  ['6', '支付密码输入错误次数太多，今日已被锁定'],
  ['支付密码错误', ''],
])('%s wrong ones: %s', (count, words) => expect(wrongPassword(count)).toBe(words))
