/** A price as the server writes it, without a decimal part that is zero: cut as text, never rounded. None is "0". */
export function priceText(price?: string | number | null): string {
  const [whole = '', decimals = ''] = String(price || 0).split('.')
  return Number(decimals) ? `${whole}.${decimals}` : whole
}

/** "￥12.5": a goods' price in a text. In markup `<Price>` shows it. */
export const yuanText = (price?: string | number | null) => `￥${priceText(price)}`

type Amount = string | number | null | undefined

// Counted in whole millionths, sums of decimals are exact; 0.1 + 0.2 isn't. What is no number counts as nothing.
const whole = 1e6
const count = (amount: Amount) => Math.round(Number(amount) * whole) || 0

/** An amount to compare: `yuan(a) > yuan(b)`. */
export const yuan = (amount: Amount) => count(amount) / whole
export const sum = (...amounts: Amount[]) => amounts.reduce<number>((total, one) => total + count(one), 0) / whole
export const minus = (amount: Amount, ...less: Amount[]) => (count(amount) - count(sum(...less))) / whole
export const times = (amount: Amount, factor: Amount) => Math.round(count(amount) * Number(factor ?? 0)) / whole

/** Whole fen; what is smaller is cut, never rounded up. */
export const cutToFen = (amount: Amount) => Math.trunc(count(amount) / 1e4) / 100
/** "12.5" */
export const money = (amount: Amount) => String(cutToFen(amount))
/** "12.50" */
export const moneyInFull = (amount: Amount) => cutToFen(amount).toFixed(2)
/** "￥12.50": a sum in a text */
export const yuanInFull = (amount: Amount) => `￥${moneyInFull(amount)}`

const thousands = /(^|\D)([1-9]\d{0,2}(?:,\d{3})+)(?!\d)/g

/**
 * What was typed, as an amount with at most two decimals: "a01.2.345" gives "1.23". Chinese keyboards type full-width digits and
 * points, others a comma for the point; one that parts thousands is none.
 */
export function typedAmount(text: string): string {
  const plain = text.normalize('NFKC').replace(thousands, (parted) => parted.replace(/,/g, '')).replace(/[,。]/g, '.')
  const [, digits = '', decimals] = /^([^.]*)(\..*)?$/s.exec(plain.replace(/[^\d.]/g, '')) ?? []
  const yuan = digits.replace(/^0+(?=\d)/, '')
  return decimals === undefined ? yuan : `${yuan || 0}.${decimals.replace(/\./g, '').slice(0, 2)}`
}

/** Whether its comma may still turn out to part thousands, as in "1,28" on the way to "1,284". */
export const isHalfParted = (text: string) => /^\d{1,3}(,\d{3})*,\d{0,3}(\.\d{0,2})?$/.test(text.normalize('NFKC'))

/** Digits in threes: "1,234,567.5". None is "0". */
export function grouped(value?: string | number | null): string {
  const [whole = '', decimals] = String(value || 0).split('.')
  return whole.replace(/\B(?=(\d{3})+$)/g, ',') + (decimals ? `.${decimals}` : '')
}
