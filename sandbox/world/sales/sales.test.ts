import { beforeAll, expect, test } from 'vitest'
import { createWorld, type World } from '..'
import { ledger, placePayment, settle, sum } from '../money'
import { applyRefund, orders, orderSummary, saveOrders } from '../orders'
import { buyers } from '../buyers'
import { contacts } from '../contacts'
import { people, root, teamLeader } from '../people'
import { rankings } from '../rankings'
import { amountsOf, dailySales, nextDay, salesLines } from '.'
import { billOf } from './figures'

let world: World
beforeAll(() => void (world = createWorld()))
const today = '2025-06-18'

test.each([10000002, 10000005, 10000004, teamLeader, teamLeader + 101, 10000001])('what %i finds in the order list is what the sales say', (peopleId) => {
  const role = peopleId === 10000001 ? root : peopleId
  for (const [orderStatus, dateFrom, dateTo] of [['6', '2025-04-20', today], ['6', '2025-06-10', '2025-06-12'], ['5', '2025-06-01', today],
    // before the orders on record, and where they begin
    ['6', '2024-03-01', '2024-03-31'], ['6', '2025-03-10', '2025-03-25']] as const) {
    const listed = orderSummary(world, peopleId, { orderStatus, dateFrom, dateTo })
    const lines = salesLines(world, { from: '2024-02-01', to: today, peopleId }).filter((one) => {
      const day = (orderStatus === '6' ? one.sendTime : one.sendTime ? '' : one.exportTime).slice(0, 10)
      // what is bought in the shop stands in the statement; among the orders only for staff, as far back as it has a number
      return (one.payerId || (role === root && one.orderNo)) && !one.refunded && day >= dateFrom && day <= dateTo
    })
    const amounts = lines.map((one) => amountsOf(one, role))
    expect(lines.length, `${orderStatus} ${dateFrom}`).toBe(listed.orderCount)
    expect(sum(...lines.map((one) => one.goodsPieces))).toBe(listed.goodsPieces)
    expect(sum(...lines.map((one) => one.freight))).toBe(listed.goodsAmountShipping)
    expect(sum(...amounts.map((one) => one.cost))).toBe(listed.goodsAmountCost)
    expect(sum(...amounts.map((one) => one.receivable))).toBe(listed.goodsAmountReceivable)
  }
})

test.each([10000002, 10000004, teamLeader])('the bill of %i is what their money says: what left for orders, and came back for refunds and claims', (peopleId) => {
  const lines = salesLines(world, { from: '2025-05-01', to: today, peopleId }).filter((one) => one.payerId === peopleId)
  const numbers = new Set(lines.map((one) => one.orderNo))
  const moved = (['wallet', 'outside'] as const).flatMap((account) => ledger(world).of(peopleId, account)).filter((one) => numbers.has(one.orderNo) && !one.trade)
  const total = (what: string) => sum(...moved.filter((one) => one.what === what).map((one) => one.amount))
  const freight = (some: typeof lines) => sum(...some.map((one) => one.freight))
  const { payOrder, refundOrder, afterSale } = billOf(lines, peopleId)
  expect(afterSale.count).toBeGreaterThan(0)
  expect(sum(payOrder.expenses, freight(lines))).toBe(-total('pay'))
  expect(sum(refundOrder.income, afterSale.income, freight(lines.filter((one) => one.refunded)))).toBe(total('refund'))
})

test('three years of days add up to their lines, without a gap where the orders on record begin', () => {
  const years = { from: '2022-06-19', to: today, peopleId: teamLeader }
  const days = dailySales(world, years)
  const lines = salesLines(world, years)
  expect(days).toHaveLength(1096)
  expect(sum(...days.map((one) => one.orderCount))).toBe(lines.length)
  expect(sum(...days.map((one) => one.paid))).toBe(sum(...lines.map((one) => one.paid)))
  const begin = lines.find((one) => one.orderNo)!.commitTime.slice(0, 10)
  const around = (from: number, to: number) =>
    sum(...dailySales(world, { from: nextDay(begin, from), to: nextDay(begin, to), peopleId: teamLeader }).map((one) => one.orderCount))
  expect(around(-30, -1) / around(0, 29)).toBeGreaterThan(0.6)
  expect(around(-30, -1) / around(0, 29)).toBeLessThan(1.6)

  // another day asks for the same past
  const later = createWorld()
  later.setNow('2025-06-19 12:00:00')
  const spring = { from: '2024-03-01', to: '2024-03-31' }
  expect(dailySales(world, spring)).toEqual(dailySales(world, spring))
  expect(sum(...dailySales(world, spring).map((one) => one.orderCount))).toBeGreaterThan(30)
})

