import { handover } from '@/core/screens/handover'
import type { Id } from '@/core/values/record'
import { stored } from '@/core/phone/stored'

/** What other screens tell the order list before it shows. */
export const useOrdersHandover = handover(() => ({
  /** tab on which the list opens, unless the member comes back to it */
  orderTabIndex: 0,
  /** somebody asked for that tab: the list opens anew even where it was left a moment ago */
  asked: false,
}))

/** What orders are paid by: one is its own record, several are told by the filters that found them. */
export interface PaidItem {
  /** one number; absent for several orders */
  orderNo?: string
  commitFromPeopleId?: Id | null
  dateFrom?: string
  dateTo?: string
  /** id of the list's first row */
  firstId?: Id
  goodsId?: Id | null
  keyword?: string
}

/** How the member wants to pay: the coupon applied ("" for none), whether coupons are wanted at all, and Velstar. */
export interface Choice {
  userCouponId: Id
  useCoupon: boolean
  deduction: boolean
}

/** A payment as it was priced when it was started. The checkout prices it again, with coupon and Velstar. */
export interface OrderPayment {
  /** a `PaidItem` as JSON text */
  item: string
  goodsDesc: string
  orderAmount: number
  orderCount: number
  goodsPieces: number
  /** reward of a distributor */
  discount: number
  /** what the best coupon takes off */
  couponDiscount?: number
  /** Velstar that may be used, one for a yuan */
  starsToUse: number
  deduction: true
  /** yuan to pay when the Velstar is used */
  paymentAmount: number
  /** "1": customs want the payer's name and identity number */
  crossBorderGoodsFlag: '1' | '0'
  payName?: string
  payIdNo?: string
  /** as the checkout has shown it last */
  choice?: Choice
}

/** What is kept of a payment until the server has heard of it: the orders' numbers, which earlier releases kept alone, and what it takes off. */
export type UnheardPayment = string[] | { orderNos: string[]; userCouponId?: Id; starsToUse: number }
export const paidNos = (payment: UnheardPayment) => (Array.isArray(payment) ? payment : payment.orderNos)

export const queryOrderPay = stored<OrderPayment>('queryOrderPay', 'login')
/** numbers of the orders that are paid together; none where `item` names a single one */
export const selectOrder = stored<string[]>('SELECT_ORDER', 'login')

/**
 * What `orderpayView` has to pay, kept on the phone so that it survives a reload. The screen takes its copy when it
 * opens, since the next payment replaces it.
 */
export function readPayment() {
  const record = queryOrderPay.get()
  return record && { ...record, item: JSON.parse(record.item) as PaidItem, orderNos: selectOrder.get() ?? [] }
}

export function notePayment(more: Partial<OrderPayment>) {
  const record = queryOrderPay.get()
  if (record) queryOrderPay.set({ ...record, ...more })
}
