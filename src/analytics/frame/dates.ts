import { formatDate, monthsBefore, parseDate } from '@/core/values/time'

export const dateText = (date: Date) => formatDate(date, 'yyyy-MM-dd')
const day = (year: number, month: number, date: number) => dateText(new Date(year, month, date))
const parts = (date: string) => date.split('-').map(Number) as [number, number, number]

export interface Span {
  from: string
  to: string
}

export type Preset = '1' | '2' | '3' | '4' | '5' | '6'
export const presets: { value: Preset; label: string }[] = [
  { value: '1', label: '今天' }, { value: '2', label: '昨天' }, { value: '3', label: '近7天' },
  { value: '4', label: '近30天' }, { value: '5', label: '当月' }, { value: '6', label: '上月' },
]
export const isPreset = (value?: string): value is Preset => presets.some((one) => one.value === value)

export function presetSpan(preset: Preset, today: Date): Span {
  const [year, month, date] = [today.getFullYear(), today.getMonth(), today.getDate()]
  const since = (days: number) => day(year, month, date - days)
  const [from, to = since(0)] = {
    1: [since(0)], 2: [since(1), since(1)], 3: [since(7)], 4: [since(30)], 5: [day(year, month, 1)], 6: [day(year, month - 1, 1), day(year, month, 0)],
  }[preset] as [string, string?]
  return { from, to }
}

export type Period = '1' | '2' | '3'
/** By day, month or year: what a row is called, how far back it begins, and how many days it may span. */
export const periods = {
  1: { label: '按日', unit: 'day', head: '日期', months: 1, days: 90, limit: '查询时间段不能超过90天' },
  2: { label: '按月', unit: 'month', head: '月份', months: 12, days: 1095, limit: '查询时间段不能超过36个月' },
  3: { label: '按年', unit: 'year', head: '年份', months: 24, days: 3650, limit: '查询时间段不能超过10年' },
} as const

export const periodSpan = (period: Period, today: Date): Span => ({ from: dateText(monthsBefore(today, periods[period].months)), to: dateText(today) })

const lengths = { day: 10, month: 7, year: 4 }
/** A date as its picker shows it: "2025-06-18", "2025-06" or "2025". */
export const inUnit = (date: string, period: Period) => date.slice(0, lengths[periods[period].unit])
/** A month or a year stands for its first day. */
export const firstDay = (picked: string) => `${picked}-01-01`.slice(0, 10)

const reversed = '结束时间不能早于起始时间'
/** Why a span can't be asked for; "" if it can. */
export const problemOf = ({ from, to }: Span) => (from > to ? reversed : '')
export function periodProblem(period: Period, { from, to }: Span) {
  if (inUnit(from, period) > inUnit(to, period)) return reversed
  const days = Math.round((parseDate(to)!.getTime() - parseDate(from)!.getTime()) / 864e5)
  return days > periods[period].days ? periods[period].limit : ''
}

/** What is asked for: whole months and years, from when there was something to count. */
export function wholeSpan(period: Period, { from, to }: Span): Span {
  const [year, month] = parts(to)
  if (period === '2') return { from: `${from.slice(0, 7)}-01`, to: day(year, month, 0) }
  if (period === '3') return { from: `${from.slice(0, 4)}-${from.startsWith('2018') ? '06' : '01'}-01`, to: `${year}-12-31` }
  return { from, to }
}
