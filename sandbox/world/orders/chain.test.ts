import { beforeEach, expect, test } from 'vitest'
import { createWorld, type World } from '..'
import { beginning } from '../beginning'
import { goods, goodsRow } from '../goods'
import { messages } from '../messages'
import { letDaysPass } from '../days'
import { billOf, couponCarts, coupons, couponsForOrders, ledger, payByWallet, placePayment, priceCart, quote, releasePayment, settle } from '../money'
import {
  applyRefund, cancelOrder, checkOrder, commitOrder, confirmRefund, orderInFull, orderRow, orders, orderSummary, matchingOrders, matchingRefunds, refundBelow, refundRow,
  revokeRefund, saveOrders,
} from '.'

const shopkeeper = 10000003
const distributor = 10000002
const platform = 10000000
const alone = 10000004

let world: World
beforeEach(() => {
  world = createWorld()
  // what happens from now on is new to everybody
  beginning(world)
})

const line = (goodsPieces = 2, address = '浙江省杭州市余杭区良渚街道玉鸟路8号') =>
  ({ address, receiverName: '陈桂芳', receiverPhone: '138 0000 1234', goodsPieces })

function save(peopleId: number, goodsId: number, ...lines: ReturnType<typeof line>[]) {
  const count = saveOrders(world, peopleId, { goodsId, orders: lines.length ? lines : [line()] })
  return orders(world).all().slice(0, count).reverse()
}

/** What a member reads on the row, and which of its buttons they have. */
function seen(peopleId: number, orderNo: string) {
  const order = orders(world).all().find((one) => one.orderNo === orderNo)!
  if (!order.chain.includes(peopleId)) return 'nothing'
  const row = orderRow(world, order, peopleId)
  const flags = (['checkFlag', 'commitFlag', 'payFlag', 'delFlag', 'refundApplyFlag', 'refundConfirmFlag', 'refundRevokeFlag', 'refundLowerFlag', 'afterSaleFlag'] as const)
    .filter((flag) => row[flag] === '1')
    .map((flag) => flag.replace('Flag', ''))
  return [row.orderStatus, ...flags].join(' ')
}

test('an order goes up the chain, is paid once, and everybody owes and owns the right amount', () => {
  const stock = goods(world).get(1001).stock!
  const [order] = save(shopkeeper, 1001)
  const { orderNo } = order!
  const all = () => [shopkeeper, distributor, platform].map((peopleId) => seen(peopleId, orderNo))
  expect(goods(world).get(1001).stock).toBe(stock - 2)
  expect(all()).toEqual(['已对账 commit', 'nothing', 'nothing'])

  commitOrder(world, shopkeeper, orderNo)
  expect(all()).toEqual(['上家未对账', '未对账 check', 'nothing'])
  expect(() => commitOrder(world, shopkeeper, orderNo)).toThrow('订单状态已变化')
  expect(() => cancelOrder(world, shopkeeper, orderNo)).toThrow('订单状态已变化')

  checkOrder(world, distributor, orderNo)
  expect(all()).toEqual(['上家已对账', '已对账 pay', 'nothing'])
  expect(orderRow(world, order!, distributor)).toMatchObject({ goodsAmountCost: 116, goodsAmountReceivable: 132 })
  expect(orderRow(world, order!, shopkeeper)).toMatchObject({ goodsAmountCost: 132, goodsAmountReceivable: 158 })

  const { wallet, stars, due } = balances()
  // 116 less the reward of 1.74, the coupon of 10 and 11 points
  const placed = placePayment(world, distributor, { orderNo, useCoupon: true }, 'wallet')
  expect(placed.amount).toBe(93.26)
  expect(() => payByWallet(world, distributor, placed.bizOrderNo, '000000')).toThrow('验证码不正确')
  payByWallet(world, distributor, placed.bizOrderNo, '123456')
  settle(world, placed.outTradeNo)
  expect(balances()).toEqual({ wallet: round(wallet - 93.26), stars: stars - 11, due: round(due + 132) })
  expect(all()).toEqual(['上家已对账 refundApply', '上家已对账 refundApply', '已对账'])
  // it adds up to the cost; whoever hasn't paid doesn't learn of it
  expect([distributor, shopkeeper].map((asks) => orderInFull(world, order!, distributor, asks).processContent))
    .toEqual(['余额钱包付款￥93.26，优惠券￥10，Velstar￥11，优惠奖励￥1.74，等待产地仓发货', '已付款，等待产地仓发货'])

  world.setNow('2025-06-19 17:00:00')
  expect(all()).toEqual(['已发货 afterSale', '已发货 afterSale', '已发货'])
})

