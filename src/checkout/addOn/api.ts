import { $http, tryAgain } from '@/core/servers/http'
import type { PaymentFields } from '@/core/phone/messenger'
import { count, flag, id, list, number, record, text, total, type Id } from '@/core/values/record'
import { saysYes, toCoupon, type CouponRecord } from '@/coupons'
import { toGoods, type GoodsListItem } from '@/home'
import type { MiniProgramPayment } from '../payments/cashiers'
import type { MessengerPayment } from '../payments/phoneApp'

const app = 'APP'

/** A goods in the cart of a coupon. */
export type CouponCartRow = ReturnType<typeof toCartRow>
const goods = {
  id, goodsName: text, goodsImageUrl: text, goodsPieces: count, retailPrice: total,
  /** distributors' and shopkeepers' price */
  exclusiveAgentPrice: total, specialAgentPrice: total,
}
const toCartRow = record({
  ...goods,
  /** null: without limit */
  stock: (value: unknown) => number(value, null),
  /** ticked */
  checkFlag: flag,
})

type CouponCart = ReturnType<typeof toCart>

const toCart = record({
  cartList: (rows: CouponCartRow[]) => list(rows, toCartRow),
  /** yuan for what is ticked */
  amount: count,
})

/** How far the coupon has come since the member saw it last. */
export const fetchCoupon = async (userCouponId: Id) =>
  toCoupon((await $http.get<CouponRecord>('/api/coupon/userCoupon', { params: { userCouponId } })).data)

export type Category = ReturnType<typeof toCategory>
const toCategory = record({ id, name: text })
export const fetchCategories = async () => list((await $http.get<Category[] | null>('/api/coupon/goodsCategoryList')).data, toCategory)

export interface GoodsQuery {
  keyword: string
  userCouponId: Id
  goodsCategoryId: Id
  priceType: string
  /** 0 as the server likes, 1 cheapest first, 2 dearest first */
  sortType: number
  priceStart: Id
  priceEnd: Id
}
export async function fetchGoods({ number, size }: { number: number; size: number }, { keyword, userCouponId, ...rest }: GoodsQuery) {
  const params = { keyword, userCouponId, pageNo: number, pageSize: size, ...rest, app }
  const { data } = await $http.get<GoodsListItem[]>('/api/coupon/goodsList', { params })
  return list(data, toGoods)
}

export const fetchCart = async (userCouponId: Id) =>
  toCart((await $http.get<CouponCart>('/api/coupon/couponCartList', { params: { userCouponId, app } })).data)

export const addToCart = (userCouponId: Id, goodsId: Id, goodsPieces = 1) =>
  $http.post('/api/coupon/addToCouponCart', { goodsId, userCouponId, goodsPieces, app })
export const changePieces = (row: Id, num: 1 | -1) => $http.post('/api/coupon/changeCouponCartGoodsPieces', { id: row, num, app })
export const tick = (row: CouponCartRow) =>
  $http.post('/api/coupon/couponCartCheckFlagChange', { id: row.id, checkFlag: row.checkFlag ? '0' : '1' })
export const removeRow = (row: Id) => $http.post('/api/coupon/delCouponCart', { id: row, app })
export const emptyCart = (userCouponId: Id) => $http.post('/api/coupon/delAllCouponCart', { userCouponId, app })

/** A goods on its way into an order. */
export type BoughtRow = ReturnType<typeof toBoughtRow>
const toBoughtRow = record({
  ...goods,
  /** freight */
  goodsAmountShipping: total,
  /** a note of the goods */
  giveLoves: text,
  /** why it can't be bought: 1 taken down, 2 sold out, 4 not sent there */
  goodsStatus: count,
})

/** What the ticked goods cost, on their way to an address. */
export type CartBill = ReturnType<typeof toBill>
const toRows = (rows: BoughtRow[]) => list(rows, toBoughtRow)
const toBill = record({
  cartList: toRows, unCartList: toRows, totalRetailPrice: count,
  /** at the member's own price; below 0 nothing can be paid */
  totalRolePrice: count,
  /** reward of a distributor */
  totalDiscount: count,
  couponDiscount: count, starsToUse: count, paymentAmount: count, totalGoodsPieces: count, freightFee: count, couponErrorMsg: text,
  haveAvailableCoupon: saysYes,
  /** "" for none; undefined where the server leaves the choice as it was */
  userCouponId: (value: unknown) => (value === null || value === undefined ? undefined : id(value)),
})

export interface CartChoice {
  /** "" for none */
  userCouponId: Id
  /** without a coupon named, the server picks one */
  useCoupon: boolean
  useStars: boolean
}

export const priceCart = async (couponCartIds: string[], address: string, choice: CartChoice) =>
  toBill((await $http.post<CartBill>('/api/coupon/shoppingCartInfo', { couponCartIds, app, address, ...choice }, { unanswered: tryAgain })).data)

export interface CartOrder extends Pick<CartBill, 'paymentAmount' | 'totalDiscount' | 'totalGoodsPieces' | 'totalRetailPrice' | 'totalRolePrice' | 'freightFee'> {
  couponCartIds: string[]
  address: string
  userCouponId: Id
  useCoupon: boolean
  /** Velstar, 0 when the member keeps them */
  startToUse: number
  receiverName: string
  receiverPhone: string
}
const commit = async <T>(order: CartOrder, more: { tradeType: number; smsCode?: string }) =>
  (await $http.post<T>('/api/coupon/commitOrder', { ...order, app, ...more })).data

export const orderByMessenger = (order: CartOrder) => commit<MessengerPayment & MiniProgramPayment>(order, { tradeType: 2 })
export const orderInBrowser = (order: CartOrder) => commit<PaymentFields & { outTradeNo: string }>(order, { tradeType: 1 })
/** What costs nothing is ordered with a code alone. */
export const orderForNothing = (order: CartOrder, smsCode: string) => commit<unknown>(order, { tradeType: 15, smsCode })
