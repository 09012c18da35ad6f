import { $http } from '@/core/servers/http'
import { count, flag, number, record, text } from '@/core/values/record'
import type { Page } from '@/ui/list/list'
import { fetchDays, toAmount, type Amount, type Range } from '../api'

/** What a day's orders brought in. */
export interface RevenueDay {
  day: string
  income: number
  refundFee: number
  balance: Amount
  /** the day's trades can be looked at */
  settleCompleted: boolean
  /** carried over from the day before */
  balanceYesterday: Amount
  /** debts to the platform that were paid on this day */
  arrearsPaid: number
}
const toRevenueDay = record<RevenueDay>({
  day: text, income: count, refundFee: count, balance: toAmount, settleCompleted: flag, balanceYesterday: toAmount, arrearsPaid: count,
})

/** The same for a whole range. */
export interface RevenueSums {
  income: Amount
  refund: Amount
  total: Amount
  /** what customers will still get back, and how much of it the member has to pay */
  toBeRefund: number
  toBePaid: number
}
const toRevenueSums = record<RevenueSums>({ income: toAmount, refund: toAmount, total: toAmount, toBeRefund: count, toBePaid: count })

const revenueAt = (path: string) => (page: Page<RevenueDay>, range: Range) => fetchDays(path, page, range, toRevenueSums, toRevenueDay)
/** orders of members below */
export const listTeamDays = revenueAt('/api/myBill/profitSharing/revenueList')
/** orders of own customers */
export const listRetailDays = revenueAt('/api/myBill/retail/revenueList')

export interface Revenue {
  income: Amount
  refund: Amount
  subTotal: Amount
}
/** Everything that a distributor earned in a range of days. */
export interface Bill {
  totalProfits: Amount
  toBeRefund: number
  toBePaid: number
  profitSharingRevenueTotal: Revenue
  retailRevenueTotal: Revenue
  /** rewards for orders paid through the platform */
  discount: Amount
}
const toRevenue = record<Revenue>({ income: toAmount, refund: toAmount, subTotal: toAmount })
const revenue = (sent: Revenue | null) => toRevenue(sent ?? ({} as Revenue))
const toBill = record<Bill>({
  totalProfits: toAmount, toBeRefund: count, toBePaid: count, profitSharingRevenueTotal: revenue, retailRevenueTotal: revenue, discount: toAmount,
})
export const fetchBill = async ({ timeFrom, timeTo }: Range) =>
  toBill((await $http.get<Bill | null>('/api/myBill', { params: { timeFrom, timeTo } })).data ?? ({} as Bill))

/** How far a distributor's balance wallet is, as `openWallet` takes it; undefined where the server doesn't say. */
export async function fetchOwnWallet() {
  const { data } = await $http.get<{ type?: number; progress?: number } | null>('/api/user/profitSharing/permissions')
  return number(data?.type) === 1 ? number(data?.progress) : undefined
}
