import { minus, moneyInFull } from '@/core/values/money'

export const caseTypes = { 1: '问题件', 2: '理赔件' } as const

/** An amount of which a part comes in Velstar, one to a yuan: "5Velstar + 7.30". Nothing without such a part. */
export function withStars(amount = 0, stars = 0, coupon = 0): string {
  const money = minus(amount, stars, coupon)
  return stars > 0 ? `${stars}Velstar + ${money > 0 ? moneyInFull(money) : money}` : ''
}
