import { expect, test } from 'vitest'
import { achievements, consumerAnalysis, salesAnalysis, userCounts } from '../pages/analyses'
import { periodProblem, presetSpan, problemOf } from './dates'
import { chooseDimension, chooseMetric, choosePeriod, choosePreset, pickDays, pickedSpan, plainFilter, resetFilter, type Analysis, type AnalysisFilter } from './filter'
import { spanQuery, timeQuery } from './queries'

const on = (day: string) => new Date(`${day}T00:00`)

test.each([
  ['2026-12-26', '3', '2026-12-19', '2026-12-26'],
  ['2026-12-26', '4', '2026-11-26', '2026-12-26'],
  ['2026-03-31', '6', '2026-02-01', '2026-02-28'],
  ['2026-01-10', '6', '2025-12-01', '2025-12-31'],
  ['2026-01-10', '5', '2026-01-01', '2026-01-10'],
  ['2026-01-01', '2', '2025-12-31', '2025-12-31'],
] as const)('on %s the preset %s is %s to %s', (today, preset, from, to) => expect(presetSpan(preset, on(today))).toEqual({ from, to }))

test.each([
  ['2026-03-31', '1', '2026-03-03', '2026-03-31'],
  ['2026-12-26', '2', '2025-12-01', '2026-12-31'],
  ['2028-02-29', '2', '2027-03-01', '2028-02-29'],
  ['2020-06-15', '3', '2018-06-01', '2020-12-31'],
  ['2021-06-15', '3', '2019-01-01', '2021-12-31'],
] as const)('on %s the period %s asks for %s to %s', (today, period, dateFrom, dateTo) => {
  const analysis = salesAnalysis(1)
  const filter = { ...plainFilter(analysis, on(today)), ...choosePeriod(analysis, plainFilter(analysis, on(today)), period, on(today)) }
  expect(timeQuery(analysis, filter)).toEqual({ item: '1', period, dateFrom, dateTo })
})

test.each([
  // on 2026-12-26, from the usual dates on: what is picked, and why it is refused
  ['1', { from: '2026-09-27', to: '2026-12-26' }, ''],
  ['1', { from: '2026-09-26', to: '2026-12-26' }, '查询时间段不能超过90天'],
  ['1', { from: '2026-11-26', to: '2026-11-25' }, '结束时间不能早于起始时间'],
  ['2', { from: '2024-01', to: '2026-12' }, ''],
  ['2', { from: '2023-12', to: '2026-12' }, '查询时间段不能超过36个月'],
  ['2', { from: '2025-12', to: '2025-12' }, ''],
  ['2', { from: '2025-12', to: '2025-11' }, '结束时间不能早于起始时间'],
  ['3', { from: '2024', to: '2024' }, ''],
  ['3', { from: '2016', to: '2026' }, '查询时间段不能超过10年'],
] as const)('in the period %s the pick %o is answered "%s"', (period, picked, problem) => {
  const analysis = salesAnalysis(1)
  const plain = plainFilter(analysis, on('2026-12-26'))
  const filter = { ...plain, ...choosePeriod(analysis, plain, period, on('2026-12-26')) }
  expect(periodProblem(period, pickedSpan(filter, picked))).toBe(problem)
})
test('days by region have an order, but no greatest span', () => {
  expect(problemOf({ from: '2024-01-01', to: '2026-12-26' })).toBe('')
  expect(problemOf({ from: '2026-12-15', to: '2026-12-10' })).toBe('结束时间不能早于起始时间')
})

const today = on('2024-05-17')
type Step = (analysis: Analysis, filter: AnalysisFilter) => Partial<AnalysisFilter>
const metric = (item: string): Step => (analysis, filter) => chooseMetric(analysis, filter, item, today)
const dimension = (value: '1' | '2'): Step => (analysis, filter) => chooseDimension(analysis, filter, value, today)
const period = (value: '1' | '2' | '3'): Step => (analysis, filter) => choosePeriod(analysis, filter, value, today)
const lastMonth: Step = (analysis, filter) => choosePreset(analysis, filter, '6', today)
const reset: Step = (analysis, filter) => resetFilter(analysis, filter, today)
const inHangzhou: Step = () => ({ provinces: '330000', cities: '330100', areas: '330106', firstCategoryIds: '1' })

const april = { dateFromArea: '2024-04-01', dateToArea: '2024-04-30', staticTime: '6' as const }
const onlyToday = { dateFromArea: '2024-05-17', dateToArea: '2024-05-17', staticTime: '1' as const }
test.each<[what: string, analysis: Analysis, steps: Step[], then: Partial<AnalysisFilter>]>([
  ['sales: a metric begins with today again', salesAnalysis(1), [dimension('2'), lastMonth, metric('4')], { item: '4', ...onlyToday }],
  ['sales: another view takes the regions back', salesAnalysis(1), [inHangzhou, dimension('2')], { provinces: '', cities: '', areas: '', ...onlyToday }],
  ['sales: a reset takes everything back', salesAnalysis(1), [metric('4'), period('3'), inHangzhou, reset], { item: '1', dimension: '1', period: '1', dateFrom: '2024-04-17', provinces: '' }],
  ['consumers: a metric changes nothing else', consumerAnalysis, [dimension('2'), lastMonth, inHangzhou, metric('3')], { item: '3', provinces: '330000', ...april }],
  ['consumers: regions and their days outlast a look at the time', consumerAnalysis, [dimension('2'), lastMonth, inHangzhou, dimension('1'), dimension('2')], { provinces: '330000', ...april, staticTime: '' }],
  ['consumers: after a reset a metric shows the time first', consumerAnalysis, [dimension('2'), metric('3'), reset, metric('1')], { item: '1', dimension: '1', period: '1', dateFrom: '2024-04-17' }],
  ['ranking: another view keeps the days, and no place or goods', achievements(1), [metric('4'), lastMonth, inHangzhou, dimension('2')], { item: '4', provinces: '', firstCategoryIds: '', ...april }],
  ['users: another view keeps the city', userCounts(1), [inHangzhou, dimension('2')], { cities: '330100', areas: '', dateFromArea: '', dateToArea: '2024-05-17' }],
  ['users: new ones by region have a first day', userCounts(1), [dimension('2'), metric('6')], { item: '6', ...onlyToday }],
  ['users: a reset keeps the metric', userCounts(1), [metric('6'), dimension('2'), inHangzhou, reset], { item: '6', dimension: '1', provinces: '' }],
])('%s', (_what, analysis, steps, then) => {
  const filter = plainFilter(analysis, today)
  for (const step of steps) Object.assign(filter, step(analysis, filter))
  expect(filter).toMatchObject(then)
})

test('members are counted up to a day or over a span, as the metric wants it', () => {
  const analysis = userCounts(1)
  const filter = plainFilter(analysis, today)
  Object.assign(filter, period('2')(analysis, filter))
  expect(timeQuery(analysis, filter)).toMatchObject({ dateFrom: '2023-05-17', dateTo: '2024-05-31' })
  Object.assign(filter, metric('6')(analysis, filter))
  expect(timeQuery(analysis, filter)).toMatchObject({ item: '6', period: '2', dateFrom: '', dateTo: '2024-05-31' })
  for (const step of [metric('1'), dimension('2')]) Object.assign(filter, step(analysis, filter))
  expect(spanQuery(filter)).toMatchObject({ dateFrom: '', dateTo: '2024-05-17' })
  Object.assign(filter, pickDays({ from: '2024-03-01', to: '2024-03-01' }))
  expect(spanQuery(filter)).toMatchObject({ dateFrom: '2024-03-01', dateTo: '2024-03-01' })
})