test('a shop sells more at weekends, and its last days are like those before them', () => {
  const days = dailySales(world, { from: '2024-06-18', to: '2025-06-17', peopleId: teamLeader })
  const perDay = (some: typeof days) => sum(...some.map((one) => one.goodsPieces)) / some.length
  const on = (...weekdays: number[]) => perDay(days.filter(({ day }) => weekdays.includes(new Date(day).getDay())))
  expect(on(0, 6) / on(1, 2, 3)).toBeGreaterThan(1.3)
  for (const peopleId of [10000002, 10000003, teamLeader]) {
    // since customers can buy in the shop
    const own = dailySales(world, { from: '2025-05-07', to: '2025-06-17', peopleId })
    const ratio = perDay(own.slice(-10)) / perDay(own.slice(0, -10))
    expect(Math.max(ratio, 1 / ratio), `${peopleId}`).toBeLessThan(1.5)
  }
})

test('what cost nothing but a coupon is no sale any more once it was given back', () => {
  const own = createWorld()
  const seller = 10000004
  saveOrders(own, seller, { goodsId: 1015, orders: [{ address: '浙江省杭州市余杭区良渚街道玉鸟路8号', receiverName: '陈桂芳', receiverPhone: '13800001234', goodsPieces: 1 }] })
  const { orderNo } = orders(own).all()[0]!
  const placed = placePayment(own, seller, { orderNo, useCoupon: true }, 'nothing')
  settle(own, placed.outTradeNo)
  applyRefund(own, seller, orderNo, 1)
  const line = salesLines(own, { from: today, to: today, peopleId: seller }).find((one) => one.orderNo === orderNo)
  expect([placed.amount, line]).toMatchObject([0, { refunded: true }])
})

test('what a distributor below another pays alone counts for the team above, wherever it is counted', () => {
  const own = createWorld()
  const [above, below] = [10000002, 10000009]
  people(own).get(below).payFlag = 1
  saveOrders(own, below, { goodsId: 1015, orders: [{ address: '浙江省杭州市余杭区良渚街道玉鸟路8号', receiverName: '陈桂芳', receiverPhone: '13800001234', goodsPieces: 20 }] })
  settle(own, placePayment(own, below, { orderNo: orders(own).all()[0]!.orderNo }, 'messenger').outTradeNo)
  const ranked = rankings(own).sales({ from: today, to: today, teams: true }).find((one) => one.peopleId === above)!
  expect(sum(...contacts(own).sales(above, today, today).map((one) => one.goodsPieces))).toBe(ranked.score)
})

test('of 45 customers some are busy, some have been quiet for one, two or three months, some came once', () => {
  expect(people(world).below(teamLeader)).toHaveLength(25)
  const lines = salesLines(world, { from: '2024-05-18', to: today }).filter((one) => one.chain[0] === teamLeader)
  const quiet = buyers(world).of(teamLeader).map(({ phone }) => {
    const own = lines.filter((one) => one.buyerPhone === phone)
    const days = (Date.parse(today) - Date.parse(own.at(-1)?.commitTime.slice(0, 10) ?? '2024-01-01')) / 864e5
    return own.length === 1 ? 'once' : days < 7 ? 'this week' : days < 30 ? 'this month' : days < 60 ? '30' : days < 90 ? '60' : '90'
  })
  const count = (group: string) => quiet.filter((one) => one === group).length
  expect(quiet).toHaveLength(45)
  for (const group of ['once', 'this week', 'this month', '30', '60', '90']) expect(count(group), group).toBeGreaterThan(1)
})
