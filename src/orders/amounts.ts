import { sum, yuan, yuanText } from '@/core/values/money'
import { handedInStatuses, type OrderRecord } from './api'

/** Which order a question is about: whoever can't see what the finger was on reads it there. */
export const whichOrder = ({ receiverName, goodsName, goodsPieces }: { receiverName: string; goodsName: string; goodsPieces: number | string }) =>
  `${receiverName}，${goodsName} x${goodsPieces}`

interface Amounts {
  goodsAmountReceivable?: string | undefined
  goodsAmountShipping?: string | undefined
}

/** "应收￥12.5，运费￥5": what a question is about, in the words of the order's row. Nothing where the server doesn't tell. */
const told = (label: string, amount?: string, freight?: string) =>
  amount === undefined ? '' : `${label}${yuanText(amount)}${yuan(freight) > 0 ? `，运费${yuanText(freight)}` : ''}`

/** What whoever has submitted it owes the member. */
export const owedBelow = (order: Amounts) => told('应收', order.goodsAmountReceivable, order.goodsAmountShipping)
/** What the member gives back to the one below. */
export const givenBack = (order: Amounts) => told('应退', order.goodsAmountReceivable, order.goodsAmountShipping)

/** What coupon and Velstar took off a paid order, in yuan. */
export function saved({ couponAmount, starNum, orderStatus }: OrderRecord): number {
  return handedInStatuses.includes(orderStatus) ? sum(couponAmount, starNum) : 0
}
