interface Answer {
  /** whether a coupon of the member's fits; "0", 0 and false say no */
  haveAvailableCoupon?: number | string | boolean | null
  /** why none does */
  couponErrorMsg?: string | null
}

const no = [undefined, null, '', 0, '0', false, 'false']
export const hasCoupons = ({ haveAvailableCoupon }: Answer) => !no.includes(haveAvailableCoupon)
/** Whether what is being paid may have a coupon. */
export const couponFits = (answer: Answer) => !answer.couponErrorMsg && hasCoupons(answer)
