import { formatDate } from '@/core/values/time'
import type { GoodsChoice, OrderQuery, Submitter } from '../api'

export interface OrderFilter {
  keyword: string
  dateFrom: string
  dateTo: string
  submitters: Submitter[]
  goods: GoodsChoice[]
  /** "1" with tax, "2" without */
  hasTaxs: '1' | '2' | ''
  initStatus: boolean
}

/** Orders can be invoiced from a week to three months after they have left. */
export function invoiceWindow(today: Date) {
  const day = (ago: number) => formatDate(new Date(today.getFullYear(), today.getMonth(), today.getDate() - ago), 'yyyy-MM-dd')
  return { dateFrom: day(90), dateTo: day(7) }
}

export const plainFilter = (today: Date): OrderFilter =>
  ({ keyword: '', ...invoiceWindow(today), submitters: [], goods: [], hasTaxs: '', initStatus: true })

export const taxChoice = ({ hasTaxs }: OrderFilter) => (hasTaxs ? hasTaxs === '1' : '')

export const orderQuery = (filter: OrderFilter): OrderQuery => ({
  keyWord: filter.keyword,
  dateFrom: filter.dateFrom,
  dateTo: filter.dateTo,
  commitIds: filter.submitters.map(({ commitId }) => commitId).join(),
  goodsIds: filter.goods.map(({ goodsId }) => goodsId).join(),
  goodsNames: filter.goods.map(({ goodsName }) => goodsName).join(),
  hasTax: taxChoice(filter),
  initStatus: filter.initStatus,
})

/** What is offered, with what was chosen and isn't offered any more: it can still be taken back. */
export const withChosen = <T>(offered: T[], chosen: T[], idOf: (one: T) => string): T[] =>
  [...offered, ...chosen.filter((one) => !offered.some((other) => idOf(other) === idOf(one)))]
