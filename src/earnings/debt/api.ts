import type { MessengerPayment } from '@/checkout'
import { $http, tryAgain } from '@/core/servers/http'
import { id, list, record, text, type Id } from '@/core/values/record'

/** What the member owes the platform. Both go back to it as they came when the debt is paid. */
export interface Debt {
  /** yuan */
  paymentAmount: Id
  /** of the newest thing in the amount */
  lastId: Id
}
const toDebt = record<Debt>({ paymentAmount: id, lastId: id })
export const fetchDebt = async () => toDebt((await $http.get<Debt | null>('/api/debt/order/details')).data ?? ({} as Debt))

/** Starts the payment of a debt in the messenger's app; nothing is paid yet. */
export const placeDebt = async ({ paymentAmount, lastId }: Debt) =>
  (await $http.post<MessengerPayment>('/api/debt/place', { tradeType: 2, paymentAmount, lastId }, { unanswered: tryAgain })).data

export interface DebtPayment {
  outTradeNo: string
  /** of the payment service */
  transactionId: string
  /** yuan, as the server writes them */
  totalFee: string
}
const toDebtPayment = record<DebtPayment>({ outTradeNo: text, transactionId: text, totalFee: text })
export async function fetchDebtPayments(day: string) {
  const { data } = await $http.get<DebtPayment[] | null>('/api/myBill/profitSharing/refundPaidList', { params: { timeFrom: day, timeTo: day } })
  return list(data, toDebtPayment)
}
