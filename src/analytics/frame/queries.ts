import { wholeSpan } from './dates'
import { isUntil, type Analysis, type AnalysisFilter } from './filter'

// What the calls of the analyses have in common. Servers want each key, also without a choice.

export const spanQuery = ({ item, dateFromArea, dateToArea }: AnalysisFilter) => ({ item, dateFrom: dateFromArea, dateTo: dateToArea })

export function timeQuery(analysis: Analysis, filter: AnalysisFilter) {
  const { item, period, dateFrom, dateTo } = filter
  const { from, to } = wholeSpan(period, { from: dateFrom, to: dateTo })
  return { item, period, dateFrom: isUntil(analysis, filter) ? '' : analysis.ofPeople && period === '2' ? dateFrom : from, dateTo: to }
}

/** r: where buyers live; p: where members do */
export const regionQuery = ({ provinces, cities, areas }: AnalysisFilter, of: 'r' | 'p') => ({ [`${of}Provinces`]: provinces, [`${of}Cities`]: cities, [`${of}Areas`]: areas })
export const categoryQuery = ({ firstCategoryIds, secondCategoryIds }: AnalysisFilter) => ({ firstCategoryIds, secondCategoryIds })
