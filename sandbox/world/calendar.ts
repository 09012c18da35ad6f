import type { World } from '.'

// Dates as the servers write them, counted from the world's today.

const two = (n: number) => (n < 10 ? `0${n}` : `${n}`)

/** "2025-06-18" */
export const dayOf = (date: Date) => `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`

/** "2025-06-18 09:41:00"; written out, as a new world needs thousands of them */
export const stamp = (date: Date) =>
  `${dayOf(date)} ${two(date.getHours())}:${two(date.getMinutes())}:${two(date.getSeconds())}`

/** "6月18日", of any text that begins with a date. */
export const monthAndDay = (date: string) => `${Number(date.slice(5, 7))}月${Number(date.slice(8, 10))}日`

/** Some servers write no seconds. */
export const toMinute = (time: string) => time.slice(0, 16)

/** So many hours after a moment, which may be a text as above. */
export const hoursAfter = (time: Date | string, hours: number) =>
  new Date(new Date(typeof time === 'string' ? time.replace(' ', 'T') : time).getTime() + hours * 3600_000)

/** When the platform's people answer what reached them at a moment. */
export const nextMorning = (time: string) => `${dayOf(hoursAfter(time, 24))} 09:10:00`

/** By when what was paid for at a moment has left: on the day after. */
export function leftBy(paid: Date | string): Date {
  const [day, later] = [hoursAfter(paid, 24), hoursAfter(paid, 28)]
  return dayOf(later) === dayOf(day) ? later : day
}

/** When a bank has done what it was told at a moment: on the morning of the second working day after it. */
export function bankedAt(time: string): string {
  let day = hoursAfter(time, 0)
  for (let left = 2; left > 0; left -= Number(day.getDay() % 6 > 0)) day = hoursAfter(day, 24)
  return `${dayOf(day)} 10:${time.slice(14)}`
}

/** How many days somebody still has, the last one counted; none once the moment has passed. */
export const daysUntil = (world: World, time: string) => Math.max(0, Math.ceil((new Date(time.replace(' ', 'T')).getTime() - world.now().getTime()) / 864e5))

/** The same day so many months later, or the last one of a shorter month. */
export function monthsAfter(time: string, months: number): string {
  const [year = 0, month = 1, day = 1] = time.slice(0, 10).split('-').map(Number)
  return dayOf(new Date(year, month - 1 + months, Math.min(day, new Date(year, month + months, 0).getDate())))
}
export const yearAfter = (time: string) => monthsAfter(time, 12)

/** The first and the last day of the month so many months after a day's. */
export function monthOf(day: string, months = 0): [first: string, last: string] {
  const [year = 0, month = 1] = day.split('-').map(Number)
  return [dayOf(new Date(year, month - 1 + months, 1)), dayOf(new Date(year, month + months, 0))]
}

/** The day so many days from one "2025-06-18". */
export const shifted = (day: string, days: number) => new Date(Date.parse(day) + days * 864e5).toISOString().slice(0, 10)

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