const round = (amount: number) => Math.round(amount * 100) / 100
const balances = () => ({
  wallet: ledger(world).balance(distributor, 'wallet'),
  stars: ledger(world).balance(distributor, 'stars'),
  due: ledger(world).owed(distributor, shopkeeper),
})

test('who has passed an order up hears that it was cancelled there', () => {
  const [order, own] = [save(shopkeeper, 1001)[0]!, save(shopkeeper, 1001)[0]!]
  commitOrder(world, shopkeeper, order.orderNo)
  cancelOrder(world, distributor, order.orderNo)
  cancelOrder(world, shopkeeper, own.orderNo)
  const told = (peopleId: number) => messages(world).notificationsFor(peopleId).filter((one) => one.title === '订单已取消').map((one) => one.summary)
  expect([told(shopkeeper), told(distributor)]).toEqual([[expect.stringMatching(/^林记鲜果取消了陈桂芳的阳山水蜜桃/)], []])
  expect(orderInFull(world, order, shopkeeper)).toMatchObject({ orderStatus: '已取消', processContent: '林记鲜果取消了订单' })
})

test('a payment is booked once, also where nobody has looked at the books before', () => {
  const [order] = save(distributor, 1001)
  settle(world, placePayment(world, distributor, { orderNo: order!.orderNo }, 'messenger').outTradeNo)
  const booked = (['stars', 'outside'] as const).flatMap((account) => ledger(world).of(distributor, account)).filter((one) => one.orderNo === order!.orderNo)
  expect(booked.map(({ account }) => account)).toEqual(['stars', 'outside'])
})

test('a refund runs up the chain and the money back down', () => {
  const [order] = save(shopkeeper, 1001)
  const { orderNo } = order!
  commitOrder(world, shopkeeper, orderNo)
  checkOrder(world, distributor, orderNo)
  const before = balances()
  settle(world, placePayment(world, distributor, { orderNo }, 'wallet').outTradeNo)
  orders(world).toWarehouse(order!)

  expect(applyRefund(world, shopkeeper, orderNo, 1)).toBe(false)
  const all = () => [shopkeeper, distributor, platform].map((peopleId) => seen(peopleId, orderNo))
  expect(all()).toEqual(['已导出 refundRevoke', '已导出 refundConfirm', '已导出'])
  expect(() => confirmRefund(world, platform, orderNo)).toThrow('无需您同意')
  const told = (peopleId: number) => messages(world).notificationsFor(peopleId).filter((one) => one.title.startsWith('退款') && one.createDate >= '2025-06-18 09:41:00').map((one) => one.title)
  expect([told(shopkeeper), told(distributor)]).toEqual([[], ['退款申请待处理']])
  confirmRefund(world, distributor, orderNo)
  confirmRefund(world, platform, orderNo)
  expect(order!.operations.slice(-2).map((one) => `${one.operateType} ${one.operatorName}`)).toEqual(['同意退款 林记鲜果', '退款 Velmora平台'])
  expect(balances()).toEqual({ ...before, due: round(before.due + 132) })
  expect(orderRow(world, order!, distributor)).toMatchObject({ refundStatus: '上家已退款/下家未退款', refundLowerFlag: '1' })
  refundBelow(world, distributor, orderNo)
  expect(balances()).toEqual(before)
  expect(orderRow(world, order!, shopkeeper).refundStatus).toBe('上家已退款')
  expect([told(shopkeeper), told(distributor)]).toEqual([['退款成功'], ['退款成功']])
})

test('money that was asked for again comes back once', () => {
  const [order] = save(shopkeeper, 1001)
  const { orderNo } = order!
  commitOrder(world, shopkeeper, orderNo)
  checkOrder(world, distributor, orderNo)
  settle(world, placePayment(world, distributor, { orderNo }, 'wallet').outTradeNo)
  applyRefund(world, shopkeeper, orderNo, 1)
  revokeRefund(world, shopkeeper, orderNo)
  applyRefund(world, shopkeeper, orderNo, 1)
  letDaysPass(world, '2025-06-20 09:41:00', shopkeeper)
  expect(ledger(world).of(distributor, 'wallet').filter((one) => one.orderNo === orderNo).map(({ what }) => what)).toEqual(['pay', 'refund'])
  expect(orderRow(world, order!, shopkeeper).refundStatus).toBe('上家已退款')
})

