import { $http } from '@/core/http'
import { takeStep } from '@/orders'
import type { OrderedGoods } from '@/ui/order/OrderGoods.vue'
import type { PaidBack } from '../lists/chain'
import type { Filter } from '../lists/filter'

/** Money asked back for an order: from the member above, and on to the one below who submitted it. */
export interface Refund extends OrderedGoods, PaidBack {
  orderNo: string
  commitFromPeopleHeadImgUrl: string
  commitFromPeopleName: string
  commitFromPeoplePhone: string
  consumerOrderFlag?: boolean | number | string
  orderStatus: string
  /** what comes back to the member */
  goodsAmountCost: number
  /** what they give back below */
  goodsAmountReceivable: number
  goodsAmountShipping: number
  /** part of it in Velstar, one to a yuan */
  starsRefund: number
  couponAmount: number
  commitTime: string
  receiverName: string
  receiverPhone: string
  address: string
  refundApplyTime: string
  refundConfirmTime?: string
  refundConfirmorName?: string
  remarks?: string
  /** "1": the member may agree */
  refundConfirmFlag: string
  /** "1": the member may take the wish back */
  refundRevokeFlag: string
}

/** What the server counts for a filter; only agreed refunds are summed up. */
export interface RefundNote {
  orderCount?: number
  /** later pages hold what was there by then */
  limitTime?: string
  goodsPieces?: number
  goodsAmountRetail?: number
  goodsAmountCost?: number
  goodsAmountReceivable?: number
  goodsAmountShipping?: number
  commitFromPeopleCount?: number
  commitFromPeoples?: { commitFromPeopleId: number; commitFromPeopleName: string; goodsPieces: number }[]
  goods?: { goodsId: number; goodsName: string; goodsPieces: number }[]
  refundStatusParent1Pieces?: number
  refundStatusParent2Pieces?: number
  refundStatusLower1Pieces?: number
  refundStatusLower2Pieces?: number
}

/** 1 waits for consent, 2 revoked, 3 closed, 4 agreed */
export type RefundStatus = 1 | 2 | 3 | 4

const queryOf = (refundStatus: RefundStatus, { dateFrom, dateTo, ...filter }: Filter, limitTime = '', pageNo = 1) =>
  ({ refundStatus, limitTime, refundConfirmTimeFrom: dateFrom, refundConfirmTimeTo: dateTo, ...filter, lastId: '', pageNo })

export const listRefunds = async (refundStatus: RefundStatus, pageNo: number, filter: Filter, limitTime?: string) =>
  (await $http.get<Refund[]>('/api/order/refundList', { params: queryOf(refundStatus, filter, limitTime, pageNo) })).data

export async function countRefunds(refundStatus: RefundStatus, filter: Filter): Promise<RefundNote> {
  if (refundStatus === 4) return (await $http.get<RefundNote>('/api/order/getRefundNote', { params: queryOf(4, filter) })).data
  const params = { refundStatus, keyword: filter.keyword }
  const { count, limitTime } = (await $http.get<{ count: number; limitTime: string }>('/api/order/getRefundInfo', { params })).data
  return { orderCount: count, limitTime }
}

export const agreeToRefund = ({ orderNo }: Refund) => takeStep('confirmRefund', orderNo)
export const revokeRefund = ({ orderNo }: Refund) => takeStep('revokeRefund', orderNo)
export const refundBelow = ({ orderNo }: Refund) => takeStep<{ refundSuccessTimeLower: string }>('successRefund', orderNo)
