import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { formatDate } from '@/core/values/time'
import { madeSince, type SentOrders } from './saved'

const sentAt = new Date(2025, 5, 18, 9, 0, 0)
const orders = ['13800001234', '13900005678'].map((receiverPhone) => ({ address: '', receiverName: '陈桂芳', receiverPhone, goodsPieces: 2 }))
const commitTime = formatDate(sentAt, 'yyyy-MM-dd hh:mm:ss')
const made = orders.map((item, i) => ({ ...item, id: 500 - i, goodsId: 1001, combinationName: '', commitTime }))
const others = Array.from({ length: 45 }, (_, i) => ({ ...made[0], id: 600 - i, receiverPhone: `137${i}` }))
const earlier = { ...made[0], id: 9, receiverPhone: '136', commitTime: '2025-06-18 08:00:00' }

beforeEach(() => void vi.useFakeTimers({ now: sentAt }))
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test.each<[string, object[], number, Partial<SentOrders>?]>([
  ['both, though the server was slow to tell the time', made, 2],
  ['none: the same customers got other goods', made.map((order) => ({ ...order, goodsId: 1017 })), 0],
  ['none: they got these goods as parts of a group', made.map((order) => ({ ...order, combinationName: '礼盒' })), 0],
  ['both, as parts of the group that was ordered', [7, 8].flatMap((goodsId) => made.map((order) => ({ ...order, id: order.id - goodsId * 10, goodsId, combinationName: '礼盒' }))), 2, { group: '礼盒' }],
  ['none: the group\'s parts were ordered alone', made, 0, { group: '礼盒' }],
  ['none: they are from before', made.map((order) => ({ ...order, commitTime: '2025-06-18 08:59:00' })), 0],
  ['both, below two pages of newer ones, all numbers as text', [...others, ...made, earlier].map((order) => ({ ...order, id: String(order.id), goodsPieces: '2' })), 2],
])('%s', async (_what, list, count, sent) => {
  vi.stubGlobal('fetch', async (address: string) => {
    const url = new URL(address)
    const isTime = url.pathname.endsWith('getSysDateTime')
    if (isTime) await new Promise((resolve) => setTimeout(resolve, 5000))
    const lastId = Number(url.searchParams.get('lastId') || Infinity)
    const data = isTime ? formatDate(new Date(), 'yyyy-MM-dd hh:mm:ss') : list.filter((row) => Number((row as { id: number }).id) < lastId).slice(0, 20)
    return new Response(JSON.stringify({ code: '200', data }))
  })
  const saved = madeSince({ orders, goodsId: '1001', ...sent }, sentAt.getTime()).then((rows) => Promise.all(rows.map((one) => one.isIt())))
  await vi.runAllTimersAsync()
  expect((await saved).filter(Boolean)).toHaveLength(count)
})
