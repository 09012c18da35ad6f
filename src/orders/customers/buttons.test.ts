import { expect, test } from 'vitest'
import type { FullCustomerOrder } from './api'
import { buttonsFor, hintFor } from './buttons'

const atOnce = { consumerCanPay: false, cancelType: '顾客已取消' } as FullCustomerOrder
const inMiniProgram = { ...atOnce, consumerCanPay: true }

test.each<[tab: number | undefined, order: FullCustomerOrder, more: Partial<FullCustomerOrder>, words: string, hint: string]>([
  [0, atOnce, {}, '取消订单 确认收款', ''],
  [0, inMiniProgram, {}, '取消订单 提醒付款', ''],
  [1, atOnce, { returnFlag: true, orderStatus: '待付款' }, '退回', '请提醒顾客付款，并在收款后及时确认收款'],
  // on its own page
  [undefined, inMiniProgram, { orderStatus: '待付款' }, '取消订单 提醒付款', '请提醒顾客在小程序付款'],
  [undefined, atOnce, { orderStatus: '待收款' }, '取消订单 确认收款', '请提醒顾客付款，并在收款后及时确认收款'],
  [undefined, inMiniProgram, { orderStatus: '待收款', returnFlag: true }, '取消订单 退回', ''],
  [undefined, atOnce, { orderStatus: '已取消' }, '', '顾客已取消'],
  [undefined, atOnce, { orderStatus: '已付款', returnFlag: true }, '退回', ''],
  [undefined, atOnce, { orderStatus: '已发货' }, '', ''],
])('tab %s, %o %o', (tab, order, more, words, hint) => {
  expect(buttonsFor({ ...order, ...more }, tab).map((one) => one.word).join(' ')).toBe(words)
  expect(hintFor({ ...order, ...more })).toBe(hint)
})
