import { minus, moneyInFull } from '@/core/values/money'

type Amount = string | number | undefined

export const caseTypes = { 1: '问题件', 2: '理赔件' } as const

/** What comes back to the member from above, and what they give back below. */
export const sumsOf = ({ goodsAmountReceivable, goodsAmountRefund }: { goodsAmountReceivable: string; goodsAmountRefund: string }) =>
  ([['应收:', goodsAmountReceivable], ['应退:', goodsAmountRefund]] as [label: string, amount: string][]).filter(([, amount]) => Number(amount))

/** An amount of which a part comes in Velstar, one to a yuan: "5Velstar + 7.30"; what a coupon has paid doesn't come back as money. */
export function withStars(amount: Amount = 0, stars = 0, coupon: Amount = 0): string {
  if (!(stars > 0)) return ''
  const money = minus(amount, stars, coupon)
  return `${stars}Velstar + ${money > 0 ? moneyInFull(money) : money}`
}
