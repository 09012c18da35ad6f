import { expect, test } from 'vitest'
import type { Ask } from '../server/answer'
import { promotions } from '../server/promotion'
import { teamCalls } from '../server/team'
import { createWorld, passTo } from '.'
import { afterSales, agreeCase, fileClaim } from './aftersale'
import { applications } from './applications'
import { stamp } from './calendar'
import { contacts } from './contacts'
import { exits } from './exits'
import { goods, priceFor } from './goods'
import { internships } from './internships'
import { invoices } from './invoices'
import { ledgers } from './ledgers'
import { materials } from './materials'
import { messages } from './messages'
import { ledger, sum } from './money'
import { shopSales } from './money/shopSales'
import { letDaysPass } from './neighbours'
import { applyRefund, commitOrder, orders, orderSummary, refunds, saveOrders } from './orders'
import { piecesOf } from './orders/groups'
import { amountsFor } from './orders/order'
import { people, root, teamLeader } from './people'
import { yearCardOf } from './people/standing'
import { subAccounts } from './people/subAccounts'
import { letPlatformAnswer } from './platform'
import { promotion } from './promotion'
import { promotionTasks } from './promotionTasks'
import { giftOf, welfareOf } from './welfare'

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

test('an invoice waits for the end of a claim, and leaves out what came back; made void, it is so the day after', () => {
  const world = createWorld()
  const order = orders(world).all().find((one) => one.stage === 'shipped' && one.chain[0] === distributor && one.payment && !afterSales(world).ofOrder(one).length)!
  const { orderNo, payment, parcels } = Object.assign(order, { sendTime: '2025-06-11 12:00:00' })
  fileClaim(world, distributor, 1, { orderNo, trackingNos: parcels.map((one) => one.trackingNo), afterSaleReasonWtj: 3, customerRequirement: '2' })
  const filed = invoices(world).add({ peopleId: distributor, billType: 1, billStatus: 1, applyTime: stamp(world.now()), taxamt: sum(payment!.amount, 50), orderNos: [orderNo] })
  const back = invoices(world).add({ ...filed, taxamt: payment!.amount })
  const pass = (to: string) => {
    passTo(world, to)
    letPlatformAnswer(world)
    return invoices(world).get(distributor, filed.id)
  }
  expect(pass('2025-06-19 08:00:00')).toMatchObject({ billStatus: 1 })
  expect(pass('2025-06-19 10:00:00')).toMatchObject({ billStatus: 3, taxamt: 50 })
  // of what came back whole there is nothing to invoice
  expect(invoices(world).get(distributor, back.id)).toMatchObject({ billStatus: 8, refuseReason: expect.stringContaining('退回') as string })
  Object.assign(filed, { billStatus: 7, voidTime: stamp(world.now()) })
  passTo(world, '2025-06-20 10:00:00')
  // its orders can be chosen again, also by whoever hasn't looked at it since
  expect(invoices(world).covered()).not.toContain(orderNo)
  expect(invoices(world).get(distributor, filed.id)).toMatchObject({ billStatus: 5 })
})

test('what members write for others is looked at by the next morning, unless staff hold the phone', () => {
  const waiting = (played: number) => {
    const world = createWorld()
    letDaysPass(world, '2025-06-19 12:00:00', played)
    return materials(world).all().filter(({ materialStatus }) => materialStatus === '1').length
  }
  expect([distributor, 10000001].map(waiting)).toEqual([0, 1])
})

