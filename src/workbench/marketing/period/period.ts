import { clampRange, formatDate, monthsBefore, parseDate } from '@/core/values/time'

/** One day, one month or a range of days, as the servers are asked for it. */
export interface Period {
  /** 1 day, 2 month, 3 range */
  dateType: '1' | '2' | '3'
  /** "2025/06/18"; a month "2025/06" */
  dateFrom: string
  /** "" for a month */
  dateTo: string
}
export type Range = Pick<Period, 'dateFrom' | 'dateTo'>

const day = (date: Date) => formatDate(date, 'yyyy/MM/dd')
/** Pickers write dates with dashes, these servers with slashes. */
export const dashed = (date: string) => date.replaceAll('/', '-')
const slashed = (date: string) => date.replaceAll('-', '/')

/** What a kind of period starts with: today, this month, or the year until today. */
export function periodOf(dateType: Period['dateType'], today: Date): Period {
  if (dateType === '2') return { dateType, dateFrom: formatDate(today, 'yyyy/MM'), dateTo: '' }
  const yearAgo = new Date(today.getFullYear(), today.getMonth(), today.getDate() - 365)
  return { dateType, dateFrom: day(dateType === '3' ? yearAgo : today), dateTo: day(today) }
}

/** A picked day or month "2025-06-18", "2025-06". */
export const onlyAt = (date: string): Range => ({ dateFrom: slashed(date), dateTo: date.length > 7 ? slashed(date) : '' })

/** An end of a range was picked: the other one follows where they would lie more than 365 days apart, or in reverse. */
export function withEnd(range: Range, end: 'from' | 'to', date: string): Range {
  const given = { from: dashed(range.dateFrom), to: dashed(range.dateTo), [end]: date }
  const { from, to } = clampRange(end, given.from, given.to, 366, true)
  return { dateFrom: slashed(from), dateTo: slashed(to) }
}

/** The days of any period. */
export function rangeOf({ dateType, dateFrom, dateTo }: Period): Range {
  const first = dateType === '2' && parseDate(`${dateFrom}/01`)
  if (!first) return { dateFrom, dateTo }
  return { dateFrom: day(first), dateTo: day(new Date(first.getFullYear(), first.getMonth() + 1, 0)) }
}

export const halfYearUntil = (today: Date): Range => ({ dateFrom: day(monthsBefore(today, 6)), dateTo: day(today) })
