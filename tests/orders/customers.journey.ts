import type { Page } from '@playwright/test'
import { expect, test } from '../journey'

const rows = (page: Page) => page.getByRole('article').filter({ visible: true })
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).filter({ visible: true }).last().tap()
const tab = (page: Page, name: string) => page.getByRole('tab', { name }).tap()
const counted = (page: Page, name: string) => expect(page.getByRole('tab', { name, exact: true })).toBeVisible()
async function search(page: Page, name: string) {
  await page.getByRole('searchbox').fill(name)
  await tap(page, '搜索')
  await expect(rows(page)).toHaveCount(1)
}
const fields = (received: { body: string }[]) => received.map(({ body }) => Object.fromEntries(new URLSearchParams(body)))

test('a member confirms a customer\'s money, sends an order back, cancels one, and goes on to pay', async ({ open, sandbox }) => {
  const page = await open('/consumerOrder', { as: 10000002 })
  await counted(page, '待付款(6)')
  await rows(page).first().getByRole('button', { name: '提醒付款' }).tap()
  await expect(page.getByText('请提醒顾客在小程序付款')).toBeVisible()

  // a group of goods is asked about
  const group = rows(page).filter({ hasText: '夏至鲜果礼盒' })
  await group.getByRole('button', { name: '确认收款' }).tap()
  await tap(page, '确认')
  await expect(page.getByText('组合商品关联订单将同时收款')).toBeVisible()
  await tap(page, '确认')
  await expect(page.getByText('确认收款成功')).toBeVisible()
  await tap(page, '关闭')
  await counted(page, '待付款(5)')
  await expect(group).toHaveCount(0)

  // on its own page, and back to a list that has kept the others
  await search(page, '王小红')
  const loads = sandbox.received('GET /api/order/consumer/list').length
  await rows(page).getByRole('heading').tap()
  await expect(page.getByText('请提醒顾客付款，并在收款后及时确认收款')).toBeVisible()
  sandbox.lose('POST /api/order/consumer/confirm')
  await tap(page, '确认收款')
  await tap(page, '确认')
  // it has to be paid now, or lapses
  await expect(page.getByRole('dialog', { name: '确认收款成功' }).getByText('去支付')).toBeVisible()
  await tap(page, '关闭')
  await expect(page.getByRole('button', { name: '退回' })).toBeVisible()
  await tap(page, '返回')
  await counted(page, '待付款(0)')
  await expect(page.getByText('暂无订单')).toBeVisible()
  expect(sandbox.received('GET /api/order/consumer/list')).toHaveLength(loads)

  await tab(page, '已付款')
  await tap(page, '退回')
  await expect(page.getByText('退回后订单将回到待收款状态')).toBeVisible()
  await tap(page, '确认')
  await expect(page.getByText('退回成功')).toBeVisible()
  await tab(page, '待付款')
  await tap(page, '取消订单')
  await expect(page.getByRole('button', { name: '保留订单' })).toBeVisible()
  await page.locator('.van-dialog').getByText('取消订单', { exact: true }).tap()
  await expect(page.getByText('取消成功')).toBeVisible()
  await expect(page.getByText('暂无订单').filter({ visible: true })).toBeVisible()
  expect(fields(sandbox.received('POST /api/order/consumer/confirm')).map((one) => one.cycleOrderConfirm)).toEqual([undefined, 'true', undefined])
})

test('all orders of one customer are confirmed together, linked ones after a question each, also where the answer is lost; changed prices load the list anew', async ({ open, sandbox }) => {
  const page = await open('/consumerOrder', { as: 10000002 })
  await counted(page, '待付款(6)')
  await expect(page.getByRole('button', { name: '一键收款' })).toHaveCount(0)
  const choosesWang = async () => {
    await tap(page, '筛选')
    await page.getByRole('button', { name: /^王小红/ }).tap()
    await expect(page.getByText('1笔,')).toBeVisible()
    await page.getByRole('button', { name: '隐藏弹层' }).tap({ position: { x: 20, y: 400 } })
  }
  await choosesWang()
  // nothing got through
  sandbox.break('POST /api/order/consumer/confirmBatch')
  await tap(page, '一键收款')
  await tap(page, '确认')
  await expect(page.getByText(/还不知道有没有成功/)).toBeVisible()
  await counted(page, '待付款(6)')
  await expect(page.getByRole('button', { name: '一键收款' })).toHaveCount(0)

  await choosesWang()
  sandbox.refuse('POST /api/order/consumer/confirmBatch', 'C002', '')
  sandbox.refuse('POST /api/order/consumer/confirmBatch', 'C003', '')
  sandbox.lose('POST /api/order/consumer/confirmBatch')
  await tap(page, '一键收款')
  await tap(page, '确认')
  await expect(page.getByText('周期性发货关联订单将同时收款')).toBeVisible()
  await tap(page, '确认')
  await expect(page.getByText('组合商品关联订单将同时收款')).toBeVisible()
  await tap(page, '确认')
  await expect(page.getByRole('dialog', { name: '批量收款成功' }).getByText('去支付')).toBeVisible()
  await tap(page, '关闭')
  await counted(page, '待付款(5)')
  const sent = fields(sandbox.received('POST /api/order/consumer/confirmBatch')).slice(1)
  expect(sent).toHaveLength(3)
  expect(sent[2]).toMatchObject({ commitTimeFrom: '2025-03-18', commitTimeTo: '2025-06-18', orderCount: '1', goodsId: '', cycleOrderConfirm: 'true' })
  expect(sent[2]!.firstId).toBe(sent[0]!.firstId)

  await search(page, '黄桂芳')
  await tap(page, '确认收款')
  await tap(page, '确认')
  await expect(page.getByText('商品价格变动，请刷新页面')).toBeVisible()
  const loads = sandbox.received('GET /api/order/consumer/list').length
  await tap(page, '我知道了')
  await expect.poll(() => sandbox.received('GET /api/order/consumer/list').length).toBe(loads + 1)
  // at the price that stands there now
  await tap(page, '确认收款')
  await tap(page, '确认')
  await expect(page.getByText('确认收款成功')).toBeVisible()
  await tap(page, '关闭')
  await search(page, '杨美玲')
  await tap(page, '确认收款')
  await expect(page.getByText('周期性发货关联订单将同时收款')).toBeVisible()
  await tap(page, '确认')
  await tap(page, '去支付')
  await expect(page.getByRole('tab', { name: /^待处理\(/ })).toBeVisible()
})