test('a refund names the money that comes back, and the coupon comes back with the last order', () => {
  // parts that don't come out even
  const saved = [...save(distributor, 1001, line(1)), ...save(distributor, 1001)]
  const orderNos = saved.map((one) => one.orderNo)
  settle(world, placePayment(world, distributor, { orderNos, useCoupon: true }, 'wallet').outTradeNo)
  const left = () => coupons(world).unused(distributor).length
  const [wallet, unused] = [balances().wallet, left()]

  applyRefund(world, distributor, orderNos[0], 1)
  expect(left()).toBe(unused)
  const row = refundRow(world, matchingRefunds(world, distributor, {})[0]!, distributor)
  const told = () => orderInFull(world, orders(world).find(orderNos[0]!)!, distributor, distributor).processContent
  expect(told()).toMatch(/^余额钱包付款.*，已原路退回，优惠券在一起付款的订单全部退款后返还$/)
  expect(round(balances().wallet - wallet)).toBe(round(row.goodsAmountCost - row.starsRefund - row.couponAmount))
  applyRefund(world, distributor, orderNos[1], 1)
  expect(left()).toBe(unused + 1)
  expect(told()).toMatch(/优惠券已返还$/)
})

test('who pays alone brings the distributor the difference, until it is refunded', () => {
  const [order] = save(alone, 1006)
  const earned = () => billOf(world, distributor, '2025-06-01', '2025-06-30').team.total
  const before = earned()
  settle(world, placePayment(world, alone, { orderNo: order!.orderNo }, 'messenger').outTradeNo)
  expect(round(earned() - before)).toBe(11)
  expect(applyRefund(world, alone, order!.orderNo, 4)).toBe(true)
  expect(earned()).toBe(before)
})

test.each([
  ['a whole group', 4001, 'C003', 3, 163],
  ['all deliveries', 3001, 'C002', 4, 166],
])('%s is paid and cancelled together, after a question', (_name, goodsId, code, count, price) => {
  const [first, ...others] = save(alone, goodsId, line(1))
  expect(others).toHaveLength(count - 1)
  const ask = { orderNo: first!.orderNo }
  const question = expect.objectContaining({ code })
  expect(() => quote(world, alone, ask)).toThrow(question)
  const priced = quote(world, alone, { ...ask, useCoupon: true, cycleConfirm: true, combinationConfirm: true })
  expect(priced).toMatchObject({ orderCount: count, orderAmount: price })
  // the coupon in use stands among those that can be chosen
  expect(couponsForOrders(world, alone, [first!.orderNo]).map(({ id }) => id)).toContain(priced.userCouponId)
  expect(() => cancelOrder(world, alone, first!.orderNo)).toThrow(question)
  cancelOrder(world, alone, first!.orderNo, true)
  expect(others.map((one) => one.lapsed)).toEqual(others.map(() => 'cancelled'))
})

test.each([
  ['a group as its page says', 4001, '辽宁省大连市中山区港湾街7号', 6, '顺丰速运(冷链)，京东快递（冷链）'],
  ['nothing by a courier that turns back before the village', 1006, '浙江省杭州市余杭区瓶窑镇凤都路8号', 0, '中通快递'],
])('sends %s', (_name, goodsId, address, freight, couriers) => {
  const made = saveOrders(world, alone, { goodsId, orders: [line(2, address)] })
  const rows = orders(world).all().slice(0, made).map((one) => orderRow(world, one, alone))
  expect(rows.reduce((sum, one) => sum + one.goodsAmountShipping, 0)).toBe(freight)
  expect(new Set(rows.map((one) => one.supportExpress))).toEqual(new Set([couriers]))
})

test('what can only be paid together is submitted and reconciled together', () => {
  const [first, ...others] = save(shopkeeper, 4001, line(1))
  expect(commitOrder(world, shopkeeper, others[0]!.orderNo)).toBe(3)
  expect(checkOrder(world, distributor, first!.orderNo)).toBe(3)
  expect(quote(world, distributor, { orderNo: first!.orderNo, combinationConfirm: true }).orderCount).toBe(3)
})

test.each([
  [1005, [line(5)], 'E003', '库存不足'],
  [1001, [line(), line(1, '浙江省宁波市余杭区玉鸟路8号')], 'A001', '第2条地址不正确'],
  [1001, [line(1, '新疆维吾尔自治区喀什地区喀什市人民路1号')], 'E001', '第1条收货地区不在该商品的配送范围内'],
  [4001, [line(1, '新疆维吾尔自治区喀什地区喀什市人民路1号')], 'E001', '第1条收货地区不在该商品的配送范围内'],
  [1303, [line(3)], 'E001', '第1条数量应为2的倍数'],
  [1018, [line()], 'E006', '商品已下架'],
])('goods %i with %j is refused', (goodsId, lines, code, message) => {
  const before = orders(world).all().length
  expect(() => save(alone, goodsId, ...lines)).toThrow(expect.objectContaining({ code, message }))
  expect(orders(world).all()).toHaveLength(before)
})

