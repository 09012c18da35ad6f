import { expect, test } from 'vitest'
import { createWorld } from '.'
import { afterSales, agreeCase, fileClaim } from './aftersale'
import { letDaysPass } from './days'
import { ledger } from './money'
import { applyRefund, commitOrder, orders, refunds, saveOrders } from './orders'
import { people } from './people'
import { promotion } from './promotion'

const [shopkeeper, distributor] = [10000003, 10000002]

test('what somebody submits is paid by a distributor whom nobody plays, and waits for one who is played', () => {
  for (const [played, stage, lapsed] of [[shopkeeper, 'shipped', ''], [distributor, 'open', 'late']] as const) {
    const world = createWorld()
    saveOrders(world, shopkeeper, { goodsId: 1001, orders: [{ address: '浙江省杭州市余杭区良渚街道玉鸟路8号', receiverName: '陈桂芳', receiverPhone: '13800001234', goodsPieces: 1 }] })
    const [order] = orders(world).all()
    commitOrder(world, shopkeeper, order!.orderNo)
    letDaysPass(world, '2025-06-20 09:41:00', played)
    expect([order!.stage, order!.lapsed]).toEqual([stage, lapsed])
  }
})

test('by the next morning the platform has answered what has come up to it, and paid back', () => {
  const world = createWorld()
  const claimed = orders(world).all().find((one) => one.stage === 'shipped' && one.chain[0] === shopkeeper && one.chain.length === 3 && !afterSales(world).ofOrder(one).length)!
  claimed.sendTime = '2025-06-16 09:00:00'
  const claim = fileClaim(world, shopkeeper, 1, { orderNo: claimed.orderNo, trackingNos: [claimed.parcels[0]!.trackingNo], afterSaleReasonWtj: 3 })
  agreeCase(world, distributor, claim.id)
  const exported = orders(world).all().find((one) => one.stage === 'exported' && one.payment!.peopleId === distributor && !refunds(world).of(one))!
  applyRefund(world, distributor, exported.orderNo, 1)
  const climber = 10000106
  expect(promotion(world).roads.get(climber)!.status).toBe(3)

  letDaysPass(world, '2025-06-19 09:41:00', distributor)
  expect([claim.state, exported.stage, people(world).get(climber).level]).toEqual(['done', 'refunded', 2])
  const back = (orderNo: string) => (['wallet', 'outside'] as const).flatMap((account) => ledger(world).of(distributor, account)).filter((one) => one.orderNo === orderNo && one.what === 'refund').length
  expect([claimed, exported].map(({ orderNo }) => back(orderNo))).toEqual([1, 1])
})
