import { expect, test } from 'vitest'
import { createWorld } from '.'
import { afterSales } from './aftersale'
import { buyers } from './buyers'
import { dayOf, hoursAfter, stamp } from './calendar'
import { contacts } from './contacts'
import { isInSeason } from './goods/seasons'
import { invoices } from './invoices'
import { ledger, sum } from './money'
import { shopSales } from './money/shopSales'
import { letDaysPass } from './neighbours'
import { consumerOrders, orders } from './orders'
import { piecesOf } from './orders/groups'
import { people } from './people'
import { rankings } from './rankings'
import { regions } from './regions'

const twice = (all: string[]) => all.filter((one, i) => all.indexOf(one) !== i)

test('money that the member on the phone has to pass on waits for them; who gives the phone away does it after that', () => {
  const world = createWorld()
  const passed = () => afterSales(world).all()
    .filter(({ chain, paidBack }) => chain.length === 3 && chain[1] === 10000002 && paidBack[10000002] && paidBack[10000002] < '2025-07-03').map((one) => one.paidBack[one.chain[0]!] ?? '')
  const before = passed()
  expect(before).toContain('')
  letDaysPass(world, '2025-07-02 09:41:00', 10000002)
  expect(passed().filter(Boolean)).toEqual(before.filter(Boolean))
  letDaysPass(world, '2025-07-04 09:41:00', 10000003)
  expect(passed()).not.toContain('')
  expect(passed().filter((time) => !before.includes(time) && time < '2025-07-02 09:41:00')).toEqual([])
})

test('what customers order day by day is paid for by members whom nobody plays', () => {
  const world = createWorld()
  for (const day of ['19', '20', '21', '22']) letDaysPass(world, `2025-06-${day} 09:41:00`, 10000014)
  expect(orders(world).since().filter(({ lapsed }) => lapsed)).toEqual([])
  expect(orders(world).since().filter(({ stage }) => stage === 'shipped').length).toBeGreaterThan(0)
})

test.each([
  [[]], [['2025-06-19 09:41:00', '2025-06-20 09:41:00', '2025-08-02 12:00:00']],
])('after the days %j an accountant and a neighbour find nothing that can\'t be true', (days) => {
  const world = createWorld()
  for (const [i, day] of days.entries()) letDaysPass(world, day, [10000002, 10000003][i % 2]!)
  const now = stamp(world.now())
  const members = people(world).all().filter((one) => one.level === 2 || one.level === 3)

  const all = orders(world).all()
  for (const { orderNo, chain, goodsId, commitTime, payment, presetSendTime, exportTime, sendTime, address } of all) {
    // every goods says that it leaves on the next day at the latest
    if (sendTime) expect(sendTime.slice(0, 10) <= [presetSendTime, dayOf(hoursAfter(payment!.time, 24))].sort()[1]!, `${orderNo} ${sendTime}`).toBe(true)
    expect(isInSeason(goodsId, commitTime), `${orderNo} ${goodsId}`).toBe(true)
    const steps = [people(world).get(chain[0]).applyTime, commitTime, payment?.time, exportTime, sendTime, now].filter(Boolean)
    expect(steps, orderNo).toEqual([...steps].sort())
    expect(regions(world).locate(address), address).toMatchObject({ province: {}, city: {}, area: {} })
  }
  const inShops = [...consumerOrders(world).map((one) => ({ ...one, time: one.commitTime })), ...shopSales(world).all().map((one) => ({ ...one, time: one.paidTime }))]
  for (const { orderNo, paidTime, sendTime } of shopSales(world).all()) expect(sendTime.slice(0, 10), orderNo).toBe(dayOf(hoursAfter(paidTime, 24)))
  for (const { goodsId, time } of inShops) expect(isInSeason(goodsId, time), `${goodsId} on ${time}`).toBe(true)
  expect(twice(all.flatMap(({ parcels }) => parcels.map((one) => one.trackingNo)))).toEqual([])

  // whoever paid has paid for what they kept: all else came back, once
  const moved = new Map<string, number>()
  for (const { peopleId } of members)
    for (const { orderNo, what, amount } of (['wallet', 'outside'] as const).flatMap((account) => ledger(world).of(peopleId, account)))
      if (what === 'pay' || what === 'refund') moved.set(`${peopleId} ${orderNo}`, (moved.get(`${peopleId} ${orderNo}`) ?? 0) + amount)
  const claimed = new Map<string, number>()
  for (const { orderNo, state, share } of afterSales(world).all()) if (state === 'done') claimed.set(orderNo, (claimed.get(orderNo) ?? 0) + share)
  for (const { orderNo, payment, stage } of all) {
    const kept = stage === 'refunded' ? 0 : 1 - (claimed.get(orderNo) ?? 0)
    if (payment) expect(Math.abs((moved.get(`${payment.peopleId} ${orderNo}`) ?? 0) + payment.amount * kept), orderNo).toBeLessThan(0.02)
  }

  // what the workbench counts is what the rankings of the country and of the own team say
  const { from, to } = rankings(world).month()
  const teams = rankings(world).sales({ from, to, teams: true })
  for (const { peopleId } of members.filter((one) => one.level === 2 && !one.subId)) {
    const sold = piecesOf(contacts(world).sales(peopleId, from, to))
    expect(teams.find((one) => one.peopleId === peopleId)?.score ?? 0, `${peopleId}`).toBe(sold)
    expect(sum(...rankings(world).sales({ from, to, ownTeam: peopleId }).map(({ score }) => score)), `${peopleId}`).toBe(sold)
  }

  for (const { peopleId, nickName, applyTime } of members) {
    const own = buyers(world).of(peopleId)
    expect(twice(own.map(({ name }) => name)), nickName).toEqual([])
    const book = ledger(world).of(peopleId, 'wallet').sort((one, other) => (one.settleTime < other.settleTime ? -1 : 1))
    expect(book.filter(({ time }) => time < applyTime || time > now), nickName).toEqual([])
    let balance = 0
    for (const one of book) expect((balance = sum(balance, one.amount)), `${nickName} ${one.settleTime}`).toBeGreaterThanOrEqual(0)
    expect(invoices(world).of(peopleId).filter((one) => one.applyTime > now), nickName).toEqual([])
  }
  expect(twice(members.flatMap(({ peopleId }) => buyers(world).of(peopleId).map(({ phone }) => phone)))).toEqual([])
  expect(twice(members.map(({ identity }) => identity?.idNo ?? '').filter(Boolean))).toEqual([])
})
