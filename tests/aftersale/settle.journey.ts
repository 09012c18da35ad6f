import type { Page } from '@playwright/test'
import { expect, test } from '../journey'

const distributor = 10000002
const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).filter({ visible: true }).first().tap()
const said = (page: Page, text: string) => expect(page.getByText(text, { exact: true })).toBeVisible()
const tab = (page: Page, name: string | RegExp) => page.getByRole('tab', { name })
const card = (page: Page, text: string) => page.getByRole('article').filter({ hasText: text, visible: true })
const countIn = async (page: Page, name: string) => Number(/\d+/.exec((await tab(page, new RegExp(`${name}\\(`)).textContent())!)![0])

test('what a customer below claims is passed on or refused; the list follows, and going back leads out of it', async ({ open, sandbox }) => {
  const page = await open('/order', { as: distributor })
  await page.evaluate(() => void (location.hash = '#/afterSale'))
  const pending = await countIn(page, '待处理')
  await card(page, '问题件').first().getByRole('heading').tap()
  sandbox.lose('POST /api/afterSale/agree')
  await tap(page, '同意并提交')
  await tap(page, '确认')
  await said(page, '处理成功')
  await expect(tab(page, `待处理(${pending - 1})`)).toBeVisible()

  await card(page, '理赔件').first().getByRole('heading').tap()
  await tap(page, '拒绝')
  await tap(page, '提交')
  await said(page, '拒绝理由不能为空')
  await page.getByLabel('拒绝理由').fill('照片看不清')
  sandbox.refuse('POST /api/afterSale/refuse', 'E004', '系统繁忙')
  await tap(page, '提交')
  await said(page, '系统繁忙')
  await tap(page, '提交')
  await expect(tab(page, `待处理(${pending - 2})`)).toBeVisible()
  await tab(page, '已关闭').tap()
  await expect(card(page, '已拒绝：照片看不清')).toBeVisible()

  await page.goBack()
  await expect(page).toHaveURL(/order/)
})

test('the one below is paid back from the row of a finished case', async ({ open, sandbox }) => {
  const page = await open('/afterSale', { as: distributor })
  await tab(page, '已完结').tap()
  await tap(page, '筛选')
  await tap(page, /^未退款\([1-9]/)
  await expect(page.getByText('查询中')).toBeHidden()
  const left = Number(/(\d+) 笔/.exec((await page.getByText(/笔,提交人数/).textContent())!)![1])
  await page.mouse.click(20, 400)

  const due = card(page, '上家已退款/下家未退款').first()
  const goods = await due.getByRole('heading').textContent()
  await due.getByRole('button', { name: '退款下家' }).tap()
  await tap(page, '确认')
  await said(page, '退款成功')
  const paid = card(page, '上家已退款/下家已退款')
  await expect(paid).toContainText(goods!)
  await expect(paid).toContainText('下家退款时间')
  await expect(paid.getByRole('button', { name: '退款下家' })).toBeHidden()
  await expect(tab(page, `已完结(${left - 1})`)).toBeVisible()
  expect(sandbox.received('POST /api/afterSale/successRefund')).toHaveLength(1)
})

test('refunds are agreed to one by one; counts of a list that was left don\'t show elsewhere', async ({ open, sandbox }) => {
  const count = sandbox.hold('GET /api/order/getRefundInfo')
  const page = await open('/reback', { as: distributor })
  await expect(card(page, '退款申请中').first()).toBeVisible()
  await tab(page, '已撤销').tap()
  await expect(tab(page, /已撤销\(\d/)).toBeVisible()
  const revoked = await countIn(page, '已撤销')
  count()
  await tab(page, /^待处理/).tap()
  await expect(tab(page, '已撤销').first()).toHaveText('已撤销')
  const pending = await countIn(page, '待处理')
  expect(pending).not.toBe(revoked)

  const refund = card(page, '同意退款').first()
  const receiver = await refund.getByText(/,1\d{10}$/).textContent()
  sandbox.lose('POST /api/order/confirmRefund')
  await refund.getByRole('button', { name: '同意退款' }).tap()
  await tap(page, '确认')
  await said(page, '同意退款成功')
  await expect(card(page, receiver!)).toContainText('已同意，等待平台处理')
  await expect(card(page, receiver!).getByRole('button', { name: '同意退款' })).toBeHidden()
  await expect(tab(page, `待处理(${pending})`)).toBeVisible()

  await tab(page, '已成功').tap()
  const asked = () => sandbox.received('GET /api/order/refundList')
  await expect.poll(() => asked().at(-1)!.query)
    .toMatchObject({ refundStatus: '4', refundConfirmTimeFrom: '2025-05-18', refundConfirmTimeTo: '2025-06-18', limitTime: '' })

  const { length } = asked()
  await card(page, '已退款').first().getByRole('heading').tap()
  await expect(page).toHaveURL(/orderDetailView/)
  await page.goBack()
  await expect(card(page, '已退款').first()).toBeVisible()
  expect(asked()).toHaveLength(length)
})

test('a case that does not exist says so', async ({ open, page }) => {
  await open('/lpjDetail?id=99999999', { as: 10000002 })
  await expect(page.getByText('售后单不存在')).toBeVisible()
})

test('a case without a type, its submitter without a name, its news only a picture: it is there, opens and can be decided', async ({ open, sandbox }) => {
  const { afterSales, people } = sandbox.stores
  const pending = afterSales.all().find((one) => one.state === 'open' && one.chain[one.at] === distributor)!
  people.get(pending.chain[0]).nickName = ''
  Object.assign(pending, { afterSaleType: 3 })
  Object.assign(pending.processes[0]!, { processContent: '', afterSaleProcessImgs: pending.evidenceImageUrls.concat('https://pictures.velmora.example/goods/水蜜桃-1.png') })
  sandbox.sparse()
  const page = await open('/afterSale', { as: distributor })
  const nameless = card(page, '提交人:--').first()
  await expect(nameless).toBeVisible()
  await tap(page, '筛选')
  await expect(page.getByRole('button', { name: `ID ${pending.chain[0]}` })).toBeVisible()
  await page.mouse.click(20, 400)

  await nameless.getByRole('heading').tap()
  await expect(page.getByRole('listitem').first().getByRole('button', { name: '查看第1张' })).toBeVisible()
  await tap(page, '同意并提交')
  await tap(page, '确认')
  await said(page, '已同意并提交')
})