test('a box isn’t sold while one of its fruits is off sale', () => {
  const box = goods(world).get(4001)
  goods(world).sell(goods(world).get(box.parts[1]), 0)
  expect(goodsRow(world, box, alone).stock).toBe(0)
  expect(() => save(alone, box.id, line())).toThrow('商品已下架')
})

test('the bill takes as many Velstar as the orders offer, freight or not', () => {
  const made = save(alone, 1001, line(1), line(1, '甘肃省兰州市城关区朝阳街335号'))
  expect(made.map((one) => one.freight)).toEqual([0, 8])
  expect(made.map((one) => orderRow(world, one, alone).starNum)).toEqual([6, 6])
  expect(quote(world, alone, { orderNos: made.map((one) => one.orderNo) }).starsToUse).toBe(12)
  // 30 % of 212 yuan, of which the member has 40
  const [mutton] = save(alone, 1402, line(2))
  expect(orderRow(world, mutton!, alone).starNum).toBe(40)
  expect(quote(world, alone, { orderNo: mutton!.orderNo }).starsToUse).toBe(40)
  // whose orders are paid for by the member above has Velstar, too
  expect(orderRow(world, save(10000003, 1001, line())[0]!, 10000003).starNum).toBe(0)
})

test('the same goods cost the same as an order and in the cart of a coupon, however far they go', () => {
  const address = '甘肃省兰州市城关区朝阳街335号'
  const [order] = save(distributor, 1001, line(2, address))
  const [held] = coupons(world).mine(distributor)
  couponCarts(world).add({ peopleId: distributor, userCouponId: held!.id, goodsId: 1001, goodsPieces: 2 })
  const couponCartIds = couponCarts(world).of(distributor).map((one) => String(one.id))
  const { summary } = priceCart(world, distributor, { couponCartIds, address, userCouponId: '', useCoupon: true })
  const bill = quote(world, distributor, { orderNo: order!.orderNo, useCoupon: true })
  expect(summary.freightFee).toBe(16)
  expect([bill.discount, bill.couponName, bill.starsToUse, bill.paymentAmount]).toEqual([1.74, '满100减10', 11, 109.26])
  expect([summary.totalDiscount, summary.userCouponId, summary.starsToUse, summary.paymentAmount]).toEqual([bill.discount, bill.userCouponId, bill.starsToUse, bill.paymentAmount])
})

test('unpaid orders lapse after a day and give their goods back; a released payment pays nothing', () => {
  const [order] = save(alone, 1001)
  const { outTradeNo } = placePayment(world, alone, { orderNo: order!.orderNo }, 'messenger')
  releasePayment(world, outTradeNo)
  expect(() => settle(world, outTradeNo)).toThrow('支付已取消')
  world.setNow('2025-06-19 09:00:00')
  const stock = goods(world).get(1001).stock!
  world.setNow('2025-06-19 09:42:00')
  expect(seen(alone, order!.orderNo)).toBe('已失效 del')
  expect(goods(world).get(1001).stock).toBeGreaterThan(stock)
})

test.each([['single goods', 1001], ['a group', 4001], ['four deliveries', 3001]])('%s that nobody pays for are in stock again as before', (_kind, id) => {
  const stock = () => [id, ...goods(world).get(id).parts].map((one) => goods(world).get(one).stock)
  const before = stock()
  const made = save(alone, id, line(), line())
  expect(stock()).toEqual(before.map((pieces) => pieces! - 4))
  for (const one of made) if (!one.lapsed) cancelOrder(world, alone, one.orderNo, true)
  expect(stock()).toEqual(before)
})

test('the distributor finds a day of work', () => {
  const note = (orderStatus: string, more = {}) =>
    orderSummary(world, distributor, { orderStatus, dateFrom: '2025-05-18', dateTo: '2025-06-18', invalidStatus: '0', ...more })
  expect(note('2')).toMatchObject({ orderCount: 24, goodsPieces: 38, involid1: 3, status1Pieces: expect.any(Number) })
  expect(['1', '3,4', '5', '6'].map((status) => note(status).orderCount)).toEqual([6, 9, 16, 160])
  const priced = quote(world, distributor, { useCoupon: true, orderNos: matchingOrders(world, distributor, { orderStatus: '2', invalidStatus: '0' }).map((one) => one.orderNo) })
  expect(priced).toMatchObject({ orderCount: 24, couponDiscount: 30 })
  expect(ledger(world).balance(distributor, 'wallet')).toBe(3207.8)
})
