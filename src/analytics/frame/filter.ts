import { dateText, firstDay, inUnit, periodSpan, presetSpan, type Period, type Preset, type Span } from './dates'

/** What an analysis is asked for. */
export interface AnalysisFilter {
  /** code of the metric */
  item: string
  /** "1" mostly by time, "2" by region; "" while neither is chosen */
  dimension: Dimension | ''
  period: Period
  /** by day, month or year, whole dates throughout */
  dateFrom: string
  dateTo: string
  /** "" for days picked by hand */
  staticTime: Preset | ''
  /** everywhere but in periods; without a beginning, all before counts */
  dateFromArea: string
  dateToArea: string
  provinces: string
  cities: string
  areas: string
  firstCategoryIds: string
  secondCategoryIds: string
}
export type Dimension = '1' | '2'
type Patch = Partial<AnalysisFilter>

export interface Metric {
  value: string
  label: string
  /** the dimension in which it is counted up to one day, not over a span */
  until?: Dimension
}

/** In what the analyses differ. */
export interface Analysis {
  /** all that a code may mean */
  metrics: Metric[]
  /** those that the member may choose; all unless given */
  offered?: Metric[]
  dimensions?: { value: Dimension; label: string }[]
  /** dimension "1" goes by day, month or year, with dates of its own */
  hasPeriods?: boolean
  /** a metric, and the regions, begin with their usual dates */
  renewsDates?: boolean
  /** what a tap on a dimension takes back */
  clears?: Partial<Record<Dimension, (keyof typeof everywhere)[]>>
  /** what figures can be narrowed down to, in this order */
  scopes?: ('regions' | 'districts' | 'categories')[]
  /** only in dimension "2" */
  scopesByRegion?: boolean
  /** counts people, in whole numbers; by month, too, the first day is asked for as it is */
  ofPeople?: boolean
  /** takes back what was chosen, but not the metric, or only the view with its regions */
  reset?: 'butMetric' | 'view'
  /** what a row is, except by time */
  head?: string
}

export const anywhere = { provinces: '', cities: '', areas: '' }
export const everywhere = { ...anywhere, firstCategoryIds: '', secondCategoryIds: '' }
export const timeOrRegion: Analysis['dimensions'] = [{ value: '1', label: '按时间' }, { value: '2', label: '按地区' }]

export const offeredBy = ({ metrics, offered = metrics }: Analysis) => offered
export const labelOf = ({ metrics }: Analysis, item: string) => metrics.find(({ value }) => value === item)?.label ?? ''
export const isByPeriod = ({ hasPeriods }: Analysis, { dimension }: Pick<AnalysisFilter, 'dimension'>) => Boolean(hasPeriods) && dimension === '1'
/** By what figures can be narrowed down just now. */
export const scopesOf = ({ scopes = [], scopesByRegion }: Analysis, { dimension }: Pick<AnalysisFilter, 'dimension'>) => (scopesByRegion && dimension !== '2' ? [] : scopes)
/** Counted up to one day. */
export const isUntil = ({ metrics }: Analysis, { item, dimension }: Pick<AnalysisFilter, 'item' | 'dimension'>) =>
  dimension !== '' && metrics.find(({ value }) => value === item)?.until === dimension

/** The days that figures are about, where their rows don't say it. */
export function spanText(analysis: Analysis, filter: AnalysisFilter) {
  const { dateFromArea: from, dateToArea: to } = filter
  return isByPeriod(analysis, filter) ? '' : isUntil(analysis, filter) ? `截至${to}` : `${from}至${to}`
}

const area = ({ from, to }: Span): Patch => ({ dateFromArea: from, dateToArea: to })

/** The dates that a filter sets by itself; none where they were picked. */
export function usualDates(analysis: Analysis, filter: AnalysisFilter, today: Date): Patch {
  if (isByPeriod(analysis, filter)) {
    const { from, to } = periodSpan(filter.period, today)
    return { dateFrom: from, dateTo: to }
  }
  if (!filter.dimension || !filter.staticTime) return {}
  const { from, to } = presetSpan(filter.staticTime, today)
  return area({ from: isUntil(analysis, filter) && filter.staticTime === '1' ? '' : from, to })
}
const dated = (analysis: Analysis, filter: AnalysisFilter, patch: Patch, today: Date): Patch =>
  ({ ...patch, ...usualDates(analysis, { ...filter, ...patch }, today) })

export function plainFilter(analysis: Analysis, today: Date): AnalysisFilter {
  const item = (offeredBy(analysis)[0] ?? analysis.metrics[0])?.value ?? ''
  const day = dateText(today)
  const { from, to } = periodSpan('1', today)
  return { item, dimension: '1', period: '1', dateFrom: from, dateTo: to, staticTime: '1', dateFromArea: day, dateToArea: day, ...everywhere }
}

export function chooseMetric(analysis: Analysis, filter: AnalysisFilter, item: string, today: Date): Patch {
  const view = filter.dimension ? {} : chooseDimension(analysis, filter, '1', today)
  if (!analysis.renewsDates) return { ...view, item }
  return dated(analysis, filter, isByPeriod(analysis, filter) ? { item } : { item, staticTime: '1' }, today)
}

export function chooseDimension(analysis: Analysis, filter: AnalysisFilter, dimension: Dimension, today: Date): Patch {
  const cleared = Object.fromEntries((analysis.clears?.[dimension] ?? []).map((key) => [key, '']))
  const patch: Patch = { ...cleared, dimension }
  if (isByPeriod(analysis, { dimension })) return dated(analysis, filter, { ...patch, period: '1', staticTime: '' }, today)
  return analysis.renewsDates ? dated(analysis, filter, { ...patch, staticTime: '1' }, today) : patch
}

export const choosePeriod = (analysis: Analysis, filter: AnalysisFilter, period: Period, today: Date) => dated(analysis, filter, { period }, today)
export const choosePreset = (analysis: Analysis, filter: AnalysisFilter, staticTime: Preset, today: Date) => dated(analysis, filter, { staticTime }, today)
export const pickDays = (span: Span): Patch => ({ ...area(span), staticTime: '' })

/** The dates of a period after one of them was picked; the other one stays to the day. */
export function pickedSpan({ period, dateFrom, dateTo }: AnalysisFilter, { from, to }: Span): Span {
  return { from: from === inUnit(dateFrom, period) ? dateFrom : firstDay(from), to: to === inUnit(dateTo, period) ? dateTo : firstDay(to) }
}

/** Somewhere or something, with whatever lay below the last choice taken back. */
export const chooseProvince = (provinces: string): Patch => ({ ...anywhere, provinces })
export const chooseCity = (cities: string): Patch => ({ cities, areas: '' })
export const chooseCategory = (firstCategoryIds: string): Patch => ({ firstCategoryIds, secondCategoryIds: '' })

export function resetFilter(analysis: Analysis, { item }: AnalysisFilter, today: Date): Patch {
  if (analysis.reset === 'view') return { ...anywhere, dimension: '' }
  return { ...plainFilter(analysis, today), ...(analysis.reset === 'butMetric' && { item }) }
}
