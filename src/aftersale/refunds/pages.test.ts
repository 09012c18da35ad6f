import { expect, test } from 'vitest'
import { useList, type Page } from '@/ui/list/list'
import { noFilter } from '../lists/filter'
import type { Refund } from './api'
import { refundPages } from './pages'

test('no refund is missed when others have left the list, nor shown twice when new ones come', async () => {
  const at = (time: number) => ({ orderNo: String(time) }) as Refund
  let server = Array.from({ length: 50 }, (_, i) => at(50 - i))
  const pages = refundPages(1, async (_status, number, _filter, until = '99') =>
    server.filter(({ orderNo }) => Number(orderNo) <= Number(until)).slice((number - 1) * 20, number * 20))
  let limitTime = '50'
  const list = useList((page: Page<unknown>) => pages.load(page, noFilter(), limitTime), { id: 'orderNo' })

  await list.refresh()
  for (const gone of ['50', '31']) {
    server = server.filter(({ orderNo }) => orderNo !== gone)
    list.remove(gone)
  }
  server.unshift(at(60))
  await list.more()
  limitTime = '70'
  await list.more()
  expect(list.rows).toEqual(server.slice(1))
})
