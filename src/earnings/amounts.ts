import { moneyInFull } from '@/core/values/money'
import type { Amount } from './api'

/** An amount with its sign and colour: ok green, bad red, wait amber, dim where the server names none. */
export interface Signed {
  text: string
  tone: 'ok' | 'bad' | 'wait' | 'dim'
}
/** One amount of a day; with `opens`, a tap leads to that screen. */
export interface Figure extends Signed {
  name: string
  opens?: string
}

export const inFull = (amount: Amount) => (amount === null ? '' : moneyInFull(amount))

/** A sign alone would look like an amount that is cut off. */
const signed = (amount: Amount, sign: string, tone: Signed['tone']): Signed =>
  amount === null ? { text: '--', tone: 'dim' } : { text: `${sign}${inFull(amount)}`, tone }
/** A day on which more went back than came in has its own minus. */
export const income = (amount: Amount) => (amount !== null && amount < 0 ? signed(amount, '', 'bad') : signed(amount, '+', 'ok'))
/** Where nothing went back, nothing is subtracted. */
export const refund = (amount: Amount) => (amount ? signed(amount, '-', 'bad') : signed(amount, '', 'dim'))
/** What is left in the end: green above nothing, otherwise as told. */
export const net = (amount: Amount, otherwise: Signed['tone'] = 'bad') =>
  (amount ?? 0) > 0 ? income(amount) : signed(amount, '', otherwise)
