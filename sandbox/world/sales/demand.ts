import { dice } from '..'
import { feasts } from '../feasts'
import { isInSeason } from '../goods/seasons'

// Days are counted from 1970.
const numberOf = (day: string) => Date.parse(day) / 864e5

const giftDays = Object.values(feasts).flat().map(numberOf)
/** From Thursday on people think of the weekend; Sunday first. */
const week = [1.3, 0.85, 0.8, 0.85, 0.95, 1.1, 1.35]

/** How much is bought on a day: 1 on an ordinary one of 2025, the same in every world. A platform that young grows for some years. */
function demandOn(day: number) {
  const date = new Date(day * 864e5)
  const [month, monthDay] = [date.getUTCMonth() + 1, date.getUTCDate()]
  const ahead = Math.min(...giftDays.map((feast) => feast - day).filter((days) => days >= -6))
  const isNewYear = new Date((day + ahead) * 864e5).getUTCMonth() < 2
  // gifts have to arrive in time; at new year the couriers rest
  const feast = ahead > 2 && ahead <= 9 ? (isNewYear ? 1.7 : 1.5) : ahead <= 2 && isNewYear ? 0.3 : 1
  const isSale = (month === 6 && monthDay >= 16 && monthDay <= 18) || (month === 11 && monthDay >= 9 && monthDay <= 11)
  const season = 1 + 0.15 * Math.cos(((month - 7) / 6) * Math.PI)
  const growth = 1.25 ** Math.min(2, (day - numberOf('2025-01-01')) / 365)
  return week[date.getUTCDay()]! * feast * (isSale ? 1.5 : 1) * season * growth * (0.9 + 0.2 * dice(day).next())
}

const first = numberOf('2020-01-01')
const sums = [0]
/** All that was bought from 2020 up to the end of a day. */
export function demandUntil(day: number): number {
  const at = Math.max(0, day - first + 1)
  while (sums.length <= at) sums.push(sums.at(-1)! + demandOn(first + sums.length - 1))
  return sums[at]!
}

/** What is bought most; some have their months. */
const shelf = [1001, 1001, 1201, 1201, 1002, 1008, 1006, 1011, 1103, 1302, 1401, 1012, 1017, 1301, 1102, 1305, 3002]
const shelves = Array.from({ length: 12 }, (_, month) => shelf.filter((id) => isInSeason(id, `2025-${String(month + 1).padStart(2, '0')}`)))
export const shelfOn = (day: number) => shelves[new Date(day * 864e5).getUTCMonth()]!