test('who leaves keeps what their orders cost, and orders from nobody', async () => {
  const world = createWorld()
  const [paid, own] = [orders(world).all().find((one) => one.stage === 'shipped' && one.chain[0] === submitting)!, orders(world).all().find((one) => one.stage === 'open' && one.chain[0] === submitting)!]
  const costs = () => [paid, own].map((one) => amountsFor(world, one, submitting).cost)
  const before = costs()
  exits(world).file(submitting, { refundReason: '2', refundReasonDesc: '没有时间经营', telephone: '13810000003', accountNo: '6228480402564890018' })
  passTo(world, '2025-06-30 09:41:00')
  letPlatformAnswer(world)
  expect([people(world).get(submitting).level, own.lapsed]).toEqual([null, 'late'])
  expect(costs()).toEqual(before)
  expect(await teamCalls['GET /api/user/getParent']!({ world, peopleId: submitting, query: {} } as Ask)).toBeNull()
})

test('whose distributor has left buys from the platform, is told so, and keeps their past', () => {
  const world = createWorld()
  const [below, helping, onTrial] = [10000009, 10000004, 10000006]
  subAccounts(world).apply(10000008, helping)
  subAccounts(world).accept(10000008, helping)
  const sold = () => sum(...contacts(world).sales(submitting, undefined, '2025-06-14').map((one) => one.costs[0]!))
  const before = sold()
  exits(world).file(distributor, { refundReason: '2', refundReasonDesc: '没有时间经营', telephone: '13810000002', accountNo: '6228480402564890018' })
  letDaysPass(world, '2025-06-30 09:41:00', submitting)
  expect(people(world).below(distributor)).toEqual([])
  expect(people(world).get(submitting)).toMatchObject({ parentId: root, payFlag: 1 })
  for (const one of [submitting, below]) expect(messages(world).notificationsFor(one).filter(({ title }) => title === '您的供货商已退出')).toHaveLength(1)
  // nor does anybody come back to who has left, from another shop or by paying to end a trial
  subAccounts(world).remove(10000008, helping)
  applications(world).join(applications(world).of(onTrial)!)
  expect([helping, onTrial].map((one) => people(world).get(one).parentId)).toEqual([root, root])
  expect(sold()).toBe(before)
  const mine = orders(world).all().filter(({ chain, commitTime }) => chain[0] === submitting && commitTime > '2025-06-28')
  expect(mine.length).toBeGreaterThan(0)
  expect(mine.filter(({ chain }) => chain.includes(distributor))).toEqual([])
})

test('who helps in a shop and leaves the platform helps there no more', () => {
  const world = createWorld()
  const helper = 10000010
  exits(world).file(helper, { refundReason: '2', refundReasonDesc: '没有时间经营', telephone: '13810000010', accountNo: '6228480402564890018' })
  letDaysPass(world, '2025-06-20 09:41:00', distributor)
  expect(subAccounts(world).of(distributor).map((one) => one.peopleId)).not.toContain(helper)
})

test('an intern whom their distributor takes off the platform is gone next morning, and reads so', async () => {
  const world = createWorld()
  const intern = 10000123
  const quit = async (path: string, peopleId = distributor) => teamCalls[path]!({ world, peopleId, body: { peopleId: intern } } as Ask)
  await quit('POST /api/user/quitPlatform')
  await quit('POST /api/user/quitPlatform/revoke')
  letDaysPass(world, '2025-06-20 09:41:00', distributor)
  expect(people(world).get(intern).level).toBe(3)
  await quit('POST /api/user/quitPlatform')
  // until then they may talk to their distributor, and can't undo it alone
  expect(messages(world).notificationsFor(intern).find((one) => one.title === '您将退出Velmora')?.summary).toContain('6月21日生效')
  const ways = ['POST /api/user/revokeRefundApply', 'POST /api/user/quitPlatform/revoke']
  for (const way of ways) await expect(quit(way, intern)).rejects.toThrow('请联系对方撤销')
  // what they ask for themselves they take back themselves
  await quit('POST /api/user/quitPlatform/revoke')
  for (const way of ways) {
    await quit('POST /api/user/quitPlatform', intern)
    expect(messages(world).notificationsFor(intern).map((one) => one.title)).not.toContain('您将退出Velmora')
    await quit(way, intern)
  }
  await quit('POST /api/user/quitPlatform')
  letDaysPass(world, '2025-06-22 09:41:00', distributor)
  expect(messages(world).notificationsFor(distributor).map((one) => one.title)).toContain('掌柜已退出')
  expect(people(world).below(distributor).some((one) => one.peopleId === intern)).toBe(false)
  expect(messages(world).notificationsFor(intern)[0]).toMatchObject({ title: '您已退出Velmora', createDate: '2025-06-21 09:10:00' })
})

