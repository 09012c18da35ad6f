import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { formatDate } from '@/core/time'
import { savedOf } from './unanswered'

const sentAt = new Date(2025, 5, 18, 9, 0, 0)
const items = ['13800001234', '13900005678'].map((receiverPhone) => ({ address: '', receiverName: '陈桂芳', receiverPhone, goodsPieces: 2 }))
const made = items.map((item) => ({ ...item, goodsId: 1001, combinationName: '', commitTime: formatDate(sentAt, 'yyyy-MM-dd hh:mm:ss') }))

beforeEach(() => void vi.useFakeTimers({ now: sentAt }))
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test.each([
  ['both, though the server was slow to tell the time', [made], 2],
  ['none: the same customers got other goods', [made.map((order) => ({ ...order, goodsId: 1017 }))], 0],
  ['both, as parts of a group of goods', [made.map((order) => ({ ...order, goodsId: 7, combinationName: '礼盒' }))], 2],
  ['none: they are from before', [made.map((order) => ({ ...order, commitTime: '2025-06-18 08:59:00' }))], 0],
  ['both, the second while we looked', [made.slice(0, 1), made], 2],
])('%s', async (_what, lists, count) => {
  vi.stubGlobal('fetch', async (address: string) => {
    const isTime = address.includes('getSysDateTime')
    if (isTime) await new Promise((resolve) => setTimeout(resolve, 5000))
    const data = isTime ? formatDate(new Date(), 'yyyy-MM-dd hh:mm:ss') : lists.length > 1 ? lists.shift() : lists[0]
    return new Response(JSON.stringify({ code: '200', data }))
  })
  const saved = savedOf({ sent: items.map((item) => ({ item })), goodsId: '1001', at: sentAt.getTime() })
  await vi.runAllTimersAsync()
  expect(await saved).toHaveLength(count)
})
