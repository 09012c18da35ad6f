import { $http, Failure, type Query } from '@/core/servers/http'
import { count, list, number, record, text } from '@/core/values/record'

export type AnalysisRow = ReturnType<typeof toRow>
const toRow = record({
  /** of the series that it belongs to */
  name: text,
  /** what a touched point is called, such as the whole date */
  title: text,
  /** of a region or a member */
  xCode: text,
  xValue: text,
  /** nothing where the server has no number */
  yValue: (value) => number(value),
})

/** What has no name goes by its date or its code. */
const named = (row: AnalysisRow): AnalysisRow => ({ ...row, xValue: row.xValue || row.title || row.xCode })

/** A member or a region with what they are ranked by, as the server writes it. */
export type Ranked = Pick<AnalysisRow, 'xCode' | 'xValue'> & { yValue: string }
const toRanked = record<Ranked>({ xCode: text, xValue: text, yValue: text })

async function get<T>(path: string, params: Query): Promise<T[] | null> {
  const { data } = await $http.get<T[] | { message?: string } | null>(`/api/bi/${path}`, { params })
  // a reply without a code brings no figures, but says why
  if (data && !Array.isArray(data)) throw new Failure({ message: text(data.message) })
  return data
}
/** Figures of one analysis, by its path under "/api/bi/". */
export const fetchRows = async (path: string, params: Query) => list(await get<AnalysisRow>(path, params), toRow).map(named)
export const fetchRanking = async (path: 'people/sale/people' | 'people/sale/region', params: Query) => list(await get<Ranked>(path, params), toRanked)

/** How many members had orders between two days. */
export async function countActive(dateFrom: string, dateTo: string) {
  const { data } = await $http.get<{ count: number | null } | null>('/api/bi/people/active', { params: { dateFrom, dateTo } })
  return number(data?.count)
}

export interface OrderGroup {
  count: number
  goodsPieces: number
  income: string
  expenses: string
  total: string
}
export type Bill = ReturnType<typeof toBill>
const toGroup = (sent: OrderGroup | null) =>
  record<OrderGroup>({ count, goodsPieces: count, income: text, expenses: text, total: text })(sent ?? ({} as OrderGroup))
const toBill = record({
  profit: text,
  /** "62%" */
  defeat: text,
  payOrder: toGroup, refundOrder: toGroup, afterSale: toGroup,
})

export async function fetchBill(dateFrom: string, dateTo: string): Promise<Bill> {
  const { data } = await $http.get<Bill | null>('/api/bi/bill', { params: { dateFrom, dateTo } })
  return toBill(data ?? ({} as Bill))
}
