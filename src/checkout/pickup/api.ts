import { $http, tryAgain } from '@/core/http'
import type { ParcelKey } from '@/orders'

export interface Captcha {
  /** goes back with the answer */
  key: string
  /** the picture itself */
  captcha: string
}
export const fetchCaptcha = async () => (await $http.get<Captcha>('/captcha')).data

/** A card and the code that belongs to it. */
export interface PickupCard {
  cardNo: string
  cardCode: string
}

/** What a card stands for. */
export interface CardGoods {
  goodsImageUrl: string
  retailPrice: number | string
  goodsName: string
  goodsIntroduce?: string | null
  /** regions that it isn't sent to */
  unreachableRegion?: string | null
}
export const checkCard = async ({ cardCode, cardNo }: PickupCard, { key }: Captcha, verifyCode: string) =>
  (await $http.post<CardGoods>('/exchange/card/check', { cardCode, cardNo, key, verifyCode }, { unanswered: tryAgain })).data

export interface ReceivingInfo {
  address: string
  /** a level that wasn't picked is left out */
  areaName?: string
  cityName?: string
  provinceName?: string
  receiverName: string
  receiverPhone: string
}
export const exchangeCard = ({ cardCode, cardNo }: PickupCard, receivingInfo: ReceivingInfo) =>
  $http.post('/exchange/order/save', { cardCode, cardNo, receivingInfo })

/** A delivery for a card; its parcel has a number once it is sent. */
export interface PickupOrder extends ParcelKey {
  goodsImgUrl: string
  goodsName: string
  /** when it was asked for */
  createDate: string
  /** 0 waiting, 1 sent */
  sendStatus?: number | null
  receiverName: string
  receiverPhone: string
  address: string
}
export async function findOrders({ number, size }: { number: number; size: number }, { keyword }: { keyword: string }) {
  const params = { keyword, pageNo: number, pageSize: size }
  return (await $http.get<PickupOrder[] | null>('/exchange/order/search', { params })).data ?? []
}
