import type { Id } from '@/core/values/record'
import { formatDate, monthsBefore } from '@/core/values/time'

/** "0" not yet, "1" done, "" either */
export type RefundState = '' | '0' | '1'

/** What cases and refunds can be narrowed by, named as the calls have it; "" is any. */
export interface Filter {
  keyword: string
  /** "yyyy-MM-dd", like all dates here */
  dateFrom: string
  dateTo: string
  /** whether the member has been paid back from above */
  refundStatusParent: RefundState
  refundSuccessTimeParentFrom: string
  refundSuccessTimeParentTo: string
  /** whether the member has paid back the one below */
  refundStatusLower: RefundState
  refundSuccessTimeLowerFrom: string
  refundSuccessTimeLowerTo: string
  commitFromPeopleId: Id
  goodsId: Id
  goodsName: string
}

export const noFilter = (): Filter => ({
  keyword: '',
  dateFrom: '',
  dateTo: '',
  refundStatusParent: '',
  refundSuccessTimeParentFrom: '',
  refundSuccessTimeParentTo: '',
  refundStatusLower: '',
  refundSuccessTimeLowerFrom: '',
  refundSuccessTimeLowerTo: '',
  commitFromPeopleId: '',
  goodsId: '',
  goodsName: '',
})

/** From the same day one month before up to today. */
export function lastMonth(to: Date) {
  return { dateFrom: formatDate(monthsBefore(to, 1), 'yyyy-MM-dd'), dateTo: formatDate(to, 'yyyy-MM-dd') }
}
