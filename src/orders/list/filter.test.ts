import { expect, test } from 'vitest'
import { filterOptions } from './labels'
import { plainFilter, type Level, type Occasion, type Tab } from './filter'

const lastDayOfMay = new Date(2025, 4, 31)

test.each<[Occasion, Level, Tab, status: string, from: string, invalidStatus: string]>([
  // staff begin with today's orders where there are most
  ['opened', 1, 'all', '', '2025-05-31', ''],
  ['opened', 1, 'pending', '1,2', '2025-03-03', ''],
  ['opened', 1, 'shipped', '6', '2025-05-31', ''],
  // months back run over: there is no 31 April, and no 31 February
  ['opened', 2, 'all', '', '2025-05-01', ''],
  ['opened', 2, 'pending', '2', '2025-03-03', '0'],
  ['opened', 3, 'pending', '2', '2025-03-03', '0'],
  ['opened', null, 'submitted', '3,4', '2025-03-03', ''],
  ['opened', 3, 'shipped', '6', '2025-05-01', ''],
  ['later', 1, 'all', '', '2025-05-01', ''],
  ['later', 1, 'shipped', '6', '2025-05-01', ''],
  ['later', 2, 'exported', '5', '2025-03-03', ''],
  ['later', 1, 'pending', '1,2', '2025-03-03', ''],
  ['later', 2, 'all', '', '2025-05-01', ''],
  ['later', 2, 'pending', '2', '2025-03-03', '0'],
])('%s, level %s, %s: status "%s" since %s, validity "%s"', (when, level, tab, orderStatus, dateFrom, invalidStatus) => {
  expect(plainFilter(when, tab, level, lastDayOfMay)).toMatchObject({
    orderStatus, dateFrom, dateTo: '2025-05-31', invalidStatus, keyword: '', commitFromPeopleId: '', goodsId: '', visitStatus: '',
    allTab: tab === 'all' || undefined,
  })
})

test.each([
  ['submitted', { orderStatus: '3,4' }, 120, 0, ['上家未对账(120)', '上家已对账(0)']],
  ['submitted', { orderStatus: '4' }, 120, 0, ['上家未...(120)', '上家已对账(0)']],
  ['submitted', { orderStatus: '4' }, 0, 240, ['上家未对账', '上家已...(240)']],
  ['pending', { orderStatus: '2' }, 0, 38, ['未对账', '已对账(38)']],
  ['pending', { orderStatus: '2' }, 140, 0, ['未对账(140)', '已对账(0)']],
] as const)('statuses of %s with %o chosen and %i and %i pieces read %o', (tab, chosen, status1Pieces, status2Pieces, labels) => {
  const filter = { ...plainFilter('opened', tab, 2, lastDayOfMay), ...chosen }
  expect(filterOptions({ status1Pieces, status2Pieces }, filter, tab, 2).reconciled.map((one) => one.label)).toEqual(labels)
})
