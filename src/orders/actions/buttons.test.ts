import { expect, test } from 'vitest'
import type { FullOrder } from '../api'
import type { Level, Tab } from '../list/filter'
import { buttonsFor, canChooseCourier, couriersOf } from './buttons'

const order = { orderStatus: '已对账', operationFlag: '', invalidStatus: '', preSale: false } as FullOrder
const arrived = { orderStatus: '已发货', afterSaleFlag: '1' }

test.each<[Level, Tab | undefined, Partial<FullOrder>, words: string]>([
  [3, 'pending', { payFlag: '1' }, '取消订单 在线支付'],
  [1, 'pending', { payFlag: '1', checkFlag: '1', commitFlag: '1' }, '对账'],
  [2, 'pending', { orderStatus: '未对账', checkFlag: '1' }, '取消订单 对账'],
  [3, 'pending', { orderStatus: '', preSale: true, payFlag: '1' }, '取消订单'],
  [3, 'pending', { orderStatus: '已失效', delFlag: '1' }, '删除'],
  [3, 'submitted', { orderStatus: '上家未对账', refundApplyFlag: '1' }, '再来一件 申请退款'],
  [null, 'shipped', arrived, '申请售后'],
  [2, 'shipped', { ...arrived, visitFlag: '1' }, '再来一件 申请售后 回访'],
  [2, 'exported', { ...arrived, visitFlag: '1' }, '再来一件'],
  [3, 'shipped', { ...arrived, operationFlag: '1' }, '申请售后 完善生产日期'],
  [3, 'all', { ...arrived, operationFlag: '2' }, '申请售后 更新生产日期'],
  // on its own page
  [2, undefined, { orderStatus: '待处理', payFlag: '1', backFlag: '1', checkFlag: '1' }, '取消订单 退回 在线支付'],
  [2, undefined, { orderStatus: '待处理', invalidStatus: '1', delFlag: '1' }, '删除'],
  [3, undefined, { ...arrived, visitFlag: '1', refundLowerFlag: '1' }, '再来一件 申请售后 回访 退款下家'],
])('level %s on %s: %o', (level, tab, fields, words) => {
  expect(buttonsFor({ ...order, ...fields }, level, tab).map((one) => one.word).join(' ')).toBe(words)
})

test('couriers stand without their notes, and are offered where there is a choice', () => {
  expect(couriersOf('中通快递(江浙沪)，顺丰速运（加急，贵）')).toEqual(['中通快递', '顺丰速运'])
  const can = (fields: Partial<FullOrder>) => canChooseCourier({ ...order, payFlag: '1', supportExpress: '中通快递，顺丰速运', ...fields }, 3)
  expect([can({}), can({ supportExpress: '中通快递(可送，村)' }), can({ remarks: '发物流' }), can({ payFlag: '' })]).toEqual([true, false, false, false])
})
