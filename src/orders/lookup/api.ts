import { $http } from '@/core/servers/http'
import { amount, count, flag, id, list, record, text } from '@/core/values/record'
import type { Page } from '@/ui/list/list'
import { toParcel, type Parcel } from '../api'

/** What a buyer's orders are looked up by. */
export interface Lookup {
  /** the receiver's phone, or a waybill number */
  keyword: string
  /** the member who placed the orders */
  peopleId: string
  /** proves that the phone is the buyer's; absent where that isn't asked */
  smsCode?: string
}

const foundFields = {
  id, orderNo: text, goodsImageUrl: text, goodsName: text, commitTime: text,
  /** in words: 已发货, 未发货 … */
  orderStatus: text,
  receiverName: text,
}
/** A text is "" where there is none. */
export type FoundOrder = ReturnType<typeof toFoundOrder>
const toFoundOrder = record(foundFields)

export type FoundWaybill = ReturnType<typeof toWaybill>
const toWaybill = record({
  categoryName: text, receiver: text, receiverPhone: text, importDate: text, expressCompanyName: text, trackingNo: text,
})

/** Its pages may be of any length: the list is over with an empty one. */
export const findOrders = async ({ number: pageNo, last }: Page<FoundOrder>, lookup: Lookup) =>
  list((await $http.get<FoundOrder[]>('/order/listCu', { params: { ...lookup, lastId: last?.id ?? '', pageNo } })).data, toFoundOrder)

export const findWaybills = async ({ number: pageNo, size }: Page<FoundWaybill>, { keyword, smsCode }: Lookup) =>
  list((await $http.get<FoundWaybill[]>('trackingImport/search', { params: { keyword, smsCode, pageNo, pageSize: size } })).data, toWaybill)

export const sendCode = (phone: string) => $http.get('/sms/selectOrder', { params: { phone } })

/** `afterSaleStatus` 1: something is claimed for it */
type BuyerParcel = Parcel & { afterSaleStatus: number }

/** An order as its buyer sees it. */
export type BuyerOrder = ReturnType<typeof toBuyerOrder>
const toBuyerOrder = record({
  ...foundFields, receiverPhone: text, address: text,
  /** each is "" without such a case */
  refundStatus: text, afterSaleStatus: text, invalidStatus: text,
  /** undefined, like the amounts, where the server doesn't tell */
  retailPrice: amount,
  goodsPieces: count, goodsAmountShipping: amount, goodsAmountReceivable: amount,
  /** the warehouse can be watched */
  isLive: flag,
  supplierId: id,
  orderTrackings: (parcels: BuyerParcel[]) => list(parcels, (parcel) => ({ ...toParcel(parcel), afterSaleStatus: count(parcel.afterSaleStatus) })),
})

export const getBuyerOrder = async (key: { orderNo?: string; peopleId?: string }) =>
  toBuyerOrder((await $http.get<BuyerOrder>('/order/getCu', { params: key })).data)

/** A goods of the day, perhaps shown live. */
export type DayGoods = ReturnType<typeof toDayGoods>
const toDayGoods = record({ id, goodsImageUrl: text, goodsLabel: text, liveUrl: text, goodsName: text, retailPrice: amount })

export const listDayGoods = async () => list((await $http.get<DayGoods[]>('/order/listHR')).data, toDayGoods)
