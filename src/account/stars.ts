import { $http } from '@/core/servers/http'
import { amount, count, number, record } from '@/core/values/record'

/** Velstar points of the member. */
export type StarSums = ReturnType<typeof toSums>
const toSums = record({
  balance: count,
  /** nothing where it isn't told */
  todayIncome: number, monthIncome: number,
  /** yuan that were paid with them */
  saveMoney: amount,
})
export const fetchStars = async () => toSums((await $http.get<StarSums | null>('/api/stars/home')).data ?? ({} as StarSums))
