import { fetchWallet } from '@/account'
import { $http } from '@/core/servers/http'
import { count, flag, number, record, text } from '@/core/values/record'
import type { Page } from '@/ui/list/list'
import { fetchDays, toAmount, type Range } from '../api'

/** What a day's orders brought in. */
export type RevenueDay = ReturnType<typeof toRevenueDay>
const toRevenueDay = record({
  day: text, income: count, refundFee: count, balance: toAmount,
  /** the day's trades can be looked at */
  settleCompleted: flag,
  /** carried over from the day before */
  balanceYesterday: toAmount,
  /** debts to the platform that were paid on this day */
  arrearsPaid: count,
})

/** The same for a whole range. */
export type RevenueSums = ReturnType<typeof toRevenueSums>
const toRevenueSums = record({
  income: toAmount, refund: toAmount, total: toAmount,
  /** what customers will still get back, and how much of it the member has to pay */
  toBeRefund: count,
  toBePaid: count,
})

const revenueAt = (path: string) => (page: Page<RevenueDay>, range: Range) => fetchDays(path, page, range, toRevenueSums, toRevenueDay)
/** orders of members below */
export const listTeamDays = revenueAt('/api/myBill/profitSharing/revenueList')
/** orders of own customers */
export const listRetailDays = revenueAt('/api/myBill/retail/revenueList')

export type Revenue = ReturnType<typeof toRevenue>
/** Everything that a distributor earned in a range of days. */
export type Bill = ReturnType<typeof toBill>
const toRevenue = record({ income: toAmount, refund: toAmount, subTotal: toAmount })
const revenue = (sent: Revenue | null) => toRevenue(sent ?? ({} as Revenue))
const toBill = record({
  totalProfits: toAmount, toBeRefund: count, toBePaid: count, profitSharingRevenueTotal: revenue, retailRevenueTotal: revenue,
  /** rewards for orders paid through the platform */
  discount: toAmount,
})
export const fetchBill = async ({ timeFrom, timeTo }: Range) =>
  toBill((await $http.get<Bill | null>('/api/myBill', { params: { timeFrom, timeTo } })).data ?? ({} as Bill))

/** How far the member's balance wallet is, as `openWallet` takes it. The first call speaks of distributors only: others come here by a link. */
export async function fetchOwnWallet() {
  const { data } = await $http.get<{ type?: number; progress?: number } | null>('/api/user/profitSharing/permissions')
  return number(data?.type) === 1 ? number(data?.progress) : fetchWallet()
}
