import { $http, tryAgain } from '@/core/servers/http'
import type { PaymentFields } from '@/core/phone/messenger'
import { flag, number, record, text, type Id } from '@/core/values/record'
import type { PaidItem } from '@/orders'
import { askPrice } from '../orders/api'
import { keyOf } from '../orders/bill'

/** What of an account book is to be paid. */
export type BookBill = ReturnType<typeof toBill>
export const toBill = record({ amount: number, serviceType: text, businessOrderNo: text })
/** as the link carries them */
interface BillKey {
  id?: string
  millis?: string
}
export const fetchBill = async (key: BillKey) =>
  toBill((await $http.post<BookBill>('/api/smallAccountBook/prePlace', key, { unanswered: tryAgain })).data)
export const placeBill = async (key: BillKey) =>
  (await $http.post<PaymentFields & { outTradeNo: string }>('/api/smallAccountBook/place', { ...key, tradeType: '1' })).data

/** Whether nothing is due any more for an application. */
export const isFeePaid = async (id: Id) =>
  !flag((await $http.get<{ payFlag?: boolean } | null>('/api/peopleApply/get', { params: { id } })).data?.payFlag)

/** What chosen orders come to, as texts. */
export interface Summary {
  goodsDesc?: string
  orderAmount?: string
  orderCount?: string
  goodsPieces?: string
}
const toSummary = record<Summary>({ goodsDesc: text, orderAmount: text, orderCount: text, goodsPieces: text })

/** A link may name any sum: the server's counts. Neither coupons nor Velstar are used here. */
export async function priceLinked(item: PaidItem, link: Summary): Promise<Summary> {
  const known = toSummary(await askPrice<Summary>({
    ...keyOf(item), tradeType: 1, orderNos: item.orderNo?.split(',') ?? [], userCouponId: '', useCoupon: false, deduction: false, app: 'APP',
  }))
  return {
    goodsDesc: known.goodsDesc || link.goodsDesc, orderAmount: known.orderAmount,
    orderCount: known.orderCount || link.orderCount, goodsPieces: known.goodsPieces || link.goodsPieces,
  }
}

/** A payment in the messenger's browser. */
export async function placeInBrowser(item: PaidItem & { discount?: number }, { orderAmount, orderCount, goodsPieces }: Summary) {
  const body = { ...keyOf(item), discount: item.discount, tradeType: 1, orderAmount, orderCount, goodsPieces }
  return (await $http.post<PaymentFields>('/api/order/place', body)).data
}
