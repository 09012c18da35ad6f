import { $http } from '@/core/servers/http'
import { number } from '@/core/values/record'

/** As the server sends it, since 0 and "0" don't mean the same here: see `isFilled`. */
export type Figure = number | string | null | undefined

export const figures = [
  'employedDays', 'totalOrderCount', 'totalIncome', 'bestMonth', 'regionCount', 'fruitsAndAgriculturePieces', 'otherPieces',
  'referenceCount', 'consumerAddCount', 'consumerTotalCount', 'maxDailyActiveUserCount', 'maxMonthlyActiveUserCount',
  'newGoodsCount', 'orderCount', 'placeOfOriginCount', 'sales',
] as const
export type Summary = Partial<Record<(typeof figures)[number], Figure>> & { medalType?: Figure }

/** Which medal the year has brought; nothing where there is none. */
export const medalOf = ({ medalType }: Summary) => number(medalType)

export const fetchSummary = async () => (await $http.get<Summary | null>('/api/annualBill')).data ?? undefined
