import { minus, moneyInFull } from '@/core/values/money'

export const caseTypes = { 1: '问题件', 2: '理赔件' } as const

/** What comes back to the member from above, and what they give back below. */
export const sumsOf = ({ goodsAmountReceivable, goodsAmountRefund }: { goodsAmountReceivable: number; goodsAmountRefund: number }) =>
  ([['应收:', goodsAmountReceivable], ['应退:', goodsAmountRefund]] as [label: string, amount: number][]).filter(([, amount]) => amount)

/** An amount of which a part comes in Velstar, one to a yuan: "5Velstar + 7.30"; what a coupon has paid doesn't come back as money. */
export function withStars(amount = 0, stars = 0, coupon = 0): string {
  if (!(stars > 0)) return ''
  const money = minus(amount, stars, coupon)
  return `${stars}Velstar + ${money > 0 ? moneyInFull(money) : money}`
}
