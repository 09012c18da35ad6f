import { beforeAll, expect, test } from 'vitest'
import { createWorld, type World } from '..'
import { ledger, placePayment, settle, sum } from '../money'
import { applyRefund, orders, orderSummary, saveOrders } from '../orders'
import { contacts } from '../contacts'
import { people, root, teamLeader } from '../people'
import { rankings } from '../rankings'
import { amountsOf, salesLines } from '.'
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
