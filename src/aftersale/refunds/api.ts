import { $http } from '@/core/servers/http'
import { amount, count, flag, list, number, record, text, total } from '@/core/values/record'
import { takeStep, toOrderedGoods, toSubmitter, type OrderNote } from '@/orders'
import { paidBackFields, type PaidNow } from '../lists/chain'
import type { Filter } from '../lists/filter'

/**
 * Money asked back for an order: from the member above, and on to the one below who submitted it. A text is "" where there
 * is none, an amount undefined where the server doesn't tell.
 */
export type Refund = ReturnType<typeof toRefund>
const toRefund = record({
  ...paidBackFields, orderNo: text, goodsImageUrl: text, goodsName: text, retailPrice: amount, goodsPieces: count, combinationName: text,
  commitFromPeopleHeadImgUrl: text, commitFromPeopleName: text, commitFromPeoplePhone: text, consumerOrderFlag: flag, orderStatus: text,
  /** what comes back to the member */
  goodsAmountCost: amount,
  /** what they give back below */
  goodsAmountReceivable: amount,
  goodsAmountShipping: amount,
  /** part of it in Velstar, one to a yuan */
  starsRefund: count,
  couponAmount: total, commitTime: text, receiverName: text, receiverPhone: text, address: text, refundApplyTime: text, refundConfirmTime: text,
  refundConfirmorName: text, remarks: text,
  /** the member may agree */
  refundConfirmFlag: flag,
  /** the member may take the wish back */
  refundRevokeFlag: flag,
})

/** What the server counts for a filter. */
export interface RefundNote {
  orderCount: number
  /** later pages hold what was there by then */
  limitTime?: string
  /** only agreed refunds are summed up */
  sums?: RefundSums
}
export type RefundSums = ReturnType<typeof toSums>
const toSums = record({
  orderCount: count, goodsPieces: count, goodsAmountRetail: total, goodsAmountCost: total, goodsAmountReceivable: total,
  goodsAmountShipping: total, commitFromPeopleCount: count,
  commitFromPeoples: (submitters: OrderNote['commitFromPeoples']) => list(submitters, toSubmitter),
  goods: (goods: OrderNote['goods']) => list(goods, toOrderedGoods),
  refundStatusParent1Pieces: number, refundStatusParent2Pieces: number, refundStatusLower1Pieces: number, refundStatusLower2Pieces: number,
})

/** 1 waits for consent, 2 revoked, 3 closed, 4 agreed */
export type RefundStatus = 1 | 2 | 3 | 4

const queryOf = (refundStatus: RefundStatus, { dateFrom, dateTo, ...filter }: Filter, limitTime = '', pageNo = 1) =>
  ({ refundStatus, limitTime, refundConfirmTimeFrom: dateFrom, refundConfirmTimeTo: dateTo, ...filter, lastId: '', pageNo })

export const listRefunds = async (refundStatus: RefundStatus, pageNo: number, filter: Filter, limitTime?: string) =>
  list((await $http.get<Refund[]>('/api/order/refundList', { params: queryOf(refundStatus, filter, limitTime, pageNo) })).data, toRefund)

export async function countRefunds(refundStatus: RefundStatus, filter: Filter): Promise<RefundNote> {
  if (refundStatus === 4) {
    const sums = toSums((await $http.get<RefundSums>('/api/order/getRefundNote', { params: queryOf(4, filter) })).data)
    return { orderCount: sums.orderCount, sums }
  }
  const params = { refundStatus, keyword: filter.keyword }
  const { data } = await $http.get<{ count: number; limitTime: string } | null>('/api/order/getRefundInfo', { params })
  return { orderCount: count(data?.count), limitTime: text(data?.limitTime) || undefined }
}

export const agreeToRefund = ({ orderNo }: Refund) => takeStep('confirmRefund', orderNo)
export const revokeRefund = ({ orderNo }: Refund) => takeStep('revokeRefund', orderNo)
export const refundBelow = ({ orderNo }: Refund) => takeStep<PaidNow>('successRefund', orderNo)
