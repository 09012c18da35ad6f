import { text } from '@/core/values/record'

/** What a pricing tells about coupons: whether one of the member's fits, and else why not. */
interface Answer {
  haveAvailableCoupon: boolean
  couponErrorMsg: string
}

/** Yes or no, as `haveAvailableCoupon` comes; whatever doesn't say no says yes. */
export const saysYes = (value: unknown) => !['', '0', 'false'].includes(text(value))

/** Whether what is being paid may have a coupon. */
export const couponFits = ({ haveAvailableCoupon, couponErrorMsg }: Answer) => haveAvailableCoupon && !couponErrorMsg