test('an intern of the older rules who has sold enough is a regular shopkeeper from the next morning on, and is told', () => {
  const world = createWorld()
  const intern = 10000121
  expect(yearCardOf(world, intern)).toMatchObject({ isPassed: false, remainingPieces: 2 })
  const sold = orders(world).all().find((one) => one.stage === 'paid')!
  Object.assign(sold, { chain: [intern, ...sold.chain.slice(1)], goodsPieces: 2 })
  letDaysPass(world, '2025-06-19 09:41:00', intern)
  expect(people(world).get(intern).memberDeadline).toBeNull()
  expect(messages(world).notificationsFor(intern)).toContainEqual(expect.objectContaining({ title: '您已成为正式掌柜', createDate: '2025-06-19 09:10:00' }))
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
  const reward = () => messages(world).notificationsFor(distributor).find(({ title }) => title === '5月推广奖励已发放')?.summary
  expect(onDay('2025-06-18')).toEqual([2, '2025-06-24', '待审核'])
  expect(onDay('2025-06-21')).toEqual([2, '2025-06-24', '已通过'])
  expect(reward()).toBeUndefined()
  expect(onDay('2025-07-02')).toEqual([7, '2025-06-22', '已通过'])
  expect(reward()).toContain(`￥${5 * gear}.00`)
})

test("who has begun with a month's tasks keeps to them, whatever of that month is paid or given back later", () => {
  const world = createWorld()
  const { submit, reached } = promotionTasks(world)
  const gear = reached(distributor, '2025-05')
  submit(distributor, `2025-05-${gear}-2`, '很甜', [])
  for (const one of orders(world).all()) if (one.payment && one.commitTime < '2025-06') one.stage = 'refunded'
  expect([reached(distributor, '2025-05'), reached(distributor, '2025-04')]).toEqual([gear, expect.toSatisfy((other: number) => other < gear)])
})

test('a shopkeeper who rises leaves the team, which is told, and stands among those who have passed', async () => {
  const world = createWorld()
  const risen = people(world).get(10000106)
  const seen = async () => {
    const ask = { world, peopleId: distributor, query: { status: '2' } } as unknown as Ask
    return {
      isBelow: people(world).below(distributor).includes(risen),
      passed: ((await promotions['GET /api/assessment/teamUpgrade/list']!(ask)) as { peopleId: number }[]).some((one) => Number(one.peopleId) === risen.peopleId),
      // what they have sold there stays the team's, at the price of then
      sold: piecesOf(contacts(world).sales(distributor, '2025-05-18', '2025-06-10')),
      owed: orderSummary(world, distributor, { orderStatus: '6', dateFrom: '2025-05-18', dateTo: '2025-06-10' }).goodsAmountReceivable,
      told: messages(world).notificationsFor(distributor).filter((one) => one.summary.startsWith(`${risen.nickName}已通过晋升`)).length,
    }
  }
  const before = await seen()
  expect(before).toMatchObject({ isBelow: true, passed: false, told: 0 })
  letDaysPass(world, '2025-06-21 09:41:00', distributor)
  expect(await seen()).toEqual({ ...before, isBelow: false, passed: true, told: 1 })
})

