import { expect, test } from 'vitest'
import { ratioProblem, toRatioRows } from './ratios'
import { recoveredProblem, releaseRecovered } from './recovered'

const rows = (...typed: string[]) => toRatioRows(typed.map((row) => ({ subName: row.split(' ')[0]!, ratio: row.split(' ')[1] ?? '' })))

test.each([
  [['苹果 50', '香梨 50'], ''],
  [['苹果 60', '香梨 50'], '所有子商品价值占比未达到或已超过100%'],
  [['苹果 100'], '子商品2名称不能为空'],
  [['苹果 95', '香梨 05'], '子商品2价值占比应为正整数'],
  [['苹果 50', '香梨 50', '蜜桃'], '子商品3价值占比不能为空'],
])('shares %j: %s', (typed, says) => {
  expect(ratioProblem(rows(...typed))).toBe(says)
})

test('pieces of returned orders are set free, into the stock or not', () => {
  const goods = { stock: '0', recoverStock: 12 }
  expect(['12', '13', '1.5'].map((pieces) => recoveredProblem(goods, pieces))).toEqual(['', '释放件数不能大于回收件数', '释放件数必须为大于0的正整数'])
  expect(releaseRecovered(goods, '12', true)).toEqual({ stock: '12', recoverStock: 0, recoverNum: '12', isRecover: '1' })
  expect(releaseRecovered(goods, '5', false)).toMatchObject({ stock: '0', recoverStock: 7, isRecover: '0' })
  expect(releaseRecovered({ ...goods, stock: '' }, '5', true).stock).toBe('') // without limit, and so it stays
})
