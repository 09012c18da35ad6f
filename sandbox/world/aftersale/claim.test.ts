import { expect, test } from 'vitest'
import { createWorld, passTo } from '..'
import { messages } from '../messages'
import { ledger } from '../money'
import { orderRow, orders, ordersForBuyer } from '../orders'
import { afterSales, agreeCase, caseInFull, caseSummary, checkClaimTime, claimableOrder, fileClaim, refundCaseBelow, refuseCase, revokeCase } from '.'

const [shopkeeper, distributor, platform] = [10000003, 10000002, 10000000]

/** An order of the shopkeeper that the distributor paid, sent so many days ago. */
function sent(world: ReturnType<typeof createWorld>, days: number, withFreight = false) {
  const order = orders(world).all().find((one) =>
    one.stage === 'shipped' && one.chain[0] === shopkeeper && one.chain.length === 3 && (!withFreight || one.freight > 0) && !afterSales(world).ofOrder(one).length)!
  order.sendTime = `2025-06-${18 - days} 09:00:00`
  return order
}

test('a claim goes up the chain, and its part of the money comes back down', () => {
  const world = createWorld()
  const order = sent(world, 2, true)
  const claim = {
    orderNo: order.orderNo, trackingNos: order.parcels.map((one) => one.trackingNo), afterSaleReasonLpj: '7',
    afterSalePercent1: 12, afterSalePercent2: 3, customerRequirement: '2', evidenceImageUrls: ['a.png'],
  }
  const balance = () => ledger(world).balance(distributor, 'wallet') + ledger(world).balance(distributor, 'outside')
  const [before, owed] = [balance(), ledger(world).owed(distributor, shopkeeper)]
  const one = fileClaim(world, shopkeeper, 2, claim)
  const all = () => [shopkeeper, distributor, platform].map((peopleId) => {
    const { agentStatus, agreeFlag, revokeFlag } = caseInFull(world, one, peopleId)
    return [agentStatus, agreeFlag === '1' && 'agree', revokeFlag === '1' && 'revoke'].filter(Boolean).join(' ')
  })
  expect(all()).toEqual(['已提交 revoke', '待处理 agree', ''])
  expect(() => fileClaim(world, shopkeeper, 2, claim)).toThrow('运单正在售后中')
  expect(() => agreeCase(world, platform, one.id)).toThrow('售后单不存在')

  agreeCase(world, distributor, one.id)
  expect(all()).toEqual(['已提交', '已提交 revoke', '待处理 agree'])
  agreeCase(world, platform, one.id)
  expect(balance()).toBeCloseTo(before + order.payment!.amount / 4, 1)
  expect(caseInFull(world, one, distributor)).toMatchObject({ refundSuccessTimeParent: one.endTime, refundLowerFlag: 1 })
  const [back, received] = [distributor, shopkeeper].map((peopleId) => caseInFull(world, one, peopleId))
  refundCaseBelow(world, distributor, one.id)
  expect(owed - ledger(world).owed(distributor, shopkeeper)).toBeCloseTo(back!.goodsAmountRefund, 2)
  expect(received!.goodsAmountReceivable).toBe(back!.goodsAmountRefund)
  expect(() => refundCaseBelow(world, distributor, one.id)).toThrow('无需退款下家')
})

test('everybody whose turn it is hears of a claim, and of money only where there was some', () => {
  const world = createWorld()
  const order = sent(world, 2)
  const heard = (peopleId: number) => messages(world).notificationsFor(peopleId).filter(({ title }) => title.startsWith('售后')).map(({ title, summary }) => title + summary.slice(summary.lastIndexOf('，')))
  const one = fileClaim(world, shopkeeper, 2, { orderNo: order.orderNo, trackingNos: order.parcels.map(({ trackingNo }) => trackingNo), afterSaleReasonLpj: '7', afterSalePercent1: 10, afterSalePercent2: 3, customerRequirement: '2' })
  expect(heard(distributor)).toEqual(['售后申请待处理，请处理。'])
  agreeCase(world, distributor, one.id)
  // a coupon was worth all of it
  Object.assign(order.payment!, { amount: 0, stars: 0 })
  agreeCase(world, platform, one.id)
  expect(one.processes[0]!.processContent).toContain('由优惠券全部抵扣')
  expect(caseInFull(world, one, distributor).goodsAmountReceivable).toBe(0)
  expect([heard(shopkeeper), heard(distributor)]).toEqual([['售后已完结，处理结果请查看。'], ['售后已完结，请在“售后管理”中退款下家。']])
})

