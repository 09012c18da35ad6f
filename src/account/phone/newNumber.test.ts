import { expect, test } from 'vitest'
import { numberProblem } from './newNumber'

test('a new number comes from a range in use and differs from the bound one', () => {
  const refused = Array.from({ length: 100 }, (_, i) => `1${String(i).padStart(2, '0')}`).filter((start) => numberProblem(`${start}00001234`, ''))
  expect(refused.filter((start) => start >= '130').join(' ')).toBe('140 141 142 143 144 154 164')
  expect(refused).toContain('129')
  expect(numberProblem('1380000123', '')).toBe('请输入正确手机号')
  expect(numberProblem('13800001234', '13800001234')).toBe('该手机号与当前绑定手机号相同')
})
