import { expect, test } from 'vitest'
import { createSandbox } from '.'
import { platformLookupId } from '../settings'
import { dayFrom, dayOf, hoursAfter, stamp } from '../world/calendar'

type Row = Record<string, string | number | null> & {
  orderOperations: { operateType: string; operateTime: string }[]
  orderTrackings: { trackingNo: string }[] | null
  afterSaleProcesses: { processTime: string }[]
  orderNos: string[]
}
type Steps = { opDesc: string; ftime: string }[]

/** What is told of the same thing in two places, to one member on one day; returns what doesn't agree. */
async function disagreements(sandbox: ReturnType<typeof createSandbox>, peopleId: number) {
  const { token } = sandbox.signIn(peopleId)
  const found: string[] = []
  const agree = (what: string, one: unknown, other: unknown) => void (JSON.stringify(one) !== JSON.stringify(other) && found.push(`${what}: ${JSON.stringify(one)} | ${JSON.stringify(other)}`))
  async function ask<T>(path: string, query: Record<string, unknown> = {}): Promise<T> {
    const search = new URLSearchParams(Object.entries(query).map(([key, value]) => [key, String(value)]))
    const reply = await sandbox.app.request(`http://sandbox/servers/main${path}?${search}`, { headers: { Authorization: token } })
    const body = (await reply.json()) as { code?: string; message: string; data: T }
    if (body.code && body.code !== '200') found.push(`${path}?${search}: ${body.message}`)
    return body.code ? body.data : (body as T)
  }
  async function rowsOf(path: string, query: object) {
    const rows: Row[] = []
    for (let pageNo = 1, more = true; more; pageNo++) {
      const next = await ask<Row[]>(path, { ...query, pageNo, lastId: rows.at(-1)?.id ?? '' })
      more = next.length === 20
      rows.push(...next)
    }
    return rows
  }
  const now = stamp(sandbox.world.now())
  /** each after what led to it, and not in days to come */
  function follow(what: string, ...times: unknown[]) {
    const told = (times as string[]).filter(Boolean)
    const isWrong = told.some((time, i) => time > now || (i > 0 && time < told[i - 1]!))
    if (isWrong) found.push(`${what}: ${told.join(', ')}`)
  }
  const same = (what: string, row: Row, page: Row, ...but: string[]) => {
    for (const key of Object.keys(row)) if (!but.includes(key)) agree(`${what} ${key}`, row[key], page[key])
  }

  const pages = new Map<string, Row>()
  /** the order's own page, the buyer's, and the parcel's steps */
  async function pageOf(orderNo: string) {
    const known = pages.get(orderNo)
    if (known) return known
    const page = await ask<Row>('/order/getNew', { orderNo, peopleId })
    pages.set(orderNo, page)
    const [parcel] = page.orderTrackings ?? []
    const steps = parcel ? await ask<Steps>('/order/logisticList', { orderNo, ...parcel }) : []
    follow(`steps of ${orderNo}`, page.commitTime, ...page.orderOperations.map((one) => one.operateTime), ...steps.map((one) => one.ftime).reverse())
    agree(`${orderNo} has left`, Boolean(parcel), page.orderStatus === '已发货')
    if (parcel) agree(`day on which ${orderNo} left`, page.presetSendTime, steps.at(-1)?.ftime.slice(0, 10))
    const buyers = await ask<Row>('/order/getCu', { orderNo, peopleId: platformLookupId })
    for (const key of ['goodsPieces', 'retailPrice', 'address', 'receiverName', 'commitTime']) agree(`${orderNo} to its buyer, ${key}`, buyers[key], page[key])
    agree(`claim for ${orderNo}, to its buyer`, buyers.afterSaleStatus === '售后中', page.afterSaleStatus === 1)
    return page
  }

  const dates = { dateFrom: dayOf(dayFrom(sandbox.world, -31)), dateTo: dayOf(sandbox.world.now()) }
  const longAgo = { dateFrom: '2024-03-01', dateTo: '2024-03-31', orderStatus: '' }
  for (const query of [...['', '1,2', '3,4', '5', '6'].map((orderStatus) => ({ ...dates, orderStatus })), longAgo]) {
    const { orderStatus, dateFrom } = query
    const rows = orderStatus === '1,2' ? await ask<Row[]>('/api/order/list', query) : await rowsOf('/api/order/list', query)
    const { orderCount } = await ask<Row>('/api/order/getNote', query)
    // the name of this one changes with the status
    const [count] = Object.values(await ask<Row>('/api/order/getCount', query))
    agree(`orders of status "${orderStatus}" since ${dateFrom}`, [rows.length, new Set(rows.map((one) => one.id)).size], [orderCount, count])
    for (const row of rows.filter((_row, i) => i % Math.ceil(rows.length / 12) === 0)) same(`order ${row.orderNo}`, row, await pageOf(String(row.orderNo)), 'orderStatus', 'afterSaleStatus')
  }

  for (const agentStatus of [1, 2, 3, 4]) {
    const rows = await rowsOf('/api/afterSale/list', { ...dates, agentStatus })
    agree(`claims of status ${agentStatus}`, rows.length, (await ask<Row>('/api/afterSale/getNote', { ...dates, agentStatus })).afterSaleCountTotal)
    for (const row of rows.slice(0, 8)) {
      const claim = await ask<Row>('/api/afterSale/getLpj', { id: row.id })
      same(`claim ${row.id}`, row, claim, 'refundStatus', 'commitFromPeopleName')
      const order = await pageOf(claim.orderNos[0]!)
      const steps = await ask<Steps>('/order/logisticList', order.orderTrackings![0])
      follow(`claim ${row.id}`, steps[0]?.ftime, ...claim.afterSaleProcesses.map((one) => one.processTime).reverse(), claim.refundSuccessTimeParent, claim.refundSuccessTimeLower)
      if (agentStatus < 3) agree(`order of the open claim ${row.id}`, order.afterSaleStatus, 1)
    }
  }

  for (const refundStatus of [1, 2, 3, 4]) {
    const rows = await rowsOf('/api/order/refundList', { refundStatus })
    agree(`refunds of status ${refundStatus}`, rows.length, (await ask<Row>('/api/order/getRefundInfo', { refundStatus })).count)
    for (const row of rows.slice(0, 8)) {
      const order = await pageOf(String(row.orderNo))
      follow(`refund of ${row.orderNo}`, order.commitTime, row.refundApplyTime, row.refundConfirmTime, row.refundSuccessTimeParent, row.refundSuccessTimeLower)
      agree(`refund of ${row.orderNo}`, order.orderOperations.find((one) => one.operateType === '退款')?.operateTime ?? '', row.refundConfirmTime)
    }
  }

  const states: Record<string, string> = { 订单已发货: '已发货', 订单已失效: '已失效', 订单已退回: '已退回', 订单已取消: '已取消', 退款成功: '已退款' }
  for (const { id, title, createDate, linkUrl } of (await rowsOf('/api/notification/list', {})).slice(0, 60)) {
    follow(`message ${id}`, createDate)
    const [, orderNo] = /orderNo=(\w+)/.exec(String(linkUrl)) ?? []
    if (orderNo && states[title!]) agree(`${title} ${orderNo}`, states[title!], (await pageOf(orderNo)).orderStatus)
  }
  return found
}

test.each([
  [10000002, 0], [10000002, 1], [10000002, 16], [10000003, 4], [10000004, 31], [10000026, 0], [10000001, 1],
])('no two screens contradict each other: %i, %i days later', async (peopleId, days) => {
  const sandbox = createSandbox()
  const { token } = sandbox.signIn(peopleId)
  const now = stamp(hoursAfter('2025-06-18 09:41:00', 24 * days))
  if (days) await sandbox.app.request('http://sandbox/servers/sandbox/now', { method: 'POST', headers: { Authorization: token, 'Content-Type': 'application/json' }, body: JSON.stringify({ now }) })
  expect(await disagreements(sandbox, peopleId)).toEqual([])
})
