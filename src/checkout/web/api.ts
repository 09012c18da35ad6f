import { $http, tryAgain } from '@/core/servers/http'
import type { PaymentFields } from '@/core/phone/messenger'
import { number, record, text } from '@/core/values/record'
import type { PaidItem } from '@/orders'

/** What of an account book is to be paid. */
export interface BookBill {
  amount: number | undefined
  serviceType: string
  businessOrderNo: string
}
export const toBill = record<BookBill>({ amount: number, serviceType: text, businessOrderNo: text })
/** as the link carries them */
interface BillKey {
  id?: string
  millis?: string
}
export const fetchBill = async (key: BillKey) =>
  toBill((await $http.post<BookBill>('/api/smallAccountBook/prePlace', key, { unanswered: tryAgain })).data)
export const placeBill = async (key: BillKey) =>
  (await $http.post<PaymentFields & { outTradeNo: string }>('/api/smallAccountBook/place', { ...key, tradeType: '1' })).data

interface Summary {
  orderAmount?: string
  orderCount?: string
  goodsPieces?: string
}
/** A payment in the messenger's browser. */
export async function placeInBrowser(item: PaidItem & { discount?: number }, summary: Summary) {
  const { orderNo, commitFromPeopleId, dateFrom, dateTo, firstId, goodsId, keyword, discount } = item
  const body = { orderNo, commitFromPeopleId, dateFrom, dateTo, firstId, goodsId, keyword, discount, tradeType: 1, ...summary }
  return (await $http.post<PaymentFields>('/api/order/place', body)).data
}
