import { $http } from '@/core/http'
import type { Page } from '@/ui/list/list'

/** What a customer has ordered from the member. */
export interface CustomerOrder {
  id: number
  orderNo: string
  headimgurl?: string | null
  consumerNickname: string
  consumerPhone: string
  refundStatus?: string | null
  goodsImageUrl: string
  goodsName: string
  /** the group goods that it came with */
  combinationName?: string | null
  retailPrice: number
  goodsPieces: number
  goodsAmountShipping: number
  commitTime?: string | null
  /** when the member had the money */
  placeTime?: string | null
  cancelTime?: string | null
  receiverName: string
  receiverPhone: string
  presetSendTime?: string | null
  /** unpaid until then, it lapses */
  expirationTime?: string | null
  /** the customer pays in the mini program: the member can only remind them */
  consumerCanPay: boolean
  /** 1: it can go back to waiting for the money */
  returnFlag?: number | string | null
  /** 1: comes week by week, and is dealt with as a whole */
  goodsTypeNew?: number | string | null
}

/** The order's own page knows more. */
export interface FullCustomerOrder extends CustomerOrder {
  /** in words: 待付款, 待收款, 已取消 … */
  orderStatus: string
  cancelType?: string | null
  afterSaleStatus?: string | number | null
  goodsAmountReceivable?: number | string | null
  provinceName: string
  cityName: string
  areaName?: string | null
  address: string
}

export interface CustomerFilter {
  /** 1 to be paid, 2 paid, 3 cancelled */
  orderStatus: number
  commitTimeFrom: string
  commitTimeTo: string
  consumerId: number | ''
  goodsId: number | ''
  goodsName: string
  keyword: string
}

/** Sums and counts over all orders that the filters let through. */
export interface CustomerNote {
  orderCount: number
  goodsPieces: number
  goodsAmountReceivable: number
  goodsAmountShipping: number
  consumerCount: number
  consumers: { consumerId: number; consumerNickname: string; goodsPieces: number }[]
  goods: { goodsId: number; goodsName: string; goodsPieces: number }[]
}

const query = (filter: CustomerFilter, pageNo: number, lastId: number | '') => ({ ...filter, lastId, pageNo })

export const listCustomerOrders = async ({ number, last }: Page<CustomerOrder>, filter: CustomerFilter) =>
  (await $http.get<CustomerOrder[] | null>('/api/order/consumer/list', { params: query(filter, number, last?.id ?? '') })).data

export const getCustomerNote = async (filter: CustomerFilter) =>
  (await $http.get<CustomerNote>('/api/order/consumer/getNote', { params: query(filter, 1, '') })).data

export const getCustomerOrder = async (key: { orderNo?: string; peopleId?: string }) =>
  (await $http.get<FullCustomerOrder>('/order/consumer/get', { params: key })).data

/** `together` says that the member knows of the orders that hang together with this one. */
export const settleOrder = (call: 'confirm' | 'cancel' | 'return', orderNo: string, together: boolean) =>
  $http.post(`/api/order/consumer/${call}`, { orderNo, cycleOrderConfirm: together || undefined }, { form: true })

export const confirmBatch = (found: Omit<CustomerFilter, 'orderStatus'> & { firstId: number; orderCount?: number }, together: boolean) =>
  $http.post('/api/order/consumer/confirmBatch', { ...found, cycleOrderConfirm: together || undefined }, { form: true })
