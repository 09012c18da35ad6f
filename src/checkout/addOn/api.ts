import { $http, tryAgain } from '@/core/http'
import { list } from '@/core/record'
import { toGoods, type GoodsListItem } from '@/home'
import type { CouponRecord } from '@/coupons'
import type { MiniProgramPayment } from '../payments/cashiers'
import type { MessengerPayment } from '../payments/phoneApp'

type Id = number | string
const app = 'APP'

/** A goods in the cart of a coupon. */
export interface CouponCartRow {
  id: Id
  goodsName: string
  goodsImageUrl: string
  /** null: without limit */
  stock: number | null
  goodsPieces: number
  /** "1": ticked */
  checkFlag: '0' | '1'
  retailPrice?: number
  /** distributors' and shopkeepers' price */
  exclusiveAgentPrice: number
  specialAgentPrice: number
}

interface CouponCart {
  cartList: CouponCartRow[] | null
  /** yuan for what is ticked */
  amount: number
}

/** How far the coupon has come since the member saw it last. */
export const fetchCoupon = async (userCouponId: Id) =>
  (await $http.get<Pick<CouponRecord, 'usageStatus' | 'collectStatus' | 'usageTime'>>('/api/coupon/userCoupon', { params: { userCouponId } })).data

export const fetchCategories = async () => (await $http.get<{ id: number; name: string }[] | null>('/api/coupon/goodsCategoryList')).data ?? []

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
  (await $http.get<CouponCart>('/api/coupon/couponCartList', { params: { userCouponId, app } })).data

export const addToCart = (userCouponId: Id, goodsId: Id, goodsPieces = 1) =>
  $http.post('/api/coupon/addToCouponCart', { goodsId, userCouponId, goodsPieces, app })
export const changePieces = (id: Id, num: 1 | -1) => $http.post('/api/coupon/changeCouponCartGoodsPieces', { id, num, app })
export const tick = ({ id, checkFlag }: CouponCartRow) =>
  $http.post('/api/coupon/couponCartCheckFlagChange', { id, checkFlag: checkFlag === '1' ? '0' : '1' })
export const removeRow = (id: Id) => $http.post('/api/coupon/delCouponCart', { id, app })
export const emptyCart = (userCouponId: Id) => $http.post('/api/coupon/delAllCouponCart', { userCouponId, app })

/** A goods on its way into an order. */
export interface BoughtRow extends Omit<CouponCartRow, 'checkFlag' | 'stock'> {
  retailPrice: number
  /** freight; absent where none is known */
  goodsAmountShipping?: number | null
  /** a note of the goods */
  giveLoves?: string | null
  /** why it can't be bought: 1 taken down, 2 sold out, 4 not sent there */
  goodsStatus?: number | null
}

/** What the ticked goods cost, on their way to an address. */
export interface CartBill {
  cartList: BoughtRow[] | null
  unCartList: BoughtRow[] | null
  totalRetailPrice: number
  /** at the member's own price; below 0 nothing can be paid */
  totalRolePrice: number
  /** reward of a distributor */
  totalDiscount: number
  couponDiscount: number
  starsToUse: number
  paymentAmount: number
  totalGoodsPieces: number
  freightFee: number
  couponErrorMsg?: string | null
  haveAvailableCoupon?: Id | boolean | null
  userCouponId?: Id | null
}

export interface CartChoice {
  /** "" for none */
  userCouponId: Id
  /** without a coupon named, the server picks one */
  useCoupon: boolean
  useStars: boolean
}

export const priceCart = async (couponCartIds: string[], address: string, choice: CartChoice) =>
  (await $http.post<CartBill>('/api/coupon/shoppingCartInfo', { couponCartIds, app, address, ...choice }, { unanswered: tryAgain })).data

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
/** What costs nothing is ordered with a code alone. */
export const orderForNothing = (order: CartOrder, smsCode: string) => commit<unknown>(order, { tradeType: 15, smsCode })
