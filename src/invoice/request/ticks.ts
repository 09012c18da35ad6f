import { cutToFen, minus, sum } from '@/core/values/money'
import type { InvoiceOrderRow, Totals } from '../api'

/** Orders ticked one by one, or all that were found except some. */
export interface Ticks {
  all: boolean
  /** the ticked ones; with `all`, those left out */
  orders: InvoiceOrderRow[]
}
export const noTicks = (): Ticks => ({ all: false, orders: [] })

/** an order of several goods has a line for each */
const isSame = (one: InvoiceOrderRow, other: InvoiceOrderRow) => one.orderNo === other.orderNo && one.goodsName === other.goodsName
const has = (orders: InvoiceOrderRow[], row: InvoiceOrderRow) => orders.some((one) => isSame(one, row))
export const isTicked = ({ all, orders }: Ticks, row: InvoiceOrderRow) => has(orders, row) !== all

/** Ticks an order or takes it back. With none left of the orders on the screen, nothing is chosen any more. */
export function tick({ all, orders }: Ticks, row: InvoiceOrderRow, loaded: InvoiceOrderRow[]): Ticks {
  const next = has(orders, row) ? orders.filter((one) => !isSame(one, row)) : [...orders, row]
  return all && loaded.every((one) => has(next, one)) ? noTicks() : { all, orders: next }
}

/**
 * The list has come anew: what isn't on the screen any more isn't chosen either. Where that was left out of all, nobody can tell
 * whether it is gone or further down, and what all but it would be.
 */
export function afterReload({ all, orders }: Ticks, loaded: InvoiceOrderRow[]): Ticks {
  const left = loaded.filter((one) => has(orders, one))
  return all && left.length < orders.length ? noTicks() : { all, orders: left }
}

/** What the chosen orders come to. `found` is what all orders found do; until it is known, "all" is nothing. */
export function chosenTotals({ all, orders }: Ticks, found?: Totals): Totals {
  const pieces = orders.reduce((total, { goodsPieces }) => total + goodsPieces, 0)
  const amount = sum(...orders.map(({ taxamt }) => cutToFen(taxamt)))
  if (!all) return { orders: orders.length, totalPieces: pieces, totalAmount: amount }
  if (!found) return { orders: 0, totalPieces: 0, totalAmount: 0 }
  return {
    orders: found.orders - orders.length,
    totalPieces: found.totalPieces - pieces,
    totalAmount: minus(Math.round(found.totalAmount * 100) / 100, amount),
  }
}

export const mostYuan = 100000
