import { $http, tryAgain } from '@/core/servers/http'
import { list, number, record, text, total } from '@/core/values/record'
import { masked } from '@/orders'

export type Captcha = ReturnType<typeof toCaptcha>
const toCaptcha = record({
  /** goes back with the answer */
  key: text,
  /** the picture itself */
  captcha: text,
})
export const fetchCaptcha = async () => toCaptcha((await $http.get<Captcha>('/captcha')).data)

/** A card and the code that belongs to it. */
export interface PickupCard {
  cardNo: string
  cardCode: string
}

/** What a card stands for. */
export type CardGoods = ReturnType<typeof toGoods>
const toGoods = record({
  goodsImageUrl: text, retailPrice: total, goodsName: text, goodsIntroduce: text,
  /** regions that it isn't sent to */
  unreachableRegion: text,
})
export const checkCard = async ({ cardCode, cardNo }: PickupCard, { key }: Captcha, verifyCode: string) =>
  toGoods((await $http.post<CardGoods>('/exchange/card/check', { cardCode, cardNo, key, verifyCode }, { unanswered: tryAgain })).data)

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
export type PickupOrder = ReturnType<typeof toOrder>
const toOrder = record({
  goodsImgUrl: text, goodsName: text, receiverName: text, receiverPhone: text, address: text,
  /** when it was asked for */
  createDate: text,
  /** 0 waiting, 1 sent */
  sendStatus: number,
  trackingNo: text, expressCompanyName: text, businessCode: text,
})
/** A phone number is known to many, who needn't learn from it who lives where: only the code of a card shows all. */
function covered(order: PickupOrder): PickupOrder {
  const { name, address } = masked(order)
  return { ...order, receiverName: name, receiverPhone: '', address }
}
export async function findOrders(page: { number: number; size: number }, { keyword }: { keyword: string }) {
  const params = { keyword, pageNo: page.number, pageSize: page.size }
  const found = list((await $http.get<PickupOrder[] | null>('/exchange/order/search', { params })).data, toOrder)
  return /^\d{11}$/.test(keyword) ? found.map(covered) : found
}
