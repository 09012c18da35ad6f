import { sum, yuan, yuanText } from '@/core/values/money'
import type { Choice, OrderPayment, PaidItem } from '@/orders'
import { couponFits } from '@/coupons'
import type { Placement, PricingRequest, Quote, QuoteReply } from './api'

/** What is being paid: the copy that the screen took when it opened, and what the server last said about it. */
export interface Bill {
  item: PaidItem
  /** the orders ticked together; none for a single order, which `item` names */
  orderNos: string[]
  goodsDesc: string
  orderCount: number
  goodsPieces: number
  /** customs want to know who pays */
  crossBorder: boolean
  quote: Quote
  /** the choice that the quote holds for */
  choice: Choice
  /** the quote is this screen's own; before, nothing is known about coupons */
  isPriced: boolean
}

export const firstChoice: Choice = { userCouponId: '', useCoupon: true, deduction: true }

export function billOf(payment: Omit<OrderPayment, 'item'> & { item: PaidItem; orderNos: string[] }): Bill {
  const { item, orderNos, goodsDesc, orderCount, goodsPieces, orderAmount, discount, starsToUse, paymentAmount } = payment
  return {
    item, orderNos, goodsDesc, orderCount, goodsPieces, crossBorder: payment.crossBorderGoodsFlag === '1',
    quote: {
      orderAmount, discount, starsToUse, paymentAmount, couponDiscount: 0, userCouponId: '', haveAvailableCoupon: false, couponErrorMsg: '',
    },
    choice: payment.choice ?? firstChoice, isPriced: false,
  }
}

/** The bill after a pricing. What the reply leaves out is as it was, except for the coupon, which is then none. */
export function priced(bill: Bill, choice: Choice, reply: QuoteReply): Bill {
  const given = Object.fromEntries(Object.entries(reply).filter(([, value]) => value !== undefined)) as Partial<Quote>
  return {
    ...bill,
    quote: { ...bill.quote, ...given },
    choice: { ...choice, userCouponId: given.userCouponId ?? '' },
    isPriced: true,
  }
}

/** Nothing can be paid with Velstar. */
export const withoutStars = ({ quote, ...bill }: Bill): Bill =>
  ({ ...bill, quote: { ...quote, paymentAmount: sum(quote.paymentAmount, quote.starsToUse), starsToUse: 0 } })

/** The server's amount is net of the Velstar; whoever keeps them pays them in yuan. */
export const amountDue = ({ quote }: Bill, deduction: boolean) =>
  deduction ? yuan(quote.paymentAmount) : sum(quote.paymentAmount, quote.starsToUse)

/** What a coupon could take off at most. */
export const withoutCoupon = ({ quote }: Bill) => sum(quote.paymentAmount, quote.starsToUse, quote.couponDiscount)

export const orderNosOf = ({ item, orderNos }: Bill) => (orderNos.length ? orderNos : (item.orderNo?.split(',') ?? []))

/** What finds the orders on the server, without the rest of a record. */
export function keyOf({ orderNo, commitFromPeopleId, dateFrom, dateTo, firstId, goodsId, keyword }: PaidItem): PaidItem {
  return { orderNo, commitFromPeopleId, dateFrom, dateTo, firstId, goodsId, keyword }
}

export const pricingOf = (bill: Bill, choice: Choice): PricingRequest =>
  ({ ...keyOf(bill.item), tradeType: 1, orderNos: orderNosOf(bill), ...choice, app: 'APP' })

export function placementOf({ item, orderNos, orderCount, goodsPieces, quote, choice }: Bill): Placement {
  const { userCouponId, useCoupon, deduction } = choice
  return {
    ...keyOf(item), orderNos, orderCount, goodsPieces,
    orderAmount: quote.orderAmount, discount: quote.discount, starsToUse: deduction ? quote.starsToUse : 0,
    ...(useCoupon && { userCouponId, useCoupon, app: 'APP' }),
  }
}

/** The line about coupons, and whether it leads to the chooser. */
export function couponLine({ quote, choice, isPriced }: Bill): { text: string; applied?: boolean; opens?: boolean } {
  if (!isPriced) return { text: '' }
  if (yuan(quote.couponDiscount) > 0) return { text: yuanText(-quote.couponDiscount), applied: true, opens: true }
  if (!couponFits(quote)) return { text: '无可用优惠券' }
  return choice.userCouponId ? { text: '' } : { text: '未选择任何优惠券', opens: true }
}

/** A reward is shown as what it takes off. */
export const rewardText = (discount: number) => `￥${yuan(discount) >= 0 ? '-' : ''}${discount || 0}`
