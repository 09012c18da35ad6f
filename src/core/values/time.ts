import { stored, storedText } from '../phone/stored'

/** The server's date "yyyy-MM-dd" and date and time, as last heard; `today()` goes on from there. */
export const serverDate = storedText('serverDate', 'phone')
const anncDate = storedText('anncDate', 'phone')
/** by how many milliseconds the phone's own clock is behind: it may be wrong */
const clockLag = stored<number>('clockLag', 'phone')

const two = (n: number) => String(n).padStart(2, '0')

/**
 * A date as text. Tokens: y M d h (0–23) m s q (quarter) S (milliseconds); doubled ones are padded,
 * and only the first run of each letter is replaced.
 */
export function formatDate(date: Date, format: string): string {
  const parts: [RegExp, number][] = [
    [/M+/, date.getMonth() + 1],
    [/d+/, date.getDate()],
    [/h+/, date.getHours()],
    [/m+/, date.getMinutes()],
    [/s+/, date.getSeconds()],
    [/q+/, Math.floor(date.getMonth() / 3) + 1],
  ]
  let text = format.replace(/y+/, (run) => String(date.getFullYear()).slice(-Math.min(run.length, 4)))
  for (const [token, value] of parts)
    text = text.replace(token, (run) => (run.length > 1 ? two(value) : String(value)))
  return text.replace('S', String(date.getMilliseconds()))
}

/**
 * A date from server text such as "2025-06-18" or "2025-06-18 09:12:40", read by its parts as local time:
 * older iPhones refuse such texts, and others take a bare date for UTC. Milliseconds, and what names its zone, are moments of the
 * world's clock.
 */
export function parseDate(text: string | null | undefined): Date | undefined {
  if (/^\d{13}$/.test(text ?? '')) return new Date(Number(text))
  if (/T.*(Z|[+-]\d\d:?\d\d)$/.test(text ?? '')) return new Date(text!.replace(/([+-]\d\d)(\d\d)$/, '$1:$2'))
  const parts = text?.match(/\d+/g)?.map(Number)
  if (!parts || parts.length < 3) return undefined
  const [year = 0, month = 1, day = 1, hour = 0, minute = 0, second = 0] = parts
  return new Date(year, month - 1, day, hour, minute, second)
}

/** A moment of the phone's clock, now unless told, by the server's: it runs on while nobody answers. Equal where no server has answered yet. */
export const serverNow = (at = Date.now()) => new Date(at + (clockLag.get() ?? 0))

/** The earliest time that a server may have written for what was sent `at`: its clock is known to a second or two. */
export const sentSince = (at: number) => serverNow(at - 2000)

/** how long the last part of a written time lasts: servers write seconds, minutes, or only the day */
const lasts = [864e5, 36e5, 6e4, 1e3]
/** Whether what a server dates so may have been sent at that moment of the phone's clock, or later. */
export function isSince(written: string | null | undefined, at: number): boolean {
  const date = parseDate(written)
  const parts = written?.match(/\d+/g)?.length ?? 0
  return Boolean(date) && date!.getTime() + (lasts[Math.min(parts, 6) - 3] ?? 0) > sentSince(at).getTime()
}

/** Today by the server's calendar. */
export function today(): Date {
  const now = serverNow()
  return new Date(now.getFullYear(), now.getMonth(), now.getDate())
}

/** A server has told its time. */
export function noteServerTime(time: Date, text = formatDate(time, 'yyyy-MM-dd hh:mm')) {
  clockLag.set(time.getTime() - Date.now())
  anncDate.set(text)
  serverDate.set(formatDate(time, 'yyyy-MM-dd'))
}

/** So many months earlier; a day that the month lacks runs over (31 May less three months is 3 March). */
export function monthsBefore(date: Date, months: number): Date {
  return new Date(date.getFullYear(), date.getMonth() - months, date.getDate())
}

/** Who joined after August 2024 does so under the new rules. */
export const isDateAfter20240831 = (text?: string | null) =>
  (parseDate(text)?.getTime() ?? 0) > new Date(2024, 7, 31, 23, 59, 59).getTime()

/**
 * Two dates "yyyy-MM-dd" after one of them was picked: where they lie `days` or more apart, the other one follows,
 * so that the range has so many days with both ends. With `ordered` it also does where they stand in reverse.
 */
export function clampRange(picked: 'from' | 'to', from: string, to: string, days: number, ordered = false): { from: string; to: string } {
  const start = parseDate(from)
  const end = parseDate(to)
  if (!start || !end) return { from, to }
  const apart = Math.round((end.getTime() - start.getTime()) / 86_400_000)
  if (Math.abs(apart) < days && !(ordered && apart < 0)) return { from, to }
  const shifted = (date: Date, by: number) =>
    formatDate(new Date(date.getFullYear(), date.getMonth(), date.getDate() + by), 'yyyy-MM-dd')
  return picked === 'from' ? { from, to: shifted(start, days - 1) } : { from: shifted(end, 1 - days), to }
}
