import { expect, test } from 'vitest'
import { createWorld } from '..'
import { stamp } from '../calendar'
import { codes } from '../codes'
import { orders, saveOrders } from '../orders'
import { mainDistributor, people } from '../people'
import { bankOf, cards, debtOf, earningDays, ledger, payPasswords, placeDebt, placePayment, settle, withdraw } from '.'
import { velstar } from '../velstar'

test('six weeks of earnings have every kind of day, and settle as time goes by', () => {
  const world = createWorld()
  const days = earningDays(world, mainDistributor)
  const some = {
    long: days.length > 20, busy: days.some(({ entries }) => entries.length > 20), negative: days.some(({ balance }) => balance < 0),
    settled: days.some((one) => one.settleCompleted), unsettled: days.some((one) => !one.settleCompleted),
  }
  expect(some).toEqual({ long: true, busy: true, negative: true, settled: true, unsettled: true })

  const [free, waiting] = [ledger(world).balance(mainDistributor, 'wallet'), ledger(world).unsettled(mainDistributor)]
  expect(free).toBe(3207.8)
  expect(waiting).toBeGreaterThan(0)
  world.setNow('2025-07-18 09:41:00')
  expect(ledger(world).balance(mainDistributor, 'wallet')).toBeCloseTo(free + waiting)
})

test('who had withdrawn has a bank card for it, and did so by day', () => {
  const world = createWorld()
  const withdrawals = people(world).all().flatMap(({ peopleId }) => ledger(world).of(peopleId, 'wallet').filter((one) => one.what === 'withdrawal'))
  expect(withdrawals.length).toBeGreaterThan(0)
  expect(withdrawals.filter((one) => !cards(world).of(one.peopleId).some((card) => card.wallet))).toEqual([])
  expect(withdrawals.filter(({ time }) => time.slice(11, 13) < '07' || time.slice(11, 13) >= '20')).toEqual([])
})

test('the wallet pays out what is there, and nothing before a debt is paid', () => {
  const world = createWorld()
  const balance = () => ledger(world).balance(mainDistributor, 'wallet')
  expect(() => withdraw(world, mainDistributor, 3207.81)).toThrow('可用余额不足')
  expect(() => withdraw(world, mainDistributor, 50_000.01)).toThrow('5万元')
  withdraw(world, mainDistributor, 3207.8)
  expect(balance()).toBe(0)
  // what was earned and is given back is missing now
  ledger(world).add({ time: stamp(world.now()), peopleId: mainDistributor, account: 'wallet', amount: -20, what: 'earning', trade: 'team' })
  settle(world, placeDebt(world, mainDistributor, debtOf(world, mainDistributor)).outTradeNo)
  expect([balance(), debtOf(world, mainDistributor).paymentAmount]).toEqual([0, 0])

  const debtor = 10000020
  const seen = debtOf(world, debtor)
  expect(() => withdraw(world, debtor, 1)).toThrow('欠款')
  expect(() => placeDebt(world, debtor, { ...seen, paymentAmount: 1 })).toThrow('金额已变化')
  const { outTradeNo } = placeDebt(world, debtor, seen)
  settle(world, outTradeNo)
  settle(world, outTradeNo)
  expect(debtOf(world, debtor).paymentAmount).toBe(0)
})

test('points run out on their own day, however late somebody looks, and the next ones are announced', () => {
  const world = createWorld()
  const expired = () => ledger(world).of(mainDistributor, 'stars').filter(({ what }) => what === 'expiry').map(({ time, amount }) => `${time.slice(0, 10)} ${amount}`)
  ledger(world).add({ time: '2025-06-18 10:00:00', peopleId: mainDistributor, account: 'stars', amount: -70, what: 'pay' })
  world.setNow('2026-02-20 12:00:00')
  expect(velstar(world).expiring(mainDistributor)).toBe('38个Velstar将于2026-03-09到期')
  world.setNow('2026-06-02 12:00:00')
  expect(expired()).toEqual(['2026-03-09 -38', '2026-06-01 -18'])
})

test('points come back whole, and no more of them than were used', () => {
  const world = createWorld()
  saveOrders(world, mainDistributor, { goodsId: 1001, orders: [{ address: '浙江省杭州市余杭区良渚街道玉鸟路8号', receiverName: '陈桂芳', receiverPhone: '13800001234', goodsPieces: 2 }] })
  const [order] = orders(world).all()
  settle(world, placePayment(world, mainDistributor, { orderNo: order!.orderNo }, 'messenger').outTradeNo)
  expect(order!.payment!.stars).toBe(11)
  expect([0.5, 0.5, 0.5].map((share) => ledger(world).payBack(order!, { share }))).toEqual([6, 5, 0])
})

test('wrong pay passwords are counted and lock until the next day', () => {
  const world = createWorld()
  const { check } = payPasswords(world)
  for (const count of ['1', '2', '3', '4', '5'])
    expect(() => check(mainDistributor, '000000')).toThrow(expect.objectContaining({ code: 'E010', message: count }))
  expect(() => check(mainDistributor, '123456')).toThrow(expect.objectContaining({ message: '5' }))
  world.setNow('2025-06-19 00:00:01')
  check(mainDistributor, '123456')
})

test('a card tells its bank by the first digits, and belongs to one member', () => {
  const world = createWorld()
  expect(cards(world).add(10000003, '6214 8375 1000 8836')).toMatchObject({ bankNo: '6214837510008836', bankName: '招商银行' })
  expect(() => cards(world).add(10000003, '6214837510008836')).toThrow('已添加')
  expect(() => cards(world).get(10000003, cards(world).of(mainDistributor)[0]!.id)).toThrow('不存在')
  expect(bankOf('9558804202107654')).toBeUndefined()
})

test('a newer code takes the place of the older one', () => {
  const { send, use } = codes(createWorld())
  const [first, second] = [send('bindCard', '13810000002'), send('bindCard', '13810000002')]
  expect(() => use('bindCard', '13810000002', '123456', first)).toThrow('验证码已失效')
  use('bindCard', '13810000002', '123456', second)
})

test('a code opens one door once', () => {
  const { send, use } = codes(createWorld())
  send('login', '13810000002')
  expect(() => use('pay', '13810000002', '123456')).toThrow('验证码已失效')
  expect(() => use('login', '13810000003', '123456')).toThrow('验证码已失效')
  expect(() => use('login', '13810000002', '654321')).toThrow('验证码不正确')
  use('login', '138 1000 0002', '123456')
  expect(() => use('login', '13810000002', '123456')).toThrow('验证码已失效')
})
