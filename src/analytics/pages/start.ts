import { isPreset } from '../frame/dates'
import { chooseDimension, choosePreset, labelOf, pickDays, plainFilter, type Analysis, type AnalysisFilter } from '../frame/filter'

/** With what an analysis opens where another screen names a member's figures: the same metric, view and days. */
export function startOf(analysis: Analysis, query: Partial<Record<string, string>>, today: Date): AnalysisFilter {
  const { item = '', dimension, staticTime, dateFrom, dateTo } = query
  const filter = plainFilter(analysis, today)
  if (labelOf(analysis, item)) filter.item = item
  if (dimension === '1' || dimension === '2') Object.assign(filter, chooseDimension(analysis, filter, dimension, today))
  if (isPreset(staticTime)) Object.assign(filter, choosePreset(analysis, filter, staticTime, today))
  else Object.assign(filter, dateFrom && dateTo ? pickDays({ from: dateFrom, to: dateTo }) : { staticTime: '' })
  return filter
}
