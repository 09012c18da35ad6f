import { expect, test } from 'vitest'
import { createWorld } from '.'
import { incentives } from './incentives'
import { messages } from './messages'
import { placePayment, settle } from './money'
import { letDaysPass } from './neighbours'
import { applyRefund, orders, saveOrders } from './orders'
import { mainDistributor } from './people'
import { winnings } from './winnings'

test('a prize that sales have brought goes with them when they are paid back', () => {
  const world = createWorld()
  const [member, contest, grapes] = [10000026, 51, 1008]
  const home = { address: '浙江省杭州市余杭区良渚街道玉鸟路8号', receiverName: '陈桂芳', receiverPhone: '13800001234' }
  const has = () => {
    incentives(world).settle(member)
    return winnings(world).all().filter((one) => one.peopleId === member && one.activityId === contest && one.auditStatus !== 2).map(({ prizeName }) => prizeName)
  }
  const save = () => {
    saveOrders(world, member, { goodsId: grapes, orders: [{ ...home, goodsPieces: 10 }] })
    return orders(world).all()[0]!.orderNo
  }
  const pay = (orderNo: string) => settle(world, placePayment(world, member, { orderNo }, 'messenger').outTradeNo)
  const first = save()
  expect(has()).toEqual([])
  pay(first)
  expect(has()).toEqual(['水蜜桃1箱'])
  applyRefund(world, member, first, 1)
  expect(has()).toEqual([])

  // it says why it won't come, also once claimed, and can be won again
  const second = save()
  pay(second)
  expect(has()).toHaveLength(1)
  const won = winnings(world).all().find((one) => one.peopleId === member && one.activityId === contest && !one.auditStatus)!
  Object.assign(won, { receiveStatus: 1, receiveTime: '2025-06-18 10:00:00', line: { ...home, goodsPieces: 1 } })
  applyRefund(world, member, second, 1)
  expect(has()).toEqual([])
  expect(won).toMatchObject({ auditStatus: 2, refuseReason: expect.stringContaining('退款') as string })
  pay(save())
  expect(has()).toHaveLength(1)
  letDaysPass(world, '2025-06-20 18:00:00', member)
  expect(has()).toHaveLength(1)
  expect(won.sendTime).toBe('')
})

test('a winner hears of the prizes of a contest once it is over', () => {
  const world = createWorld()
  const told = () => messages(world).notificationsFor(mainDistributor).find(({ title }) => title.startsWith('葡萄冲量赛'))
  // who looks at a prize while the contest runs has no less time for it
  incentives(world).settle(mainDistributor)
  letDaysPass(world, '2025-06-30 18:00:00', mainDistributor)
  expect(told()).toBeUndefined()
  letDaysPass(world, '2025-07-02 09:41:00', mainDistributor)
  expect(told()).toMatchObject({ createDate: '2025-07-01 09:10:00', summary: expect.stringMatching(/鲜果礼盒.*请在7月10日前领取/) as string })
  expect(new Set(winnings(world).all().filter((one) => one.peopleId === mainDistributor && one.activityId === 51).map((one) => one.receiveEndTime.slice(0, 10)))).toEqual(new Set(['2025-07-10']))
})
