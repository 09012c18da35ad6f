/*
 * Answers a member's questions about earnings, debts and tutoring rewards from the ledger and
 * bills of the world. Most reads share one date range taken from the query, with both ends
 * included. Totals are worked out over the whole range or result, while the lists beside them may
 * hold just a page. Placing a debt payment and withdrawing a reward are handed to the money
 * functions, whose result is then shaped for the reply.
 */
import type { Bill, RevenueDay, RevenueSums } from '../../src/earnings/overview/api'
import type { DebtPayment } from '../../src/earnings/debt/api'
import type { Payout, RewardAccount, RewardOrder } from '../../src/earnings/rewards/api'
import type { Sent } from '../../src/core/values/record'
import { afterSales } from '../world/aftersale'
import { dayOf, toMinute } from '../world/calendar'
import {
  billOf, dayOfEntry, debtOf, debtsPaid, earningDays, ledger, payoutsOf, placeDebt, sum, teamDays, tutoringAccount, withdrawReward, yuan,
} from '../world/money'
import { orders } from '../world/orders'
import { people } from '../world/people'
import { page, said, type Answers, type Ask } from './answer'
import { appFields } from './paymentFields'

/** The days that are asked for; without any, the month so far. */
export function rangeOf({ world, query }: Pick<Ask, 'world' | 'query'>) {
  const today = dayOf(world.now())
  // On 2025-06-18 the default range runs from 2025-06-01 to that day. Days compare as text, so
  // they need the full year-month-day form.
  const [from, to] = [query.timeFrom || `${today.slice(0, 8)}01`, query.timeTo || today]
  return { from, to, has: (day: string) => day >= from && day <= to }
}

/** A page of days, the newest first, behind the one that was received last. */
export const daysBehind = <Day extends { day: string }>(ask: Pick<Ask, 'world' | 'query'>, days: Day[]) =>
  days.filter(({ day }) => rangeOf(ask).has(day) && (!ask.query.lastTime || day < ask.query.lastTime)).slice(0, 20)

/**
 * Serves both kinds of trade, whose name also picks the matching sums out of the bill. The sums
 * cover the whole range, whereas the list stops at 20 days and goes on from lastTime.
 */
function revenue(ask: Ask, trade: 'team' | 'retail'): Sent<RevenueSums & { revenueList: Partial<RevenueDay>[] }> {
  const { world, peopleId } = ask
  const { from, to } = rangeOf(ask)
  const { toBeRefund, toBePaid, [trade]: sums } = billOf(world, peopleId, from, to)
  const days = trade === 'team' ? teamDays(world, peopleId) : earningDays(world, peopleId, trade)
  // JSON drops keys that are undefined, so the ledger entries behind a day are not sent.
  const revenueList = daysBehind(ask, days).map((day) => ({ ...day, entries: undefined }))
  return { income: sums.income, refund: sums.refund, total: sums.total, toBeRefund, toBePaid, revenueList }
}

/** Orders of new members that bring the member a reward. */
function tutoredOrders(ask: Ask) {
  const { world, peopleId, query } = ask
  const { has } = rangeOf(ask)
  // Entries without an order are dropped here, as each row below needs its order.
  const entries = ledger(world).of(peopleId, 'tutoring').filter((one) => one.orderNo)
  return entries.filter((one) => one.amount > 0 && has(dayOfEntry(one))).reverse().map((one) => {
    const order = orders(world).find(one.orderNo)!
    // Deductions are searched for among all entries, not just those in the range: a reward of 10
    // with 4 taken back a month later shows as 6.
    const back = sum(...entries.filter((other) => other.orderNo === one.orderNo && other.amount < 0).map(({ amount }) => amount))
    const settled = ledger(world).isSettled(one)
    const price = order.specialAgentPrice * order.goodsPieces
    // A fully refunded order counts its whole price. Otherwise finished claims add their shares,
    // so a share of 0.3 on 200 gives 60, and a claim still open adds 0.
    const refundFee = order.stage === 'refunded' ? price : sum(...afterSales(world).ofOrder(order).map((claim) => (claim.state === 'done' ? yuan(price * claim.share) : 0)))
    // The status filter comes after this step because settlement is worked out per entry. The text
    // '0' is truthy, so asking for unsettled rewards does filter.
    return {
      orderNo: one.orderNo, commitPeopleNickname: people(world).get(order.chain[0]).nickName, status: settled ? 1 : 0,
      goodsImageUrl: order.goodsImageUrl, goodsName: order.goodsName, specialAgentPrice: order.specialAgentPrice, pieces: order.goodsPieces,
      commitTime: one.time, settleTime: settled ? one.settleTime : '', sendTime: order.sendTime,
      refundFee: yuan(refundFee), subsidyFee: sum(one.amount, back),
    }
  }).filter(({ status }) => !query.status || status === Number(query.status))
}

