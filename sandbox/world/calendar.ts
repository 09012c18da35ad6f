import type { World } from '.'
import { formatDate } from '../../src/core/time'

/** Dates as the servers write them, counted from the world's today. */

export const stamp = (date: Date) => formatDate(date, 'yyyy-MM-dd hh:mm:ss')
export const dayOf = (date: Date) => formatDate(date, 'yyyy-MM-dd')

/** The moment so many days from today, at "hh:mm" or "hh:mm:ss"; without a time, at this time of the day. */
export function dayFrom(world: World, days: number, time?: string): Date {
  const date = world.now()
  date.setDate(date.getDate() + days)
  if (time) {
    const [hour = 0, minute = 0, second = 0] = time.split(':').map(Number)
    date.setHours(hour, minute, second, 0)
  }
  return date
}
