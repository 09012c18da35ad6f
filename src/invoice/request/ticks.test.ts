import { expect, test } from 'vitest'
import type { InvoiceOrderRow } from '../api'
import { afterReload, chosenTotals, isTicked, noTicks, tick, type Ticks } from './ticks'

const order = (orderNo: string, taxamt: number, goodsPieces = 1) => ({ orderNo, taxamt: String(taxamt), goodsPieces }) as InvoiceOrderRow
const [a, b, c] = [order('a', 12.345), order('b', 1.13, 2), order('c', 50)]
const found = { orders: 45, totalPieces: 60, totalAmount: 100013.47 }
const after = (start: Ticks, ...rows: InvoiceOrderRow[]) => rows.reduce((ticks, row) => tick(ticks, row, [a, b, c]), start)
const all: Ticks = { all: true, orders: [] }

test.each<[string, Ticks, string, [orders: number, pieces: number, yuan: number]]>([
  ['one by one, each cut to the fen', after(noTicks(), a, b), 'ab', [2, 3, 13.47]],
  ['ticked and taken back', after(noTicks(), a, b, a), 'b', [1, 2, 1.13]],
  ['every one by hand isn’t all', after(noTicks(), a, b, c), 'abc', [3, 4, 63.47]],
  ['all that were found', all, 'abc', [45, 60, 100013.47]],
  ['all but two', after(all, a, b), 'c', [43, 57, 100000]],
  ['all, with none left on the screen', after(all, a, b, c), '', [0, 0, 0]],
  ['all but one, loaded again', afterReload(after(all, b), [a, b, c]), 'ac', [44, 58, 100012.34]],
  ['all but one that is gone', afterReload(after(all, b), [a, c]), '', [0, 0, 0]],
  ['one by one, one of them gone', afterReload(after(noTicks(), a, b), [b, c]), 'b', [1, 2, 1.13]],
])('%s', (_case, ticks, ticked, [orders, totalPieces, totalAmount]) => {
  expect([a, b, c].filter((row) => isTicked(ticks, row)).map(({ orderNo }) => orderNo).join('')).toBe(ticked)
  expect(chosenTotals(ticks, found)).toEqual({ orders, totalPieces, totalAmount })
})

test('of an order’s two lines one is ticked alone', () => {
  const other = { ...a, goodsName: '西梅' }
  expect([a, other].map((row) => isTicked(after(noTicks(), other), row))).toEqual([false, true])
})

test('until it is known what all orders come to, they count as none', () => expect(chosenTotals(all).orders).toBe(0))