export const earnings: Answers = {
  'GET /api/myBill'(ask): Sent<Bill> {
    const { from, to } = rangeOf(ask)
    const { team, retail, ...bill } = billOf(ask.world, ask.peopleId, from, to)
    // Renames the bill's fields for the reply: total becomes subTotal and reward becomes discount.
    const total = ({ income, refund, total: subTotal, reward: discount }: typeof team) => ({ income, refund, subTotal, discount })
    // Any retail day counts, even outside the range. Without one the retail sums go out as null,
    // which sets no retail trade apart from a period that earned 0.
    const isOpen = earningDays(ask.world, ask.peopleId, 'retail').length > 0
    return {
      totalProfits: bill.total, toBeRefund: bill.toBeRefund, toBePaid: bill.toBePaid, discount: bill.discount,
      profitSharingRevenueTotal: total(team), retailRevenueTotal: isOpen ? total(retail) : { income: null, refund: null, subTotal: null },
    }
  },
  'GET /api/myBill/profitSharing/revenueList': (ask) => revenue(ask, 'team'),
  'GET /api/myBill/retail/revenueList': (ask) => revenue(ask, 'retail'),

  'GET /api/debt/order/details'({ world, peopleId }) {
    const { paymentAmount, lastId } = debtOf(world, peopleId)
    return { paymentAmount, lastId }
  },
  'POST /api/debt/place': ({ world, peopleId, body }) => appFields(placeDebt(world, peopleId, body as { paymentAmount: unknown; lastId: unknown })),
  'GET /api/myBill/profitSharing/refundPaidList': (ask): Sent<DebtPayment>[] =>
    debtsPaid(ask.world, ask.peopleId).filter((one) => rangeOf(ask).has(dayOfEntry(one)))
      .map(({ outTradeNo, amount }) => ({ outTradeNo, transactionId: `42000${outTradeNo.slice(1)}`, totalFee: -amount })),

  'GET /api/subsidy/subsidyIncome': ({ world, peopleId }): Sent<RewardAccount> => tutoringAccount(world, peopleId),
  'GET /api/subsidy/orderList'(ask) {
    // Count, pieces and reward total are taken from all matches before paging, so they stay the
    // same from page to page.
    const found = tutoredOrders(ask)
    const orderList: Sent<RewardOrder>[] = page(found, ask.query)
    return {
      orderList, orderCount: found.length, totalPieces: sum(...found.map(({ pieces }) => pieces)),
      totalSubsidyFee: sum(...found.map(({ subsidyFee }) => subsidyFee)),
    }
  },
  'POST manage/api/user/withdraw'({ world, peopleId, body }) {
    // The amount is converted from text, and a missing one becomes NaN. Status 3, a failure, is
    // answered with a message like the other two instead of a Refusal thrown here.
    const { status } = withdrawReward(world, peopleId, Number((body as { amount?: string }).amount))
    return said({ 1: '提现发起成功', 2: '提现成功', 3: '提现失败' }[status])
  },
  'GET /api/subsidy/withdrawFlowList': (ask): Sent<Payout>[] =>
    page(payoutsOf(ask.world, ask.peopleId).filter((one) => rangeOf(ask).has(one.createDate.slice(0, 10))), ask.query)
      .map((payout) => ({ ...payout, amount: payout.amount.toFixed(2), status: String(payout.status), createDate: toMinute(payout.createDate), paymentTime: toMinute(payout.paymentTime), peopleId: undefined })),
}
