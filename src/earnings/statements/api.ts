import { $http } from '@/core/servers/http'
import { count, id, list, number, record, text } from '@/core/values/record'
import type { Page } from '@/ui/list/list'
import { fetchDays, toAmount, type Amount, type Range } from '../api'

/** What an order brought the member. */
export type Income = ReturnType<typeof toIncome>
const toIncome = record({
  imgUrl: text,
  /** 1 the profit, 2 a reward because it was paid through the platform */
  incomeType: count,
  receivable: toAmount, orderNo: text, orderContent: text, paidTime: text, paidPeopleNickname: text,
})

/** What went back. */
export type Refund = ReturnType<typeof toRefund>
const toRefund = record({
  imgUrl: text,
  /** 1 before the parcels left, 2 they didn't arrive, 3 the goods were damaged */
  refundType: count,
  refundFee: toAmount, orderNo: text, orderContent: text, refundConfirmTime: text,
  /** who got it */
  paidPeopleNickname: text,
  /** the after-sale case, of types 2 and 3 */
  afterSaleAgentId: id,
})

/** What a payment channel has booked. */
export type Trade = ReturnType<typeof toTrade>
const toTrade = record({
  /** 0 messenger, 1 and 2 the wallet's institution in and out, 3 and 4 Alipay in and out */
  type: number,
  /** 0 to be dealt with, 1 done, 3 to be paid; else it failed */
  status: number,
  /** as the channel writes it */
  amount: text,
  tradeTime: text, tradeNo: text,
})

/** Somebody or something that records can be narrowed down to. */
export interface Choice {
  value: string
  name: string
  count: number
}
/** Everything that was found, summed up; sums stand as the server writes them. The lists are what there is to choose from. */
export type Note = ReturnType<typeof toNote>
const sum = (sent: unknown) => text(sent) || '0'
const choices = (value: string, name: string) => (sent: Record<string, unknown>[] | null) =>
  list(sent, (one): Choice => ({ value: text(one[value]), name: text(one[name]), count: count(one.count ?? one.goodsPieces) }))
const toNote = record({
  totalCount: sum, count: sum, goodsPieces: sum, totalRevenue: sum, profits: sum, peopleCount: sum, receivable: sum,
  totalDiscount: sum, toBeRefund: sum, amount: sum, peopleInfoList: choices('peopleId', 'nickname'),
  goodsInfoList: choices('goodsId', 'goodsName'), refundTypeInfoList: choices('refundType', 'refundTypeDesc'),
  tradeTypeInfos: choices('tradeType', 'tradeTypeName'), tradeStatusInfos: choices('tradeStatusCode', 'tradeStatusName'),
})
/** nothing is known yet */
export const noNote = toNote({} as Note)

/** What is looked for, each field in its turn; "" is any. */
export interface Query {
  [field: string]: string
  keyword: string
  /** days "yyyy-MM-dd", both included */
  timeFrom: string
  timeTo: string
}

export interface Source<T> {
  list: (page: Page<unknown>, query: Query) => Promise<T[]>
  sumUp: (query: Query) => Promise<Note>
}
const source = <T>(rows: string, note: string, toRow: (sent: T) => T): Source<T> => ({
  list: async ({ number: pageNo }, query) => list((await $http.get<T[] | null>(rows, { params: { ...query, pageNo } })).data, toRow),
  sumUp: async (query) => toNote((await $http.get<Note | null>(note, { params: { ...query } })).data ?? ({} as Note)),
})

// orders of members below, of own customers, and the rewards for both
export const teamIncome = source('/api/myBill/profitSharing/incomeDetail', '/api/myBill/profitSharing/income/note', toIncome)
export const retailIncome = source('/api/myBill/retail/incomeDetail', '/api/myBill/retail/income/note', toIncome)
export const rewards = source('/api/myBill/discount/incomeDetail', '/api/myBill/discount/income/note', toIncome)
export const teamRefunds = source('/api/myBill/profitSharing/refundDetail', '/api/myBill/profitSharing/refund/note', toRefund)
export const retailRefunds = source('/api/myBill/retail/refundDetail', '/api/myBill/retail/refund/note', toRefund)
export const teamTrades = source('/api/myBill/profitSharing/tradeDetail', '/api/myBill/profitSharing/trade/note', toTrade)
export const retailTrades = source('/api/myBill/retail/tradeDetail', '/api/myBill/retail/trade/note', toTrade)

/** Rewards for orders of members below and of own customers. */
export interface RewardSums {
  profitSharingDiscount: Amount
  retailDiscount: Amount
  total: Amount
}
export interface RewardDay {
  day: string
  profitSharingDiscount: Amount
  retailDiscount: Amount
  balance: Amount
}
const both = { profitSharingDiscount: toAmount, retailDiscount: toAmount }
const toRewardSums = record<RewardSums>({ ...both, total: toAmount })
const toRewardDay = record<RewardDay>({ ...both, day: text, balance: toAmount })
export const listRewardDays = (page: Page<RewardDay>, range: Range) =>
  fetchDays('/api/myBill/discount/revenueList', page, range, toRewardSums, toRewardDay)