test('who rises while days pass earns by the old price until then, and by the new one after', () => {
  const world = createWorld()
  const seller = 10000106
  letDaysPass(world, '2025-06-25 09:41:00', seller)
  const risen = people(world).get(seller).rose!.time
  const sales = shopSales(world).since().filter((one) => one.sellerId === seller)
  expect(sales.length).toBeGreaterThan(0)
  for (const { goodsId, goodsPieces, amount, profit, paidTime } of sales)
    expect(profit, paidTime).toBe(sum(amount, -priceFor(goods(world).get(goodsId), paidTime < risen ? 3 : 2) * goodsPieces))
})

test('until a distributor leaves, what their team sells goes by them and at their price, also where all of it is passed over at once', () => {
  const world = createWorld()
  const account = { accountName: '汪志远', accountNo: '6228482320004417028', accountBank: '中国农业银行' }
  exits(world).file(teamLeader, { refundReason: '2', refundReasonDesc: '没有时间经营', telephone: '13810000304', ...account })
  exits(world).get(8).applyTime = '2025-06-25 12:00:00'
  letDaysPass(world, '2025-07-05 09:41:00', distributor)
  const { time, below } = people(world).get(teamLeader).left!
  expect(time).toBe('2025-06-26 09:10:00')
  const paid = orders(world).since().flatMap((one) => (one.payment ? { ...one, ...one.payment, seller: one.chain[0]! } : []))
  const byLeader = paid.filter(({ peopleId }) => peopleId === teamLeader)
  expect(byLeader.filter((one) => one.time > time)).toEqual([])
  expect(byLeader.filter((one) => below.includes(one.seller)).length).toBeGreaterThan(0)
  for (const one of byLeader) expect(sum(one.amount, one.discount), one.orderNo).toBe(sum(one.exclusiveAgentPrice * one.goodsPieces, one.freight))
  // who rises after that has still been in their team
  promotion(world).roads.set(below[0]!, { ...promotion(world).roads.get(10000106)!, peopleId: below[0]!, status: 3 })
  promotion(world).approve(below[0]!)
  expect(['2025-06-20', '2025-06-30'].map((day) => people(world).upwards(below[0]!, day)[1]!.peopleId)).toEqual([teamLeader, root])
})

test('what somebody submits is paid by a distributor whom nobody plays, and waits for one who is played', () => {
  for (const [played, stage, claims] of [[submitting, 'shipped', 0], [distributor, 'open', 1]] as const) {
    const world = createWorld()
    saveOrders(world, submitting, { goodsId: 1001, orders: [{ address: '浙江省杭州市余杭区良渚街道玉鸟路8号', receiverName: '陈桂芳', receiverPhone: '13800001234', goodsPieces: 1 }] })
    const [order] = orders(world).all()
    commitOrder(world, submitting, order!.orderNo)
    letDaysPass(world, '2025-06-20 09:41:00', played)
    expect([order!.stage, order!.lapsed]).toEqual([stage, stage === 'open' ? 'late' : ''])
    const waiting = afterSales(world).all().filter((one) => one.state === 'open' && one.chain[one.at] === distributor)
    expect(waiting.length > 0).toBe(Boolean(claims))
  }
})

test('a claim that comes up next day was not made before the day when nobody saw it', () => {
  const world = createWorld()
  const known = new Set(afterSales(world).all().map((one) => one.id))
  letDaysPass(world, '2025-06-20 09:41:00', distributor)
  const fresh = afterSales(world).all().filter((one) => !known.has(one.id)).map((one) => one.commitTime).sort()
  expect(fresh.length).toBeGreaterThan(0)
  expect(fresh[0]! > '2025-06-18 09:41').toBe(true)
})

