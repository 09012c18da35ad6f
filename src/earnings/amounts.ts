import { moneyInFull } from '@/core/values/money'
import type { Amount } from './api'

/** An amount with its sign and colour: ok green, bad red, wait amber. Unknown, it is only the sign. */
export interface Signed {
  text: string
  tone: 'ok' | 'bad' | 'wait'
}
/** One amount of a day; with `opens`, a tap leads to that screen. */
export interface Figure extends Signed {
  name: string
  opens?: string
}

export const inFull = (amount: Amount | undefined) => (amount === null || amount === undefined ? '' : moneyInFull(amount))

export const income = (amount: Amount | undefined): Signed => ({ text: `+${inFull(amount)}`, tone: 'ok' })
export const refund = (amount: Amount | undefined): Signed => ({ text: `-${inFull(amount)}`, tone: 'bad' })
/** What is left in the end: green above nothing, otherwise as told. */
export const net = (amount: Amount | undefined, otherwise: Signed['tone'] = 'bad'): Signed =>
  (amount ?? 0) > 0 ? income(amount) : { text: inFull(amount), tone: otherwise }
