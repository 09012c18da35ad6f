import { grouped } from '@/core/values/money'
import type { Plot } from '@/ui/chart/plot'
import type { AnalysisRow } from '../api'
import { periods } from './dates'
import { isByPeriod, isUntil, labelOf, type Analysis, type AnalysisFilter } from './filter'

/** 1.1 stays 1.1: what binary fractions add doesn't round up. */
const rounded = (round: 'ceil' | 'floor', value: number, decimals: number) => Math[round](Number((value * 10 ** decimals).toFixed(6))) / 10 ** decimals
export const upToFen = (value: number) => String(rounded('ceil', value, 2))
export const upToWhole = (value: number) => String(rounded('ceil', value, 0))
export const inThousands = (value: number) => grouped(rounded('floor', value, 2))

interface Figures {
  plot: Plot
  heads: [string, string]
  rows: { text: string; code: string; value: number | undefined }[]
}

const colors = ['#f3cf4b', '#60bf67', '#448ef8']
const different = (values: string[]) => [...new Set(values)]

/** Several lines over one axis, such as this month and the last; each point has its own date. */
function compared(rows: AnalysisRow[]): Plot {
  const labels = different(rows.map(({ xValue }) => xValue))
  const series = different(rows.map(({ name }) => name)).map((name, i) => {
    const points = new Map(rows.filter((row) => row.name === name).map((row) => [row.xValue, row]))
    return { name, color: colors[i], names: labels.map((x) => points.get(x)?.title || x), values: labels.map((x) => points.get(x)?.yValue) }
  })
  return { kind: 'line', labels, series, shown: different(rows.slice(0, 10).map(({ xValue }) => xValue)).length, bridged: true, axisText: upToWhole }
}

/** Rows as a chart and as a table. */
export function figuresOf(analysis: Analysis, filter: AnalysisFilter, rows: AnalysisRow[]): Figures {
  const { ofPeople } = analysis
  const labels = rows.map(({ xValue }) => xValue)
  const values = rows.map(({ yValue }) => yValue)
  const second = ofPeople ? '数量' : labelOf(analysis, filter.item)
  const listed = rows.map(({ xValue, xCode, yValue }) => ({ text: xValue, code: xCode, value: yValue }))
  // no step of the axis is finer than one person
  const ticks = ofPeople ? Math.min(10, Math.max(1, ...values.map((value) => value ?? 0))) : 10
  if (!isByPeriod(analysis, filter)) {
    const plot: Plot = { kind: 'bar', labels, series: [{ values }], shown: 10, ticks, axisText: ofPeople ? inThousands : upToFen }
    return { plot, heads: [analysis.head ?? '地区', second], rows: listed }
  }

  const byYear = filter.period === '3'
  const areNew = isUntil(analysis, filter)
  const line: Plot = { kind: 'line', labels, series: [{ values, names: rows.map(({ title, xValue }) => title || xValue) }], ticks, axisText: ofPeople ? upToWhole : upToFen }
  const plot = !ofPeople || (!byYear && !areNew) ? { ...line, shown: 4 } : byYear ? { ...line, series: [{ values, names: labels }], ticks: Math.min(5, ticks) } : { ...compared(rows), ticks }
  const dated = ofPeople && !byYear ? listed.map((row, i) => ({ ...row, text: rows[i]!.title || row.text })) : listed
  return { plot, heads: [periods[filter.period].head, second], rows: areNew && byYear ? dated : dated.reverse() }
}