test('who joins, rises, leaves or ends an internship does so on the same day, whether weeks pass at once or day by day', () => {
  const after = (...days: string[]) => {
    const world = createWorld()
    // whoever joins by them some weeks later is of their own team
    promotion(world).roads.set(submitting, { ...promotion(world).roads.get(10000106)!, peopleId: submitting, applyUserTime: stamp(world.now()) })
    exits(world).takeOff(10000122, distributor)
    const sold = orders(world).all().find((one) => one.stage === 'paid')!
    Object.assign(sold, { chain: [10000121, ...sold.chain.slice(1)], goodsPieces: 2 })
    for (const day of days) letDaysPass(world, `${day} 09:41:00`, 10000014)
    return people(world).all().map(({ peopleId, level, parentId, applyTime, memberDeadline, rose, left }) =>
      ({ peopleId, level, parentId, applyTime, memberDeadline, rose, left, passed: internships(world).passedTime(peopleId), state: applications(world).of(peopleId)?.state }))
  }
  const leapt = after('2025-08-08')
  expect(leapt).toEqual(after('2025-06-19', '2025-06-20', '2025-06-21', '2025-06-22', '2025-08-08'))
  expect(leapt.find((one) => one.peopleId === 10000121)).toMatchObject({ passed: '2025-06-19 09:10:00' })
})

test('months later customers still claim, those who have opened a shop since sell, and nothing lies about for long', () => {
  const world = createWorld()
  letDaysPass(world, '2025-08-15 09:41:00', distributor)
  const lately = afterSales(world).all().filter((one) => one.commitTime >= '2025-07-15')
  for (const state of ['open', 'done', 'refused']) expect(lately.some((one) => one.state === state && one.chain.includes(distributor)), state).toBe(true)
  expect(afterSales(world).all().filter((one) => one.state === 'open' && one.commitTime < '2025-08-10')).toEqual([])
  expect(refunds(world).all().filter((one) => one.state === 1)).toEqual([])
  const sellers = new Set(orders(world).all().map((one) => one.chain[0]))
  const joined = people(world).all().filter((one) => one.level === 3 && one.applyTime > '2025-06-19' && one.applyTime < '2025-08-01')
  expect(joined.map((one) => [one.nickName, sellers.has(one.peopleId)])).toEqual([['韩桂芳', true], ['袁秀英', true], ['姚丽华', true]])
})

test('a trial ends: who lives here goes on as a regular shopkeeper, a newcomer who has shown nothing applies anew', () => {
  const world = createWorld()
  const { peopleId } = people(world).newcomer('13955555555')
  const { invite, of, join, open } = applications(world)
  invite(peopleId, people(world).get(distributor), 1)
  join(Object.assign(of(peopleId)!, { entryType: 6 }))
  const members = () => [10000006, 10000007, peopleId].map((id) => people(world).get(id)).map((one) => `${one.level} ${one.isPromoteApply || one.isPromotePayApply}`)
  expect(members()).toEqual(['3 true', '3 true', '3 true'])
  letDaysPass(world, '2025-07-18 20:00:00', peopleId)
  expect(members()).toEqual(['3 false', '3 false', '3 true'])
  letDaysPass(world, '2025-07-20 09:41:00', peopleId)
  expect(members()).toEqual(['3 false', '3 false', 'null false'])
  expect(open(peopleId)!.state).toBe('late')
})

test.each([
  ['2025-06-18', null, '2025-06-01 至 2025-06-18'],
  ['2025-07-04', null, '2025-06-01 至 2025-06-30'],
  ['2025-07-05', giftOf('2025-06'), '2025-06-01 至 2025-06-30'],
  ['2025-07-10', null, '2025-07-01 至 2025-07-10'],
  ['2026-01-09', giftOf('2025-12'), '2025-12-01 至 2025-12-31'],
  ['2026-01-10', null, '活动已结束'],
])('on %s the monthly gift %s is about %s', (day, activityId, assessmentTime) => {
  const world = createWorld()
  passTo(world, `${day} 09:41:00`)
  expect(welfareOf(world, distributor)).toMatchObject({ activityId, assessmentTime, ...(activityId && { isReached: true }) })
  // they hear of it as long as there is something to do
  expect(messages(world).notificationsFor(distributor).some(({ title, linkUrl }) => title.endsWith('达标好礼待领取') && linkUrl)).toBe(Boolean(activityId))
})
