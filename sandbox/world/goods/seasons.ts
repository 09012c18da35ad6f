import { feasts, shifted } from '../feasts'

/** The months in which something is harvested, and so sold. What isn't named here keeps, or comes from elsewhere. */
const harvests: [months: number[], ...goodsIds: number[]][] = [
  [[6, 7, 8], 1001, 1006, 1019], [[6, 7], 1007], [[5, 6], 1003, 1004, 1018], [[6], 4001], [[5, 6, 7, 8], 1201, 5001], [[6, 7, 8, 9], 1009, 1010, 1202],
  [[4, 5, 6, 7, 8], 1203, 2001, 2011, 2012, 2013], [[6, 7, 8, 9, 10], 1005, 1020], [[5, 6, 7, 8, 9, 10], 1008, 1023], [[3, 4, 5, 6, 7], 1101, 1102], [[3, 4, 5, 6], 1017, 1104],
  [[4, 5, 6, 7, 8, 9], 1022, 1106], [[4, 5, 6, 7, 8, 9, 10, 11], 5002], [[12, 1, 2, 3], 5000], [[1, 2, 3, 4, 5, 6, 11, 12], 1002, 1301],
  [[8, 9, 10], 1107], [[8, 9], 1204], [[10, 11, 12, 1, 2, 3, 4, 5], 1205], [[9, 10], 4002], [[10, 11, 12], 1602],
  [[8, 9, 10, 11], 1031], [[9, 10, 11], 1032], [[11, 12, 1, 2], 1033], [[12, 1, 2, 3], 1034], [[2, 3, 4], 1035],
]
const monthsOf = new Map(harvests.flatMap(([months, ...ids]) => ids.map((id) => [id, months])))

/** The fruit that stands for a month in pictures, and is won in it. */
const fruits = '橙 橙 橙 橙 樱桃 水蜜桃 水蜜桃 水蜜桃 梨 梨 橙 橙'.split(' ')
export const fruitOf = (day: string) => fruits[Number(day.slice(5, 7)) - 1]!

/** What is sold up to a day only, as members are told: boxes for a feast have to arrive in time. */
const lastDays: Record<number, (year: string) => string | undefined> = {
  4001: (year) => `${year}-06-20`,
  4002: (year) => feasts.中秋.filter((day) => day.startsWith(year)).map((day) => shifted(day, -5))[0],
}

/** Whether it is sold on a day "2025-06-18". */
export const isInSeason = (goodsId: number, day: string) =>
  (monthsOf.get(goodsId)?.includes(Number(day.slice(5, 7))) ?? true) && day.slice(0, 10) <= (lastDays[goodsId]?.(day.slice(0, 4)) ?? '9')

/** What customers find in a member's own shop on a day "2025-06-18". */
export const shopShelfOn = (day: string) => [1001, 1002, 1006, 1008, 1103, 1201, 1302, 1401].filter((id) => isInSeason(id, day))
