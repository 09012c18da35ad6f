import { formatDate } from '@/core/time'
import type { Range } from './api'

/** What earnings show unless somebody picks other days. */
export const monthSoFar = (day: Date): Range => ({ timeFrom: formatDate(day, 'yyyy-MM-01'), timeTo: formatDate(day, 'yyyy-MM-dd') })

/** A range holds at most so many days. */
export const mostDays = 90
