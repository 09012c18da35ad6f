import { $http } from '@/core/http'
import type { Page } from '@/ui/list/list'
import type { Parcel } from '../api'

/** What a buyer's orders are looked up by. */
export interface Lookup {
  /** the receiver's phone, or a waybill number */
  keyword: string
  /** the member who placed the orders */
  peopleId: string
  /** proves that the phone is the buyer's; absent where that isn't asked */
  smsCode?: string
}

export interface FoundOrder {
  id: number
  orderNo: string
  goodsImageUrl: string
  goodsName: string
  commitTime: string
  /** in words: 已发货, 未发货 … */
  orderStatus: string
  receiverName: string
}

export interface FoundWaybill {
  categoryName: string
  receiver: string
  receiverPhone: string
  importDate: string
  expressCompanyName: string
  trackingNo: string
}

export const findOrders = async ({ number, last }: Page<FoundOrder>, lookup: Lookup) =>
  (await $http.get<FoundOrder[] | null>('/order/listCu', { params: { ...lookup, lastId: last?.id ?? '', pageNo: number } })).data

export const findWaybills = async ({ number, size }: Page<FoundWaybill>, { keyword, smsCode }: Lookup) =>
  (await $http.get<FoundWaybill[] | null>('trackingImport/search', { params: { keyword, smsCode, pageNo: number, pageSize: size } })).data

export const sendCode = (phone: string) => $http.get('/sms/selectOrder', { params: { phone } })

/** An order as its buyer sees it. */
export interface BuyerOrder extends FoundOrder {
  receiverPhone: string
  address: string
  /** each is "" without such a case */
  refundStatus?: string | null
  afterSaleStatus?: string | null
  invalidStatus?: string | null
  retailPrice: number
  goodsPieces: number
  goodsAmountShipping: number
  goodsAmountReceivable: number
  /** "1": the warehouse can be watched */
  isLive?: string | number | null
  supplierId?: number | string | null
  /** `afterSaleStatus` 1: something is claimed for it */
  orderTrackings?: (Parcel & { afterSaleStatus?: number | string | null })[] | null
}

export const getBuyerOrder = async (key: { orderNo?: string; peopleId?: string }) =>
  (await $http.get<BuyerOrder>('/order/getCu', { params: key })).data

/** A goods of the day, perhaps shown live. */
export interface DayGoods {
  goodsImageUrl: string
  goodsLabel?: string | null
  liveUrl?: string | null
  goodsName: string
  retailPrice: number
}

export const listDayGoods = async () => (await $http.get<DayGoods[] | null>('/order/listHR')).data ?? []
