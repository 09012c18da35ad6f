import { expect, test } from 'vitest'
import { createWorld, passTo } from '.'
import { activityBy } from './activities'
import { logins } from './logins'
import { placePayment, settle } from './money'
import { applyRefund, orders, saveOrders } from './orders'
import { winnings } from './winnings'

test('a draw that an order has earned goes back with it, and its prize, too; the others stay', () => {
  const world = createWorld()
  const member = 10000026
  const wheel = activityBy(world, 53)
  const { next, draw, left, all } = winnings(world)
  const won = () => all().filter((one) => one.peopleId === member && one.activityId === wheel.id && one.auditStatus !== 2)
  function buy() {
    const receiver = { address: '浙江省杭州市余杭区良渚街道玉鸟路8号', receiverName: '陈桂芳', receiverPhone: '13800001234' }
    saveOrders(world, member, { goodsId: wheel.goodsIds[0]!, orders: [{ ...receiver, goodsPieces: 10 }] })
    const { orderNo } = orders(world).all()[0]!
    settle(world, placePayment(world, member, { orderNo }, 'messenger').outTradeNo)
    return orderNo
  }
  const order = buy()
  next('现金88元', '谢谢参与', '蜂蜜1罐', '现金88元')
  while (left(member, wheel)) draw(member, wheel)
  expect(won().map(({ prizeName }) => prizeName)).toEqual(['现金88元', '蜂蜜1罐', '现金88元'])

  applyRefund(world, member, order, 1)
  expect(won().map(({ prizeName }) => prizeName)).toEqual(['蜂蜜1罐', '现金88元'])
  expect(left(member, wheel)).toBe(0)

  // earned once more it is made once more; what is lost says why it won't come
  const again = buy()
  expect(left(member, wheel)).toBe(1)
  next('蜂蜜1罐')
  draw(member, wheel)
  const [last] = won()
  applyRefund(world, member, again, 1)
  expect(won()).toHaveLength(2)
  expect(last).toMatchObject({ auditStatus: 2, refuseReason: expect.stringContaining('退款') as string })
})

test('nobody draws for somebody who has been on the phone', () => {
  const winners = (visitor?: number) => {
    const world = createWorld()
    if (visitor) logins(world).begin(visitor)
    passTo(world, '2025-07-08 10:00:00')
    return winnings(world).all().filter(({ winningTime }) => winningTime > '2025-06-19').map(({ peopleId }) => peopleId)
  }
  const [lucky] = winners()
  expect(lucky).toBeDefined()
  expect(winners(lucky)).not.toContain(lucky)
})