test('what a distributor claims for a shopkeeper, the shopkeeper can follow and gets in the end', () => {
  const world = createWorld()
  const order = sent(world, 2)
  const one = fileClaim(world, distributor, 2, {
    orderNo: order.orderNo, trackingNos: order.parcels.map(({ trackingNo }) => trackingNo), afterSaleReasonLpj: '7', afterSalePercent1: 10, afterSalePercent2: 3, customerRequirement: '2',
  })
  const read = (peopleId: number) => {
    const { agentStatus, revokeFlag, commitFromPeopleName, refundLowerFlag } = caseInFull(world, one, peopleId)
    return [agentStatus, revokeFlag, commitFromPeopleName, refundLowerFlag]
  }
  expect([read(shopkeeper), read(distributor)]).toEqual([['已提交', '0', '林记鲜果', 0], ['已提交', '1', '林记鲜果', 0]])
  expect(() => revokeCase(world, shopkeeper, one.id)).toThrow()
  agreeCase(world, platform, one.id)
  expect(read(distributor)).toEqual(['已完结', '0', '林记鲜果', 1])
  refundCaseBelow(world, distributor, one.id)
  expect(caseInFull(world, one, shopkeeper)).toMatchObject({ agentStatus: '已完结', refundStatus: 0, refundSuccessTimeParent: expect.stringMatching(/^2025/) })
})

test('what weighs too little is made good by what is missing', () => {
  const world = createWorld()
  const order = sent(world, 2)
  const claim = { orderNo: order.orderNo, trackingNos: order.parcels.map(({ trackingNo }) => trackingNo), afterSaleReasonLpj: 8, afterSalePercent1: 10, afterSalePercent2: 8, customerRequirement: '2' }
  const one = fileClaim(world, shopkeeper, 2, claim)
  expect(one.share).toBeCloseTo(0.2)
  expect(caseInFull(world, one, shopkeeper).afterSalePercent).toBe('应收到10斤，实际收到8斤')
})

test('a parcel brings its money back once, whatever is claimed for it', () => {
  const world = createWorld()
  const order = sent(world, 2)
  const claim = (bad: number) => {
    const one = fileClaim(world, shopkeeper, 2, {
      orderNo: order.orderNo, trackingNos: order.parcels.map(({ trackingNo }) => trackingNo), afterSaleReasonLpj: '7', afterSalePercent1: 12, afterSalePercent2: bad, customerRequirement: '2',
    })
    agreeCase(world, distributor, one.id)
    agreeCase(world, platform, one.id)
    return one.share
  }
  expect([claim(9), claim(12)]).toEqual([0.75, 0.25])
  expect(() => claim(1)).toThrow('不能重复申请')
})

test('what is sent again stands with the order, can be claimed for in its turn, and brings no more than was paid', () => {
  const world = createWorld()
  const order = sent(world, 2)
  order.parcels = order.parcels.slice(0, 1)
  const claim = (trackingNo: string, customerRequirement: string, spoilt: number) => {
    const one = fileClaim(world, shopkeeper, 2, { orderNo: order.orderNo, trackingNos: [trackingNo], afterSaleReasonLpj: '7', customerRequirement, afterSalePercent1: 10, afterSalePercent2: spoilt })
    agreeCase(world, distributor, one.id)
    agreeCase(world, platform, one.id)
    return one
  }
  const open = () => claimableOrder(world, order).orderTrackings.map(({ trackingNo }) => trackingNo)
  const [first = ''] = open()
  expect(claim(first, '2', 4).share).toBe(0.4)
  const [again = ''] = (claim(first, '1', 3), open())
  expect(again).not.toBe(first)
  expect(orderRow(world, order, shopkeeper).orderTrackings.map(({ trackingNo }) => trackingNo)).toEqual([first, again])
  expect(ordersForBuyer(world, { keyword: again, peopleId: String(shopkeeper) })).toEqual([order])
  expect(claim(again, '2', 10).share).toBeCloseTo(0.6)
  expect(() => claim(again, '2', 1)).toThrow('不能重复申请')
})

