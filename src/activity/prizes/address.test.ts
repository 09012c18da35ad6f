import { expect, test } from 'vitest'
import { goesTo, prizeOrder } from './address'

test.each([
  [' \n', '请填写收货地址！', false],
  ['甲路1号，甲，13800001234，1\n乙路2号，乙，13900005678，1', '只允许1个收货地址！', false],
  ['甲路1号，甲', '请补全收货地址！', true],
  ['甲路1号，甲，13800001234', undefined, false],
  ['，甲，13800001234，1', '第1条,收货地址不正确!', true],
  ['甲路1号，甲，1380000123，1', '第1条,手机号不正确!', true],
  ['甲路1号，甲，13800001234，一', '第1条,数量不正确!', true],
  ['甲路1号，甲，13800001234，2', '数量不正确!', false],
])('%j: %s', (text, problem, isSetAside) => {
  const judged = prizeOrder(text)
  expect(judged.problem).toBe(problem)
  expect(Boolean('line' in judged && judged.line)).toBe(isSetAside)
})

test('a phone is sent as its digits, however it was typed', () =>
  expect(prizeOrder('甲路1号,甲,138 0000 1234,1\n\n').order).toEqual({ address: '甲路1号', receiverName: '甲', receiverPhone: '13800001234', goodsPieces: 1 }))

const known = { province: '浙江省', city: '杭州市', area: '西湖区', address: '文三路1号', receiver: '甲', phone: '13800001234', realName: '' }
test.each([
  ['浙江杭州西湖区 文三路1号', known, true],
  ['浙江省杭州市余杭区文三路1号', known, false],
  ['浙江省杭州市西湖区文三路2号', known, false],
  ['上海市徐汇区文三路1号', { ...known, province: '上海市', city: '市辖区', area: '徐汇区' }, true],
])('%s against what the server keeps', (address, kept, same) =>
  expect(goesTo(kept, { address, receiverName: '甲', receiverPhone: '13800001234', goodsPieces: 1 })).toBe(same))
