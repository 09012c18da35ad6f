import { expect, test } from 'vitest'
import { createWorld } from '..'
import { goods } from '../goods'
import { messages } from '../messages'
import { announcements } from '../messages/announcements'
import { placePayment, settle } from '../money'
import { subAccounts } from '../people/subAccounts'
import { buyerOrder, confirmConsumerOrder, confirmConsumerOrders, consumerOrderRow, matchingConsumerOrders, matchingOrders, returnConsumerOrder } from '.'

const distributor = 10000002

test('a customer order that was paid becomes the member’s own, and returns only while that one is unpaid', () => {
  const world = createWorld()
  const open = () => matchingConsumerOrders(world, distributor, { orderStatus: '1' })
  const mine = () => matchingOrders(world, distributor, { orderStatus: '2', invalidStatus: '0' }).length
  const [inMiniProgram, group, , otherPrice, , plain] = open()
  const before = mine()

  expect(() => confirmConsumerOrder(world, distributor, inMiniProgram!.orderNo)).toThrow('顾客正在支付中')
  expect(() => confirmConsumerOrder(world, distributor, otherPrice!.orderNo)).toThrow(expect.objectContaining({ code: 'E002' }))
  expect(() => confirmConsumerOrder(world, distributor, group!.orderNo)).toThrow(expect.objectContaining({ code: 'C003' }))
  confirmConsumerOrder(world, distributor, group!.orderNo, true)
  expect(mine()).toBe(before + 3)

  confirmConsumerOrder(world, distributor, plain!.orderNo)
  returnConsumerOrder(world, distributor, plain!.orderNo)
  expect(open()).toContain(plain)
  confirmConsumerOrder(world, distributor, plain!.orderNo)
  settle(world, placePayment(world, distributor, { orderNos: plain!.made }, 'alipay').outTradeNo)
  expect(consumerOrderRow(world, plain!).returnFlag).toBe(0)
  expect(() => returnConsumerOrder(world, distributor, plain!.orderNo)).toThrow('不能退回')
})

test('of all that customers have paid, either everything is taken over or nothing', () => {
  const world = createWorld()
  const open = () => matchingConsumerOrders(world, distributor, { orderStatus: '1' }).length
  const [all, last] = [open(), matchingConsumerOrders(world, distributor, { orderStatus: '1' }).at(-1)!]
  const confirm = () => confirmConsumerOrders(world, distributor, {}, true)
  expect(confirm).toThrow('商品价格变动')
  const { stock } = goods(world).get(last.goodsId)
  goods(world).get(last.goodsId).stock = last.goodsPieces - 1
  expect(confirm).toThrow('库存不足')
  expect(open()).toBe(all)
  goods(world).get(last.goodsId).stock = stock
  expect(all - confirm()).toBe(open())
})

test('a customer who has not paid within a day has lost the order; one that was returned begins its day anew', () => {
  const world = createWorld()
  const open = () => matchingConsumerOrders(world, distributor, { orderStatus: '1' })
  const plain = open().at(-1)!
  confirmConsumerOrder(world, distributor, plain.orderNo)
  world.setNow('2025-06-19 09:41:00')
  returnConsumerOrder(world, distributor, plain.orderNo)
  expect(open()).toEqual([plain])
  world.setNow('2025-06-20 09:42:00')
  expect(open()).toEqual([])
  expect(consumerOrderRow(world, plain)).toMatchObject({ orderStatus: '已取消', cancelType: '超时未付款', cancelTime: '2025-06-20 09:41:00' })
})

test('what a customer paid for reads alike for them and for the member, who both can follow it once it has left', () => {
  const world = createWorld()
  const sales = () => matchingConsumerOrders(world, distributor, { orderStatus: '2' })
  const told = () => sales().map((one) => {
    const { orderStatus, refundStatus, goodsAmountReceivable } = consumerOrderRow(world, one)
    const status = refundStatus || orderStatus.replace('已付款', '未发货')
    return [one.orderNo, status, goodsAmountReceivable, status === '已发货']
  })
  const found = () => sales().map(({ orderNo }) => {
    const { orderStatus, goodsAmountReceivable, orderTrackings } = buyerOrder(world, orderNo, String(distributor))
    return [orderNo, orderStatus, goodsAmountReceivable, Boolean(orderTrackings)]
  })
  expect(new Set(told().map(([, status]) => status))).toEqual(new Set(['未发货', '已发货', '已退款']))
  expect(found()).toEqual(told())
  // one for which the member doesn't pay in time comes to nothing, and says so to both
  confirmConsumerOrder(world, distributor, matchingConsumerOrders(world, distributor, { orderStatus: '1' }).at(-1)!.orderNo)
  world.setNow('2025-06-20 12:00:00')
  expect(found()).toEqual(told())
  expect(told().map(([, status]) => status)).toContain('已失效')
})

test('the badge counts what is waiting until it was read', () => {
  const world = createWorld()
  const { unread, read, notificationsFor } = messages(world)
  expect(unread(distributor)).toEqual({ announcements: 3, notifications: 10 })
  read(distributor, 'notification', notificationsFor(distributor).find((one) => !one.viewStatus)!.id)
  expect(unread(distributor).notifications).toBe(9)

  // what has reached somebody is new to them, though nobody had held their phone before
  const [shopkeeper, subAccount] = [10000003, 10000010]
  world.setNow('2025-06-18 10:00:00')
  subAccounts(world).remove(distributor, subAccount)
  announcements(world).write(undefined, { anncTitle: '仓库盘点', anncContent: '', anncType: '3', receiver: '0', topFlag: 0, releaseTime: '' })
  expect(notificationsFor(subAccount).find(({ title }) => title === '子账号已解除')).toMatchObject({ viewStatus: 0 })
  expect(unread(shopkeeper).announcements).toBe(4)
})
