import { dayShown } from '@/core/screens/day'
import { loginNumber } from '@/core/servers/session'

interface Shown {
  value: unknown
  login: number
  day: Date
}
const shown = new Map<unknown, Shown>()

/**
 * The page is built anew each time its tab is chosen: until the servers have answered, it shows what it showed last. That is
 * of one login and one day, as prices and goods are.
 */
export function shownToday<T>(part: unknown) {
  const login = loginNumber.value
  const last = shown.get(part)
  return {
    value: last?.login === login && last.day === dayShown.value ? (last.value as T) : undefined,
    keep: (value: T) => void shown.set(part, { value, login, day: dayShown.value }),
  }
}
