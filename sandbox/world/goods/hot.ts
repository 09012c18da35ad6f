import { shifted } from '../feasts'
import { offersOn } from './offers'
import { isInSeason } from './seasons'

/** What the platform recommends in turns. */
export const recommended = [
  1001, 1201, 1008, 1009, 1023, 1202, 1305, 1002, 1102, 1203, 1006, 1302, 1011, 1107, 1031, 1204, 1021, 1032,
  1602, 1033, 1205, 1016, 1034, 1401, 1035, 1017,
]
const aDay = 3

/** what the calendar of promotions names a day for */
const namesake = (day: string) => offersOn(day).chosen.slice(0, 1).map(({ id }) => id)

/** The hot goods of each day: what was settled for it, what the day is named for, then those whose last turn is longest ago. One list for each day, whenever it is asked for. */
export function turns(settledFor: (day: string) => number[]) {
  const ofDay = new Map<string, number[]>()
  const last = new Map<number, string>()
  let next = '2022-01-01'
  return (day: string): number[] => {
    for (; next <= day; next = shifted(next, 1)) {
      const settled = [...new Set([...settledFor(next), ...namesake(next)])]
      const kept = [...settled, ...namesake(shifted(next, 1))]
      const waiting = recommended.filter((id) => !kept.includes(id) && isInSeason(id, next)).sort((a, b) => (last.get(a) ?? '').localeCompare(last.get(b) ?? ''))
      const chosen = [...settled, ...waiting].slice(0, Math.max(aDay, settled.length))
      for (const id of chosen) last.set(id, next)
      ofDay.set(next, chosen)
    }
    return ofDay.get(day) ?? []
  }
}
