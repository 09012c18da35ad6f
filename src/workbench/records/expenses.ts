import { list, record, text } from '@/core/values/record'
import { askRecords, fetchNote } from './api'

export type Month = ReturnType<typeof toMonth>
const toMonth = record({ month: text, goodsPieces: text, times: text, goodsAmount: text })

export const measures = [
  { value: '1', label: '订单件数', field: 'goodsPieces' },
  { value: '2', label: '消费次数', field: 'times' },
  { value: '3', label: '消费金额', field: 'goodsAmount' },
] as const

/** Months "2025-06", both included. */
export interface ExpenseQuery {
  dateFrom: string
  dateTo: string
  id: string
  type: string
}

/** What was bought month by month, over the time that is asked for or, with `anew` or where an end is missing, over the one that the server proposes. */
export async function fetchExpenses(query: ExpenseQuery, anew: boolean) {
  const note = anew || !query.dateFrom || !query.dateTo ? await fetchNote({ ...query }) : query
  const period = { dateFrom: note.dateFrom.slice(0, 7), dateTo: note.dateTo.slice(0, 7) }
  const months = period.dateFrom && period.dateTo ? await askRecords<Month[]>('consumerStatics', { ...query, ...period }) : []
  return { ...period, type: query.type, months: list(months, toMonth) }
}
