import { parseDate } from '@/core/values/time'
import { bare } from '@/core/values/text'

export interface Month {
  year: number
  /** from 1 */
  month: number
}

export function stepMonth({ year, month }: Month, by: 1 | -1): Month {
  const date = new Date(year, month - 1 + by, 1)
  return { year: date.getFullYear(), month: date.getMonth() + 1 }
}

/** Empty places before the first day: weeks begin on Monday. */
export const emptyBefore = ({ year, month }: Month) => (new Date(year, month - 1, 1).getDay() + 6) % 7
export const daysIn = ({ year, month }: Month) => new Date(year, month, 0).getDate()

/** The month to open, and the day that a link names ("6月18日"); its year comes from the full date, where the month isn't today's. */
export function openingMonth(today: Date, selectDay = '', fullDay = ''): Month & { day?: number } {
  const [month, day] = (/^(\d+)月(\d+)日/.exec(selectDay) ?? []).slice(1).map(Number)
  const now = { year: today.getFullYear(), month: today.getMonth() + 1 }
  if (!month || !day) return now
  const full = month === now.month ? undefined : parseDate(fullDay)
  return { year: full?.getFullYear() ?? now.year, month: full ? full.getMonth() + 1 : month, day }
}

/** A promotion in up to three lines of 13 characters. */
export function contentLines(content: string): string[] {
  const letters = [...bare(content)]
  const part = (from: number, to: number) => letters.slice(from, to).join('')
  const third = letters.length > 39 ? `${part(26, 38)}...` : part(26, 39)
  return [part(0, 13), part(13, 26), third].filter(Boolean)
}
