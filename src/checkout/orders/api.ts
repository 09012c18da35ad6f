import { $http, Failure, tryAgain } from '@/core/servers/http'
import type { PaymentFields } from '@/core/phone/messenger'
import { count, id, number, record, text, type Id } from '@/core/values/record'
import { saysYes } from '@/coupons'
import { getOrder, voidStatuses, type Choice, type PaidItem } from '@/orders'
import type { AlipayCashierPayment, MiniProgramPayment } from '../payments/cashiers'
import type { MessengerPayment } from '../payments/phoneApp'

export interface PricingRequest extends PaidItem, Choice {
  tradeType: 1
  orderNos: string[]
  app: 'APP'
  cheerfulConfirm?: true
  cycleConfirm?: true
  combinationConfirm?: true
}

/** What a pricing says; it leaves out what it doesn't change. */
export type QuoteReply = ReturnType<typeof toReply>
const toReply = record({
  // orders never cost nothing before what is taken off
  orderAmount: (value: unknown) => number(value) || undefined,
  /** reward of a distributor */
  discount: number,
  /** what isn't told is none */
  starsToUse: count,
  /** net of the Velstar, whether they are used or not */
  paymentAmount: number,
  couponDiscount: count,
  /** "" for none */
  userCouponId: id,
  /** whether a coupon of the member's fits */
  haveAvailableCoupon: (value: unknown) => (text(value) === '' ? undefined : saysYes(value)),
  /** why none does */
  couponErrorMsg: text,
})
/** What the orders cost. */
export type Quote = { [Key in keyof QuoteReply]: Exclude<QuoteReply[Key], undefined> }

/** Orders that belong together are paid together; whoever comes here has been asked about that. */
const confirmations: Partial<Record<string, 'cheerfulConfirm' | 'cycleConfirm' | 'combinationConfirm'>> = {
  C001: 'cheerfulConfirm', E001: 'cheerfulConfirm',
  C002: 'cycleConfirm', E002: 'cycleConfirm',
  C003: 'combinationConfirm', E003: 'combinationConfirm',
}
export const isAboutLinked = (failure: Failure) => failure.code in confirmations

export async function askPrice<T>(request: PricingRequest): Promise<T> {
  try {
    return (await $http.post<T>('/api/order/prePlace', request, { unanswered: tryAgain })).data
  } catch (error) {
    const flag = error instanceof Failure && confirmations[error.code]
    if (!flag || request[flag]) throw error
    return askPrice({ ...request, [flag]: true })
  }
}
export const priceOrders = async (request: PricingRequest) => toReply(await askPrice<QuoteReply>(request))

/** What every placement tells; each road adds its own. */
export interface Placement extends PaidItem {
  orderNos: string[]
  orderAmount: number
  orderCount: number
  goodsPieces: number
  discount: number
  /** 0 when the member keeps them */
  starsToUse: number
  /** these three only where coupons are wanted */
  userCouponId?: Id
  useCoupon?: true
  app?: 'APP'
}

const place = async <T>(body: Placement & Record<string, unknown>, path = '/api/order/place') => (await $http.post<T>(path, body)).data

export interface WalletPayment {
  /** the payment institution's number */
  bizOrderNo: string
  outTradeNo: string
}
/** The payment institution then sends its code to the member's phone. */
export const placeForWallet = (placement: Placement) => place<WalletPayment>({ ...placement, tradeType: 12 })
export const payByWallet = (bizOrderNo: string, code: string) => $http.post('/api/yst/foreignPay', { bizOrderNo, code })

/** Orders that cost nothing are paid by the code alone. */
export const payNothing = (placement: Placement, smsCode: string) => place<unknown>({ ...placement, accountNo: '', smsCode })

export interface AppPlacement extends Placement {
  deduction: boolean
  /** who pays, for customs */
  payIdNo?: string
  payName?: string
}
export const placeForMessenger = (placement: AppPlacement) => place<MessengerPayment>({ ...placement, tradeType: 2 })
export const placeForBrowser = (placement: AppPlacement) =>
  place<PaymentFields & { outTradeNo: string }>({ ...placement, tradeType: 1 })
export const placeForMiniProgram = (placement: AppPlacement) =>
  place<MiniProgramPayment>({ ...placement, tradeType: 2 }, '/api/order/place2')
/** `orderStr` for the app itself; without it the fields of the cashier inside the app. */
export const placeForAlipay = (placement: AppPlacement) =>
  place<AlipayCashierPayment & { orderStr?: string }>({ ...placement, tradeType: 17 })

/** what isn't one of these counts as paid: nobody shall pay twice because of a word */
const unpaidStates = ['', '待处理', '待付款', '待支付', '未对账', '已对账', ...voidStatuses]
/** Whether an order that waited here for payment has been paid. */
export const isOrderPaid = async (orderNo: string, peopleId: string) =>
  !unpaidStates.includes((await getOrder({ orderNo, peopleId })).orderStatus)

type Balance = ReturnType<typeof toBalance>
const toBalance = record({ allAmount: count, freezenAmount: count, phone: text })
export const fetchBalance = async () => toBalance((await $http.get<Balance>('/api/yst/queryBalance')).data)
/** 3: the balance wallet is open */
export const fetchWalletState = async () =>
  number((await $http.get<{ my?: unknown } | null>('/api/user/profitSharing/permissionsAll')).data?.my)
export const verifyIdentity = (realName: string, idNo: string) => $http.post('/api/user/idCardVerify', { realName, idNo }, { unanswered: tryAgain })
