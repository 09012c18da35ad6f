import type { Income, Refund, RewardDay, RewardSums, Trade } from '../../src/earnings/statements/api'
import type { Sent } from '../../src/core/values/record'
import type { World } from '../world'
import { afterSales } from '../world/aftersale'
import { dayOfEntry, earnings, rewards, sum, totalsOf, type Entry, type Trade as Business } from '../world/money'
import { groupsBy, piecesOf } from '../world/orders/groups'
import { paidFor, type Order } from '../world/orders'
import { page, type Answers, type Ask } from './answer'
import { daysBehind, rangeOf } from './earnings'

/** Bookings with the orders behind them, as far as the query lets them through; the newest first. */
function find(ask: Ask, entries: Entry[]) {
  const { world, query } = ask
  const { keyword = '', paidPeopleId, goodsId, refundType } = query
  return entries
    .filter((one) => rangeOf(ask).has(dayOfEntry(one)))
    .map((entry) => {
      const { order, payer } = paidFor(world, entry.orderNo)
      return { entry, order, payer, goodsPieces: order.goodsPieces, ...refundOf(world, order, entry) }
    })
    .filter(({ order, payer, refund }) =>
      order.orderNo.includes(keyword) && (!paidPeopleId || payer.id === Number(paidPeopleId)) && (!goodsId || order.goodsId === Number(goodsId)) &&
      (!refundType || refund === Number(refundType)))
    .sort((one, other) => (one.entry.time < other.entry.time ? 1 : -1))
}
type Found = ReturnType<typeof find>

const refundTypes = { 1: '售前退款', 2: '售后问题件', 3: '售后理赔件' } as const
/** Why money went back for an order, if it did; of several claims, each brought its own. */
function refundOf(world: World, order: Order, { time }: Entry) {
  const claims = order.stage === 'refunded' ? [] : afterSales(world).ofOrder(order).filter((one) => one.state === 'done' && one.share > 0)
  const claim = claims.find(({ paidBack }) => Object.values(paidBack).includes(time)) ?? claims[0]
  return { refund: (claim ? claim.afterSaleType + 1 : 1) as 1 | 2 | 3, afterSaleAgentId: claim?.id ?? '' }
}

const without = (ask: Ask, key: string): Ask => ({ ...ask, query: { ...ask.query, [key]: '' } })
const paidOf = (found: Found) => found.filter(({ entry }) => entry.amount > 0)
/** What there is to choose from, each with the pieces that were paid or the records found by it. */
const listed = <K, G>(found: Found, by: 'goodsPieces' | 'count', keyOf: (one: Found[number]) => K, make: (one: Found[number]) => G) =>
  [...groupsBy(found, keyOf).values()].map((some) => ({ ...make(some[0]!), [by]: by === 'count' ? some.length : piecesOf(paidOf(some)) }))
/** what could be chosen instead stays there, too */
const lists = (ask: Ask, found: (ask: Ask) => Found, by: 'goodsPieces' | 'count') => ({
  peopleInfoList: listed(found(without(ask, 'paidPeopleId')), by, ({ payer }) => payer.id, ({ payer }) => ({ peopleId: payer.id, nickname: payer.name })),
  goodsInfoList: listed(found(without(ask, 'goodsId')), by, ({ order }) => order.goodsId, ({ order }) => ({ goodsId: order.goodsId, goodsName: order.goodsName })),
})
const moved = (found: Found) => Math.abs(sum(...found.map(({ entry }) => entry.amount)))

const about = ({ order, payer }: Found[number]) => ({
  imgUrl: order.goodsImageUrl, orderNo: order.orderNo, orderContent: `${order.goodsName} x ${order.goodsPieces}`, paidPeopleNickname: payer.name,
})
/** A day's reward is what is left of it: what went back for a refund stands among its records. Of earnings, refunds have a list of their own. */
function incomeFrom(entriesFor: (ask: Ask) => Entry[], incomeType: 1 | 2) {
  const found = (ask: Ask) => find(ask, entriesFor(ask).filter((one) => one.amount > 0 || incomeType === 2))
  return {
    detail: (ask: Ask): Sent<Income>[] => page(found(ask), ask.query).map((one) =>
      ({ ...about(one), incomeType, receivable: one.entry.amount, paidTime: one.entry.time })),
    note(ask: Ask) {
      const all = found(ask)
      const paid = paidOf(all)
      const receivable = sum(...all.map(({ entry }) => entry.amount))
      return {
        totalCount: all.length, goodsPieces: piecesOf(paid), totalRevenue: sum(...paid.map(({ order }) => order.payment!.amount)), receivable,
        peopleCount: groupsBy(all, ({ payer }) => payer.id).size, ...lists(ask, found, 'goodsPieces'),
        ...(incomeType === 1 ? { profits: receivable } : { totalDiscount: receivable }),
      }
    },
  }
}
function refundsOf(trade: Business) {
  const found = (ask: Ask) => find(ask, earnings(ask.world, ask.peopleId, trade).filter((one) => one.amount < 0))
  return {
    detail: (ask: Ask): Sent<Refund>[] => page(found(ask), ask.query).map((one) => ({
      ...about(one), refundType: one.refund, refundFee: -one.entry.amount, refundConfirmTime: one.entry.time, afterSaleAgentId: one.afterSaleAgentId,
    })),
    note(ask: Ask) {
      const all = found(ask)
      return {
        totalCount: all.length, toBeRefund: moved(all), goodsPieces: piecesOf(all), peopleCount: groupsBy(all, ({ payer }) => payer.id).size,
        ...lists(ask, found, 'count'),
        refundTypeInfoList: listed(found(without(ask, 'refundType')), 'count', ({ refund }) => refund, ({ refund }) => ({ refundType: refund, refundTypeDesc: refundTypes[refund] })),
      }
    },
  }
}

