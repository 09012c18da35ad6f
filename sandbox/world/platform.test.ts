import { expect, test } from 'vitest'
import { createWorld, passTo } from '.'
import { afterSales, agreeCase, fileClaim } from './aftersale'
import { stamp } from './calendar'
import { ledgers } from './ledgers'
import { ledger } from './money'
import { applyRefund, orders, refunds } from './orders'
import { letPlatformAnswer } from './platform'
import { promotionTasks } from './promotionTasks'

const [submitting, distributor] = [10000003, 10000002]

test('the platform answers by the next day what has come up to it, and pays back; what lies with a member waits', () => {
  const world = createWorld()
  const all = () => orders(world).all()
  const claimed = all().filter((one) => one.stage === 'shipped' && one.chain[0] === submitting && one.chain.length === 3 && !afterSales(world).ofOrder(one).length).slice(0, 3)
  const [passedOn, waiting, slow] = claimed.map((order) => {
    order.sendTime = '2025-06-16 09:00:00'
    return fileClaim(world, submitting, 1, { orderNo: order.orderNo, trackingNos: [order.parcels[0]!.trackingNo], afterSaleReasonWtj: order === claimed[2] ? 5 : 3 })
  })
  for (const one of [passedOn, slow]) agreeCase(world, distributor, one!.id)
  const exported = all().find((one) => one.stage === 'exported' && one.payment!.peopleId === distributor && !refunds(world).of(one))!
  applyRefund(world, distributor, exported.orderNo, 1)
  const paidBack = (orderNo: string) => ['wallet', 'outside'].flatMap((account) => ledger(world).of(distributor, account as 'wallet')).some((one) => one.orderNo === orderNo && one.what === 'refund')

  letPlatformAnswer(world)
  expect([passedOn!.state, exported.stage]).toEqual(['open', 'exported'])
  passTo(world, '2025-06-19 09:41:00')
  letPlatformAnswer(world)
  expect([passedOn, slow, waiting].map((one) => one!.state)).toEqual(['done', 'done', 'open'])
  expect([passedOn, slow].map((one) => paidBack(one!.orderNo))).toEqual([true, false])
  expect(exported.stage).toBe('refunded')
  expect(paidBack(exported.orderNo)).toBe(true)
  expect(refunds(world).of(exported)!.confirmTime < stamp(world.now())).toBe(true)
})

test('a promotion task is passed after the 21st, a ledger the day after it was handed in', () => {
  const world = createWorld()
  const { submit, tasks, reached } = promotionTasks(world)
  const gear = reached(distributor, '2025-05')
  submit(distributor, `2025-05-${gear}-2`, '很甜', [])
  const task = () => tasks(distributor, '2025-05', gear)[2]!
  const { cycleId } = ledgers(world).of(distributor)[0]!
  ledgers(world).keep(distributor, cycleId, [{ id: '', processDesc: '试吃', processImgUrl: 'a' }], '待审核')
  const onDay = (day: string) => {
    passTo(world, `${day} 09:41:00`)
    letPlatformAnswer(world)
    return [task().taskStatus, task().endDate, ledgers(world).get(distributor, cycleId).cycleStatus]
  }
  expect(onDay('2025-06-18')).toEqual([2, '2025-06-24', '待审核'])
  expect(onDay('2025-06-21')).toEqual([2, '2025-06-24', '已通过'])
  expect(onDay('2025-07-02')).toEqual([7, '2025-06-22', '已通过'])
})
