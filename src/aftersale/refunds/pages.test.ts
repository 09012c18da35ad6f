import { expect, test } from 'vitest'
import { noFilter } from '../lists/filter'
import type { Refund } from './api'
import { refundPages } from './pages'

test('no refund is missed when others have left the list, nor shown twice when new ones come', async () => {
  const at = (time: number) => ({ orderNo: String(time) }) as Refund
  let server = Array.from({ length: 50 }, (_, i) => at(50 - i))
  const pages = refundPages(1, async (_status, number, _filter, until = '99') =>
    server.filter(({ orderNo }) => Number(orderNo) <= Number(until)).slice((number - 1) * 20, number * 20))

  let shown = await pages.load({ number: 1, size: 20 }, noFilter(), undefined, [])
  for (const gone of ['50', '31']) {
    server = server.filter(({ orderNo }) => orderNo !== gone)
    shown = shown.filter(({ orderNo }) => orderNo !== gone)
    pages.left()
  }
  server.unshift(at(60))
  for (const [number, limitTime] of [[2, '50'], [3, '70']] as const)
    shown.push(...(await pages.load({ number, size: 20 }, noFilter(), limitTime, shown)))
  expect(shown).toEqual(server.slice(1))
})
