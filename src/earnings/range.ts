import { reactive } from 'vue'
import { onShown } from '@/core/screens/screen'
import { formatDate, today } from '@/core/values/time'
import { followToday } from '@/ui/form/followToday'
import type { Range } from './api'

/** What earnings show unless somebody picks other days. */
export const monthSoFar = (day: Date): Range => ({ timeFrom: formatDate(day, 'yyyy-MM-01'), timeTo: formatDate(day, 'yyyy-MM-dd') })

/** A range holds at most so many days. */
export const mostDays = 90
/** As far back as a range may reach: what a sum is made of may be older than this month. */
export const longest = (day: Date): Range =>
  ({ timeFrom: formatDate(new Date(day.getFullYear(), day.getMonth(), day.getDate() - mostDays + 1), 'yyyy-MM-dd'), timeTo: formatDate(day, 'yyyy-MM-dd') })

/**
 * The days that a screen shows. They start anew when the member comes back to it, except from where only more was told of
 * what stands there; `load` gets what they
 * decide, `anew` for such a visit.
 */
export function useRange(isKeptAfter: (from: string) => boolean, load: (anew?: boolean) => void) {
  const range = reactive(monthSoFar(today()))
  followToday(range, monthSoFar, () => load())
  onShown(({ from, first, aside }) => {
    if (first || aside || isKeptAfter(from)) return
    Object.assign(range, monthSoFar(today()))
    load(true)
  })
  return range
}
