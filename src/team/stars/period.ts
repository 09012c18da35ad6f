import { formatDate, today } from '@/core/values/time'
import type { StarPeriod } from './api'

/** A month, or days from the first to the last; the last one may be open. */
export interface ChosenPeriod {
  by: 'month' | 'day'
  month: string
  from: string
  to: string
}

export const thisMonth = (): ChosenPeriod => {
  const day = formatDate(today(), 'yyyy-MM-dd')
  return { by: 'month', month: day.slice(0, 7), from: day, to: '' }
}

export const asked = ({ by, month, from, to }: ChosenPeriod): StarPeriod =>
  by === 'month' ? { dateType: 1, dateStr: month } : { dateType: 2, dateStr: `${from}至${to || from}` }

export const periodName = ({ by, month, from, to }: ChosenPeriod) => (by === 'month' ? month : to ? `${from}至${to}` : from)
