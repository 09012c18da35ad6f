import type { MessengerPayment } from '@/checkout'
import { $http, tryAgain } from '@/core/servers/http'
import { id, list, record, text } from '@/core/values/record'

/** What the member owes the platform. Both go back to it as they came when the debt is paid. */
export type Debt = ReturnType<typeof toDebt>
const toDebt = record({
  /** yuan */
  paymentAmount: id,
  /** of the newest thing in the amount */
  lastId: id,
})
export const fetchDebt = async () => toDebt((await $http.get<Debt | null>('/api/debt/order/details')).data ?? ({} as Debt))

/** Starts the payment of a debt in the messenger's app; nothing is paid yet. */
export const placeDebt = async ({ paymentAmount, lastId }: Debt) =>
  (await $http.post<MessengerPayment>('/api/debt/place', { tradeType: 2, paymentAmount, lastId }, { unanswered: tryAgain })).data

export type DebtPayment = ReturnType<typeof toDebtPayment>
const toDebtPayment = record({
  outTradeNo: text,
  /** of the payment service */
  transactionId: text,
  /** yuan, as the server writes them */
  totalFee: text,
})
export async function fetchDebtPayments(day: string) {
  const { data } = await $http.get<DebtPayment[] | null>('/api/myBill/profitSharing/refundPaidList', { params: { timeFrom: day, timeTo: day } })
  return list(data, toDebtPayment)
}