test('each parcel of an order has its own time, whatever else is on its way', () => {
  const world = createWorld()
  const order = sent(world, 2)
  const [first, other] = [order.parcels[0]!, { ...order.parcels[0]!, trackingNo: 'YT8000000001' }]
  order.parcels = [first, other]
  const claim = ({ trackingNo }: { trackingNo: string }, customerRequirement = '2') =>
    fileClaim(world, shopkeeper, 2, { orderNo: order.orderNo, trackingNos: [trackingNo], afterSaleReasonLpj: '7', customerRequirement, afterSalePercent1: 10, afterSalePercent2: 3 })
  const again = claim(first, '1')
  agreeCase(world, distributor, again.id)
  agreeCase(world, platform, again.id)
  revokeCase(world, shopkeeper, claim(other).id)
  passTo(world, '2025-06-20 12:00:00')
  expect(() => claim(other)).toThrow('已超过理赔件的申请时效')
  expect(claim(again.resent!).state).toBe('open')
})

test('what is claimed for goods in several kinds adds up by what each is worth; the parcel is paid back once', () => {
  const world = createWorld()
  const order = sent(world, 2)
  const trackingNos = order.parcels.map(({ trackingNo }) => trackingNo)
  const part = (subName: string, afterSaleReasonLpj: string, ratio: number, afterSalePercent1: string, afterSalePercent2: string) =>
    ({ subName, afterSaleReasonLpj, ratio, afterSalePercent1, afterSalePercent2, afterSaleDesc: '', evidenceImageUrls: [] })
  function claim(...goodsSubDS: ReturnType<typeof part>[]) {
    const one = fileClaim(world, shopkeeper, 2, {
      orderNo: order.orderNo, trackingNos, afterSaleReasonLpj: '8', customerRequirement: '2', afterSalePercent1: null, afterSalePercent2: null, goodsSubDS,
    })
    agreeCase(world, distributor, one.id)
    agreeCase(world, platform, one.id)
    return one
  }
  const first = claim(part('苹果', '7', 60, '10', '5'), part('香梨', '8', 40, '10', '8'))
  expect(first.share).toBeCloseTo(0.38)
  expect(caseInFull(world, first, shopkeeper).afterSalePercent).toBe('苹果共收到10个，其中需理赔5个；香梨应收到10斤，实际收到8斤')
  expect(claim(part('苹果', '7', 60, '10', '10')).share).toBeCloseTo(0.6)
  expect(claim(part('香梨', '7', 40, '10', '10')).share).toBeCloseTo(0.02)
})

test('a claim that waits since before today brings money, too', () => {
  const world = createWorld()
  const one = afterSales(world).all().find(({ state, chain, at, reason }) => state === 'open' && chain[at] === distributor && reason === '7')!
  const balance = () => ledger(world).balance(distributor, 'wallet') + ledger(world).balance(distributor, 'outside')
  const before = balance()
  agreeCase(world, distributor, one.id)
  agreeCase(world, platform, one.id)
  expect(balance()).toBeGreaterThan(before)
})

test('whoever passed a case on may take it back until the next one decides', () => {
  const world = createWorld()
  const order = sent(world, 3)
  const one = fileClaim(world, shopkeeper, 1, { orderNo: order.orderNo, trackingNos: [order.parcels[0]!.trackingNo], afterSaleReasonWtj: 2 })
  agreeCase(world, distributor, one.id)
  expect(() => revokeCase(world, shopkeeper, one.id)).toThrow('上家已处理')
  revokeCase(world, distributor, one.id)
  refuseCase(world, distributor, one.id, '客户已收到')
  expect(caseInFull(world, one, shopkeeper)).toMatchObject({ agentStatus: '已关闭', processContent: '已拒绝：客户已收到' })
})

test.each([
  [1, 1, undefined],
  [1, 8, 'E002'],
  [2, 2, undefined],
  [2, 4, 'E002'],
] as const)('a case of type %i, %i days after the parcels left: %s', (type, days, code) => {
  const world = createWorld()
  const check = () => checkClaimTime(world, shopkeeper, sent(world, days).orderNo, type)
  if (code) expect(check).toThrow(expect.objectContaining({ code }))
  else expect(check).not.toThrow()
})

test('the distributor has cases in every state', () => {
  const world = createWorld()
  for (const agentStatus of ['1', '2', '3', '4'])
    expect(caseSummary(world, distributor, { agentStatus }).afterSaleCountTotal, agentStatus).toBeGreaterThan(0)
})
