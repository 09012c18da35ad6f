import { $http } from '@/core/servers/http'
import { amount, count, flag, id, list, record, text, total, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'
import { toOrderedGoods, type OrderNote } from '../api'

const orderFields = {
  id, orderNo: text, headimgurl: text, consumerNickname: text, consumerPhone: text, refundStatus: text, goodsImageUrl: text, goodsName: text,
  /** the group goods that it came with */
  combinationName: text,
  /** undefined, like the freight, where the server doesn't tell */
  retailPrice: amount,
  goodsPieces: count, goodsAmountShipping: amount, commitTime: text,
  /** when the member had the money */
  placeTime: text,
  cancelTime: text, receiverName: text, receiverPhone: text, presetSendTime: text,
  /** unpaid until then, it lapses */
  expirationTime: text,
  /** the customer pays in the mini program: the member can only remind them */
  consumerCanPay: flag,
  /** it can go back to waiting for the money */
  returnFlag: flag,
  /** 1: comes week by week, and is dealt with as a whole */
  goodsTypeNew: count,
}

/** What a customer has ordered from the member. A text is "" where there is none. */
export type CustomerOrder = ReturnType<typeof toOrder>
const toOrder = record(orderFields)

/** The order's own page knows more. */
export type FullCustomerOrder = ReturnType<typeof toFullOrder>
const toFullOrder = record({
  ...orderFields,
  /** in words: 待付款, 待收款, 已取消 … */
  orderStatus: text,
  cancelType: text,
  /** something is claimed for it */
  afterSaleStatus: (status: unknown) => !['', '0', 'false'].includes(text(status)),
  goodsAmountReceivable: total, provinceName: text, cityName: text, areaName: text, address: text,
})

export interface CustomerFilter {
  /** 1 to be paid, 2 paid, 3 cancelled */
  orderStatus: number
  commitTimeFrom: string
  commitTimeTo: string
  consumerId: Id
  goodsId: Id
  goodsName: string
  keyword: string
}

type Customer = ReturnType<typeof toCustomer>

/** Sums and counts over all orders that the filters let through. */
export type CustomerNote = ReturnType<typeof toNote>

const toCustomer = record({ consumerId: id, consumerNickname: text, goodsPieces: count })
const toNote = record({
  orderCount: count, goodsPieces: count, goodsAmountReceivable: total, goodsAmountShipping: total, consumerCount: count,
  consumers: (customers: Customer[]) => list(customers, toCustomer),
  goods: (goods: OrderNote['goods']) => list(goods, toOrderedGoods),
})

const query = (filter: CustomerFilter, pageNo: number, lastId: Id) => ({ ...filter, lastId, pageNo })

export const listCustomerOrders = async ({ number: pageNo, last }: Page<CustomerOrder>, filter: CustomerFilter) =>
  list((await $http.get<CustomerOrder[]>('/api/order/consumer/list', { params: query(filter, pageNo, last?.id ?? '') })).data, toOrder)

export const getCustomerNote = async (filter: CustomerFilter) =>
  toNote((await $http.get<CustomerNote>('/api/order/consumer/getNote', { params: query(filter, 1, '') })).data)

export const getCustomerOrder = async (key: { orderNo?: string; peopleId?: string }) =>
  toFullOrder((await $http.get<FullCustomerOrder>('/order/consumer/get', { params: key })).data)

/** `together` says that the member knows of the orders that hang together with this one. */
export const settleOrder = (call: 'confirm' | 'cancel' | 'return', orderNo: string, together: boolean) =>
  $http.post(`/api/order/consumer/${call}`, { orderNo, cycleOrderConfirm: together || undefined }, { form: true })

/** Those that the filters have found, as the list has shown them. */
export const confirmBatch = ({ orderStatus: _waiting, ...found }: CustomerFilter, shown: { firstId: Id; orderCount?: number }, together: boolean) =>
  $http.post('/api/order/consumer/confirmBatch', { ...found, ...shown, cycleOrderConfirm: together || undefined }, { form: true })
