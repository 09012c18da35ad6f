import { expect, test } from 'vitest'
import { recipientProblem, type Recipient } from './recipient'

const good: Recipient = {
  newReceiverName: '陈桂芳', newReceiverPhone: '13800001234', newProvinces: '浙江省杭州市余杭区', newAddress: '玉鸟路8号', allArea: '330110', newOrderNum: '2',
}

test.each<[Partial<Recipient>, string]>([
  [{}, ''],
  [{ newOrderNum: '300' }, ''],
  [{ newReceiverName: '', newAddress: '' }, '请输入收件人'],
  [{ newReceiverPhone: '1380000123' }, '手机号不正确!'],
  [{ newProvinces: '' }, '请选择省市区'],
  [{ newOrderNum: '' }, '请输入订单件数'],
  [{ newOrderNum: '0' }, '订单件数应为正整数'],
  [{ newOrderNum: '+5' }, '订单件数不正确!'],
  [{ newOrderNum: '301' }, '订单件数必须在0 ～ 300件之间!'],
])('%j: %s', (given, problem) => expect(recipientProblem({ ...good, ...given })).toBe(problem))
