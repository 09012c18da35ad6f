import { expect, test } from 'vitest'
import { salesAnalysis, userCounts } from '../pages/analyses'
import { figuresOf, inThousands, upToFen, upToWhole } from './figures'
import { plainFilter } from './filter'

test.each([[upToFen, 1.1, '1.1'], [upToFen, 0.333, '0.34'], [upToFen, 0.5, '0.5'], [upToWhole, 0.333, '1'], [upToWhole, 3, '3'], [inThousands, 1234567.5, '1,234,567.5'], [inThousands, 1.15, '1.15']] as const)(
  'an axis says %o of %d: %s', (text, value, words) => expect(text(value)).toBe(words))

const row = (name: string, xValue: string, title: string, yValue: number | undefined) => ({ name, xValue, title, yValue, xCode: '' })

test('days stand in their order in the chart, and the newest first in the table', () => {
  const analysis = salesAnalysis(1)
  const { plot, heads, rows } = figuresOf(analysis, plainFilter(analysis, new Date(2025, 5, 18)), [row('', '06-17', '2025-06-17', 12.5), row('', '06-18', '2025-06-18', undefined)])
  expect(plot).toMatchObject({ kind: 'line', labels: ['06-17', '06-18'], series: [{ values: [12.5, undefined], names: ['2025-06-17', '2025-06-18'] }], shown: 4 })
  expect(heads).toEqual(['日期', '销售量'])
  expect(rows.map(({ text }) => text)).toEqual(['06-18', '06-17'])
})

test('new members of several months share an axis, each point with its own date', () => {
  const analysis = userCounts(1)
  const sent = [row('本月', '1日', '2025-06-01', 3), row('本月', '2日', '2025-06-02', 1), row('上月', '2日', '2025-05-02', 4), row('上月', '31日', '2025-05-31', 2)]
  const { plot, rows } = figuresOf(analysis, { ...plainFilter(analysis, new Date(2025, 5, 18)), item: '6' }, sent)
  expect(plot.labels).toEqual(['1日', '2日', '31日'])
  expect(plot.series).toMatchObject([
    { name: '本月', values: [3, 1, undefined] },
    { name: '上月', values: [undefined, 4, 2], names: ['1日', '2025-05-02', '2025-05-31'] },
  ])
  expect(rows[0]).toMatchObject({ text: '2025-05-31', value: 2 })
})
