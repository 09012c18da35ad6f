import { watch } from 'vue'
import { dayShown } from '@/core/screens/day'
import { text } from '@/core/values/record'

/**
 * Dates that the app has set move along when another day begins; those that the member picked stay. `plain` gives what
 * the app sets on a day, be it dates alone or a whole filter; `moved` loads what they decide.
 */
export function followToday<D extends object>(dates: D, plain: (today: Date) => Partial<D>, moved: () => void) {
  watch(dayShown, (today, before) => {
    const [next, set] = [plain(today), plain(before)]
    const moving = (Object.keys(next) as (keyof D)[]).filter((key) => text(next[key]) !== text(set[key]))
    if (!moving.length || moving.some((key) => dates[key] !== set[key])) return
    for (const key of moving) dates[key] = next[key]!
    moved()
  }, { flush: 'sync' })
}