const channels = ['微信收款', '通联收款', '通联退款', '支付宝收款', '支付宝退款']
/** Each booking as the channel knows it by which the order was paid. */
function tradesOf(trade: Business) {
  const found = (ask: Ask) => find({ ...ask, query: { ...ask.query, keyword: '' } }, earnings(ask.world, ask.peopleId, trade))
    .map(({ entry, order }) => {
      const way = order.payment!.way === 'alipay' ? 3 : entry.amount < 0 || order.payment!.way === 'wallet' ? 1 : 0
      return {
        type: way + (entry.amount < 0 ? 1 : 0), status: 1, amount: entry.amount, tradeTime: entry.time,
        tradeNo: `${entry.amount < 0 ? 'R' : ''}${order.payment!.outTradeNo}`,
      }
    })
    .filter(({ tradeNo, type, status }) => tradeNo.includes(ask.query.keyword ?? '') &&
      (!ask.query.tradeType || type === Number(ask.query.tradeType)) && (!ask.query.tradeStatus || status === Number(ask.query.tradeStatus)))
  return {
    detail: (ask: Ask): Sent<Trade>[] => page(found(ask), ask.query),
    note(ask: Ask) {
      const all = found(ask)
      return {
        count: all.length, amount: sum(...all.map(({ amount }) => amount)),
        tradeTypeInfos: [...groupsBy(found(without(ask, 'tradeType')), ({ type }) => type)].map(([type, { length }]) => ({ tradeType: type, tradeTypeName: channels[type], count: length })),
        tradeStatusInfos: all.length ? [{ tradeStatusCode: 1, tradeStatusName: '交易成功', count: all.length }] : [],
      }
    },
  }
}

const income = { team: incomeFrom((ask) => earnings(ask.world, ask.peopleId, 'team'), 1), retail: incomeFrom((ask) => earnings(ask.world, ask.peopleId, 'retail'), 1) }
const reward = incomeFrom(({ world, peopleId, query }) => rewards(world, peopleId, query.discountType === '2' ? 'retail' : 'team'), 2)
const refund = { team: refundsOf('team'), retail: refundsOf('retail') }
const trade = { team: tradesOf('team'), retail: tradesOf('retail') }

const rewardSums = (entries: Entry[]): RewardSums => {
  const [profitSharingDiscount, retailDiscount] = (['team', 'retail'] as const).map((one) => totalsOf(entries.filter(({ trade }) => trade === one)).total)
  return { profitSharingDiscount: profitSharingDiscount!, retailDiscount: retailDiscount!, total: totalsOf(entries).total }
}

/** The single records behind what a member earned. */
export const statements: Answers = {
  'GET /api/myBill/profitSharing/incomeDetail': income.team.detail,
  'GET /api/myBill/profitSharing/income/note': income.team.note,
  'GET /api/myBill/retail/incomeDetail': income.retail.detail,
  'GET /api/myBill/retail/income/note': income.retail.note,
  'GET /api/myBill/discount/incomeDetail': reward.detail,
  'GET /api/myBill/discount/income/note': reward.note,
  'GET /api/myBill/profitSharing/refundDetail': refund.team.detail,
  'GET /api/myBill/profitSharing/refund/note': refund.team.note,
  'GET /api/myBill/retail/refundDetail': refund.retail.detail,
  'GET /api/myBill/retail/refund/note': refund.retail.note,
  'GET /api/myBill/profitSharing/tradeDetail': trade.team.detail,
  'GET /api/myBill/profitSharing/trade/note': trade.team.note,
  'GET /api/myBill/retail/tradeDetail': trade.retail.detail,
  'GET /api/myBill/retail/trade/note': trade.retail.note,

  'GET /api/myBill/discount/revenueList'(ask): Sent<RewardSums & { revenueList: RewardDay[] }> {
    const all = rewards(ask.world, ask.peopleId).filter((one) => rangeOf(ask).has(dayOfEntry(one)))
    const days = [...groupsBy(all, dayOfEntry)].map(([day, entries]) => {
      const { total: balance, ...rest } = rewardSums(entries)
      return { day, ...rest, balance }
    })
    return { ...rewardSums(all), revenueList: daysBehind(ask, days.sort((one, other) => (one.day < other.day ? 1 : -1))) }
  },
}
