import { expect, test } from 'vitest'
import { createWorld } from '.'
import { incentives } from './incentives'
import { placePayment, settle } from './money'
import { applyRefund, orders, saveOrders } from './orders'
import { winnings } from './winnings'

test('a prize that sales have brought goes with them when they are paid back', () => {
  const world = createWorld()
  const [member, contest, grapes] = [10000026, 51, 1008]
  const has = () => {
    incentives(world).settle(member)
    return winnings(world).all().filter((one) => one.peopleId === member && one.activityId === contest).map(({ prizeName }) => prizeName)
  }
  saveOrders(world, member, { goodsId: grapes, orders: [{ address: '浙江省杭州市余杭区良渚街道玉鸟路8号', receiverName: '陈桂芳', receiverPhone: '13800001234', goodsPieces: 10 }] })
  const { orderNo } = orders(world).all()[0]!
  expect(has()).toEqual([])
  settle(world, placePayment(world, member, { orderNo }, 'messenger').outTradeNo)
  expect(has()).toEqual(['水蜜桃1箱'])
  applyRefund(world, member, orderNo, 1)
  expect(has()).toEqual([])
})
