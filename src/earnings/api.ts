import { $http } from '@/core/servers/http'
import { list, number } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

/** Days "yyyy-MM-dd", both included. */
export interface Range {
  timeFrom: string
  timeTo: string
}

/** Yuan; null where the server names none, which is not the same as nothing. */
export type Amount = number | null
export const toAmount = (value: unknown): Amount => number(value, null)

/** One page of what was earned day by day. It goes on from the day received last, and tells the sums of the whole range. */
export async function fetchDays<Sums extends object, Day extends { day: string }>(
  path: string, page: Page<Day>, { timeFrom, timeTo }: Range, toSums: (sent: Sums) => Sums, toDay: (sent: Day) => Day,
): Promise<{ rows: Day[]; sums: Sums }> {
  const params = { timeFrom, timeTo, lastTime: page.last?.day ?? '', pageNo: page.number }
  const { data } = await $http.get<(Sums & { revenueList: Day[] | null }) | null>(path, { params })
  return { rows: list(data?.revenueList, toDay), sums: toSums(data ?? ({} as Sums)) }
}
