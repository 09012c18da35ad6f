import type { Page } from '@playwright/test'
import { expect, test } from '../journey'

const rows = (page: Page) => page.getByRole('article')
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).filter({ visible: true }).first().tap()
const tab = (page: Page, name: string) => page.getByRole('tab', { name }).tap()
const area = (page: Page) => page.locator('.area:visible')

test('an order is followed from the list, its customer asked, and the list found where it was left', async ({ open, sandbox }) => {
  const page = await open('/order', { as: 10000003 })
  await tab(page, '已发货')
  const due = rows(page).filter({ has: page.getByRole('button', { name: '回访' }) }).first()
  await due.getByRole('heading').scrollIntoViewIfNeeded()
  await area(page).evaluate((element) => element.scrollBy(0, 1))
  const scrolled = () => area(page).evaluate((element) => element.scrollTop)
  // rows that come into sight are measured, which may still move the others
  let place = -1
  await expect.poll(async () => place === (place = await scrolled())).toBe(true)
  const loads = sandbox.received('GET /api/order/list').length
  const orderOf = await due.textContent()

  await due.getByRole('heading').tap()
  await expect(page.getByText('物流公司:')).toBeVisible()
  await expect(page.getByText('已揽收')).toBeVisible()
  await tap(page, '回访')
  await tap(page, '确认')
  await expect(page.getByText('回访成功')).toBeVisible()
  await expect(page.getByRole('button', { name: '回访' })).toHaveCount(0)
  await page.getByRole('button', { name: '返回' }).tap()

  const same = rows(page).filter({ hasText: /时间:([-\d: ]+)/.exec(orderOf ?? '')![1] })
  await expect(same).toContainText('已回访')
  await expect(same.getByRole('button', { name: '回访' })).toHaveCount(0)
  await expect.poll(async () => Math.abs((await scrolled()) - place)).toBeLessThan(3)
  expect(sandbox.received('GET /api/order/list')).toHaveLength(loads)
})

test('an order sent back to its submitter leaves the list, also when the answer gets lost', async ({ open, sandbox }) => {
  const page = await open('/order', { as: 10000002 })
  await tab(page, '待处理')
  await rows(page).first().getByRole('heading').tap()
  await tap(page, '退回')
  await expect(page.getByText('退回后提交人的订单将失效')).toBeVisible()
  sandbox.lose('POST /api/order/back')
  await tap(page, '确认')
  await expect(page.getByRole('tab', { name: '待处理(23)' })).toBeVisible()
})

test('a refund is asked for with a reason, and taken back', async ({ open, sandbox }) => {
  const page = await open('/order', { as: 10000003 })
  await tab(page, '已导出')
  const button = page.getByRole('button', { name: '申请退款' }).first()
  const time = /时间:([-\d: ]+)/.exec((await rows(page).filter({ has: button }).first().textContent()) ?? '')![1]
  const order = rows(page).filter({ hasText: time })
  await button.tap()
  await tap(page, '发货太慢')
  await expect(page.getByText('您确认需要申请退款吗？')).toBeVisible()
  await tap(page, '确认')
  await expect(order).toContainText('退款申请中')
  expect(JSON.parse(sandbox.received('POST /api/order/applyRefund')[0]!.body)).toMatchObject({ refundType: 4 })

  await order.getByRole('button', { name: '撤销退款' }).tap()
  await tap(page, '确认')
  await expect(order).not.toContainText('退款申请中')
  await expect(order.getByRole('button', { name: '申请退款' })).toBeVisible()
})

test('linked orders are cancelled together, after a question', async ({ open }) => {
  const page = await open('/order', { as: 10000026 })
  await tab(page, '待处理')
  const counted = page.getByRole('tab', { name: /待处理\(\d+\)/ })
  const before = Number(/\d+/.exec((await counted.textContent()) ?? ''))
  const part = rows(page).filter({ hasText: '组合商品' }).first()
  await part.getByRole('button', { name: '取消订单' }).tap()
  await page.locator('.van-dialog').getByText('取消订单', { exact: true }).tap()
  await expect(page.getByText('组合商品关联订单将同时取消')).toBeVisible()
  await tap(page, '一起取消')
  await expect(page.getByText('取消成功')).toBeVisible()
  await expect(rows(page).filter({ hasText: '组合商品' })).toHaveCount(0)
  expect(before - Number(/\d+/.exec((await counted.textContent()) ?? ''))).toBeGreaterThan(1)
})

test('too late for a claim, the member is led to customer service, who know them', async ({ open }) => {
  const page = await open('/order', { as: 10000002 })
  await tab(page, '已发货')
  await expect.poll(() => area(page).evaluate((element) => (element.scrollTo(0, 6000), element.scrollTop))).toBeGreaterThan(3000)
  // rows of the last days are drawn until these are
  await rows(page).filter({ hasText: '2025-06-13' }).getByRole('button', { name: '申请售后' }).last().tap()
  await tap(page, '理赔件售后(已收到货)')
  await expect(page.getByText('如有疑问请联系客服')).toBeVisible()
  await tap(page, '联系客服')
  await expect(page.frameLocator('iframe').getByText('用户昵称 林记鲜果')).toBeVisible()
})

test('a shared order shows its goods and parcels, and not who gets it', async ({ open, sandbox, page, phone }) => {
  const order = sandbox.stores.orders.all().find((one) => one.stage === 'shipped' && one.chain[0] === 10000002)!
  const link = `/orderDetailView?orderNo=${order.orderNo}&peopleId=10000002`
  await open(link, { as: 10000003 })
  await expect(page.getByText('物流公司:')).toBeVisible()
  await expect(page.getByText(order.address)).toHaveCount(0)
  await expect(page.getByText(order.receiverPhone)).toHaveCount(0)
  await expect(page.getByRole('button', { name: '晒单分享' })).toHaveCount(0)

  await page.evaluate((login) => {
    localStorage.clear()
    Object.assign(localStorage, login)
  }, sandbox.signIn(10000002))
  await page.reload()
  await expect(page.getByText(order.address)).toBeVisible()
  await tap(page, '晒单分享')
  await expect(page.getByText(order.address)).toHaveCount(0)
  await page.getByRole('button', { name: '分享', exact: true }).tap()
  await page.getByRole('button', { name: '微信好友' }).tap()
  await expect.poll(async () => JSON.stringify(await phone.shared())).toContain('/orderReceipt?')
})
