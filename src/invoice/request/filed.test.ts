import { expect, test } from 'vitest'
import type { InvoiceRecord } from '../api'
import { filedSince } from './filed'

const noon = new Date(2025, 5, 18, 12).getTime()
const day = (i: number) => `2025-05-${String(30 - (i % 29)).padStart(2, '0')} 08:11`

test.each<[string, (i: number) => string, asked: number]>([
  ['the newest first', (i) => (i ? day(Math.floor(i / 2)) : '2025-06-18 12:00'), 1],
  ['the newest last', (i) => day(60 - i), 3],
  ['without times', () => '', 3],
  ['all of this minute', () => '2025-06-18 12:00', 3],
])('a new application is found in a list %s', async (_order, timeOf, asked) => {
  const all = Array.from({ length: 45 }, (_, i) => ({ id: i, applyTime: timeOf(i) }) as InvoiceRecord)
  const pages: number[] = []
  await filedSince(noon, async ({ number }) => {
    pages.push(number)
    return all.slice(20 * number - 20, 20 * number)
  })
  expect(pages).toHaveLength(asked)
})
