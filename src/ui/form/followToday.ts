import { watch } from 'vue'
import { dayShown } from '@/core/screens/day'

/**
 * Dates that the app has set move along when another day begins; those that the member picked stay. `plain` gives what
 * the app sets on a day, `moved` loads what they decide.
 */
export function followToday<D extends object>(dates: D, plain: (today: Date) => Partial<D>, moved: () => void) {
  watch(dayShown, (today, before) => {
    const [next, set] = [plain(today), plain(before)]
    const keys = Object.keys(next) as (keyof D)[]
    if (keys.some((key) => dates[key] !== set[key]) || keys.every((key) => next[key] === set[key])) return
    Object.assign(dates, next)
    moved()
  }, { flush: 'sync' })
}
