import type { Choice } from '../../src/core/servers/dictionary'
import {
  afterSales, agreeCase, caseInFull, casePage, caseRow, caseSummary, caseWords, checkClaimTime, claimableOrder, fileClaim,
  matchingCases, refundCaseBelow, refuseCase, revokeCase, waitingCases, type Claim,
} from '../world/aftersale'
import { invoices } from '../world/invoices'
import type { World } from '../world'
import { recordWords } from '../world/contacts'
import { earnedOrder, orders } from '../world/orders'
import { brief, Refusal, said, type Answer, type Answers, type Ask } from './answer'

const choices = (words: Record<string, string>): Choice[] => Object.entries(words).map(([value, label]) => ({ value, label }))
const dictionary: Partial<Record<string, Choice[]>> = {
  annc_type: [['1', '活动'], ['2', '规则'], ['3', '发货'], ['4', '售后'], ['5', '培训'], ['6', '系统'], ['8', '喜报'], ['7', '其他']]
    .map(([value = '', label = '']) => ({ value, label })),
  after_sale_reason_wtj: choices(caseWords.notReceived),
  customer_requirement: choices(caseWords.wishes),
  ...Object.fromEntries(Object.entries(recordWords).map(([type, words]) => [type, choices(words)])),
  refund_reason: choices({ 1: '收益没有达到预期', 2: '没有时间经营', 3: '身边的人不需要', 99: '其他' }),
  live_url: choices({ 'https://live.velmora.example/orchard': '果园直播间', 'https://live.velmora.example/market': '市集直播间' }),
}

const claim = (afterSaleType: 1 | 2): Answer => ({ world, peopleId, body }) => {
  fileClaim(world, peopleId, afterSaleType, body as Claim)
  return said('提交成功')
}
/** It took back a part of what the member had earned. */
function earnedCase(world: World, peopleId: number, id: unknown) {
  const one = afterSales(world).find(id)
  const order = one && earnedOrder(world, peopleId, one.orderNo)
  return order && { one: { ...one, chain: order.chain, at: order.chain.length - 1, paidBack: { ...one.paidBack, [peopleId]: one.endTime } }, order }
}
const oneCase: Answer = ({ world, peopleId, query }) => {
  const found = matchingCases(world, peopleId, {}).find(({ one }) => one.id === Number(query.id)) ?? earnedCase(world, peopleId, query.id)
  if (!found) throw new Refusal('E004', '售后单不存在')
  return brief(caseInFull(world, found.one, peopleId, found.order))
}
const idOf = ({ body }: Ask) => (body as { id: unknown }).id

/** Claims for orders that arrived damaged or not at all, and what the chain of members does with them. */
export const aftersale: Answers = {
  'GET /api/afterSale/wtj/checkTimeLimit': ({ world, peopleId, query }) => void checkClaimTime(world, peopleId, query.orderNo, 1),
  'GET /api/afterSale/checkTimeLimit': ({ world, peopleId, query }) => void checkClaimTime(world, peopleId, query.orderNo, 2),
  'GET /api/afterSale/getLastAfterSaleInfo'({ world, peopleId, query }) {
    orders(world).get(peopleId, query.orderNo)
    const last = afterSales(world).ofParcel(query.trackingNo ?? '').at(-1)
    return last && { id: last.id, afterSaleType: last.afterSaleType }
  },

  'GET /api/afterSale/getOrder': ({ world, peopleId, query }) => claimableOrder(world, orders(world).get(peopleId, query.orderNo)),
  'GET /dict/list': ({ query }) => dictionary[query.type ?? ''] ?? [],
  'GET /api/afterSale/lpj/afterSaleReason': () => ({ data: choices(caseWords.damaged) }),
  'POST /api/afterSale/applyPre': ({ world, body }) =>
    ({ billStatus: invoices(world).covered().has((body as { orderNo: string }).orderNo) ? 1 : 0 }),
  'POST /api/afterSale/applyWtj': claim(1),
  'POST /api/afterSale/applyLpj': claim(2),

  'GET /api/afterSale/list': ({ world, peopleId, query }) => casePage(world, peopleId, query).map((one) => brief(caseRow(world, one, peopleId))),
  'GET /api/afterSale/getNote': ({ world, peopleId, query }) => caseSummary(world, peopleId, query),
  'GET /api/afterSale/getYWJCount': ({ world, peopleId }) => ({ completeCount: waitingCases(world, peopleId).completeCount }),
  'POST /api/afterSale/successRefund': (ask) =>
    said('退款成功', { refundSuccessTimeLower: refundCaseBelow(ask.world, ask.peopleId, idOf(ask)) }),

  'GET /api/afterSale/getWtj': oneCase,
  'GET /api/afterSale/getLpj': oneCase,
  'POST /api/afterSale/agree'(ask) {
    agreeCase(ask.world, ask.peopleId, idOf(ask))
    return said('已同意并提交')
  },
  'POST /api/afterSale/refuse'(ask) {
    refuseCase(ask.world, ask.peopleId, idOf(ask), (ask.body as { refuseReason: string }).refuseReason)
    return said('已拒绝')
  },
  'POST /api/afterSale/revoke'(ask) {
    revokeCase(ask.world, ask.peopleId, idOf(ask))
    return said('已撤销')
  },
}
