/** The months in which something is harvested, and so sold. What isn't named here keeps, or comes from elsewhere. */
const harvests: [months: number[], ...goodsIds: number[]][] = [
  [[6, 7, 8], 1001, 1006, 1007], [[5, 6], 1003, 1004, 4001], [[5, 6, 7, 8], 1018, 1201, 5001], [[6, 7, 8, 9], 1009, 1010, 1019, 1202], [[4, 5, 6, 7, 8], 1203, 2001],
  [[6, 7, 8, 9, 10], 1005], [[5, 6, 7, 8, 9, 10], 1008], [[3, 4, 5, 6, 7], 1101, 1102], [[3, 4, 5, 6], 1017], [[1, 2, 3, 4, 5, 6, 11, 12], 1002, 1301],
  [[8, 9, 10, 11], 1031], [[9, 10, 11], 1032], [[11, 12, 1, 2], 1033], [[12, 1, 2, 3], 1034], [[2, 3, 4], 1035],
]
const monthsOf = new Map(harvests.flatMap(([months, ...ids]) => ids.map((id) => [id, months])))

/** What is sold up to a day only: the Midsummer box, as members are told. */
const lastDays = new Map([[4001, '06-20']])

/** Whether it is sold on a day "2025-06-18". */
export const isInSeason = (goodsId: number, day: string) =>
  (monthsOf.get(goodsId)?.includes(Number(day.slice(5, 7))) ?? true) && day.slice(5, 10) <= (lastDays.get(goodsId) ?? '12-31')
