import { minus, moneyInFull } from '@/core/money'

/** Long names give way to what stands behind them. */
export const shortName = (name: string) => ([...name].length > 6 ? `${[...name].slice(0, 5).join('')}...` : name)

export const caseTypes = { 1: '问题件', 2: '理赔件' } as const
type CaseType = keyof typeof caseTypes

/** A case type to choose. Once one is chosen, another without cases stands alone, and large counts push the name back. */
export function typeOption(value: CaseType, count: number | undefined, chosen: CaseType | '') {
  const label = caseTypes[value]
  if (!chosen || count === undefined) return { value, label, count }
  if (!count && chosen !== value) return { value, label }
  return { value, label: count >= 100 ? `${label}...` : label, count }
}

/** An amount of which a part comes in Velstar, one to a yuan: "5Velstar + 7.30". Nothing without such a part. */
export function withStars(amount = 0, stars = 0, coupon = 0): string {
  const money = minus(amount, stars, coupon)
  return stars > 0 ? `${stars}Velstar + ${money > 0 ? moneyInFull(money) : money}` : ''
}
