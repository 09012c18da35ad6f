import type { Page } from '@playwright/test'
import { expect, test } from '../journey'

const rows = (page: Page) => page.getByRole('article')
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).filter({ visible: true }).first().tap()
const tab = (page: Page, name: string) => page.getByRole('tab', { name }).tap()
const kept = (page: Page, key: string) => page.evaluate((key) => JSON.parse(localStorage.getItem(key) || 'null') as unknown, key)

test('everything that can be paid is ticked, priced with its coupon and handed to the checkout, linked orders after a question', async ({ open, sandbox }) => {
  const page = await open('/order', { as: 10000002 })
  await tab(page, '待处理')
  await expect(page.getByText('可享满500减30优惠券，优惠30元')).toBeVisible()
  await expect(page.getByRole('tab', { name: '待处理(24)' })).toBeVisible()

  // one order fewer, and all of them again
  await rows(page).first().getByRole('checkbox').tap()
  await expect(page.getByText('36 件商品')).toBeVisible()
  await page.getByRole('checkbox', { name: '全选' }).tap()

  sandbox.refuse('POST /api/order/prePlace', 'C002', '')
  await tap(page, '支付')
  await expect(page.getByText('确认批量支付吗?')).toBeVisible()
  await tap(page, '确认')
  await expect(page.getByText('周期性发货关联订单将同时支付')).toBeVisible()
  await tap(page, '确认')
  await expect(page.getByText('共24笔，38件')).toBeVisible()

  const orderNos = (await kept(page, 'SELECT_ORDER')) as string[]
  expect(orderNos).toHaveLength(24)
  const [first, second] = sandbox.received('POST /api/order/prePlace').map((one) => JSON.parse(one.body) as object)
  expect(first).toMatchObject({ orderNos, tradeType: 1, useCoupon: true, app: 'APP', dateTo: '2025-06-18' })
  expect(second).toEqual({ ...first, cycleConfirm: true })
  expect(await kept(page, 'queryOrderPay')).toMatchObject({ orderCount: 24, couponDiscount: 30, deduction: true })
})

test('a distributor without a bound card answers two questions about linked orders', async ({ open, sandbox }) => {
  const page = await open('/order', { as: 10000008 })
  await tab(page, '待处理')
  const leftOut = rows(page).first().getByRole('checkbox')
  await leftOut.tap()
  sandbox.refuse('POST /api/order/prePlace', 'C003', '')
  sandbox.refuse('POST /api/order/prePlace', 'C002', '')
  await tap(page, '支付')
  for (const question of ['确认批量支付吗?', '组合商品关联订单将同时支付', '周期性发货关联订单将同时支付']) {
    await expect(page.getByText(question).last()).toBeVisible()
    await tap(page, '确认')
  }
  await expect(page).toHaveURL(/orderpayView$/)
  const flags = sandbox.received('POST /api/order/prePlace').slice(0, 3).map(({ body }) => /,"app":"APP",?(.*)}/.exec(body)?.[1])
  expect(flags).toEqual(['', '"combinationConfirm":true', '"cheerfulConfirm":true,"cycleConfirm":true'])
  // who thinks better of it finds the same orders ticked, and no other
  await page.goBack()
  await expect(page.getByRole('checkbox', { name: '全选' })).toBeVisible()
  await expect(leftOut).not.toBeChecked()
})

test('a distributor who finds nothing to pay is led to what waits to be reconciled, and back', async ({ open }) => {
  const page = await open('/order', { as: 10000002 })
  await tab(page, '待处理')
  await page.getByRole('searchbox').fill('郭海燕')
  await tap(page, '搜索')
  await expect(page.getByText('还有3件待对账的商品')).toBeVisible()
  await tap(page, '去对账')
  await expect(rows(page)).toContainText('郭海燕')
  await tap(page, '对账')
  await tap(page, '确认')
  await expect(page.getByText('还有3件已对账的商品')).toBeVisible()
  await tap(page, '去查看')
  await expect(rows(page)).toContainText('已对账')
})

test('who turns back at the cashier still sees the orders they had chosen, and all others only once those are paid', async ({ open, phone }) => {
  const page = await open('/order', { as: 10000002 })
  await tab(page, '待处理')
  await tap(page, '筛选')
  await page.getByRole('button', { name: /^张秀兰/ }).tap()
  await page.getByRole('button', { name: '搜索', exact: true }).last().tap()
  const chosen = page.getByRole('tab', { name: /^待处理\((?!24\))/ })
  await expect(chosen).toBeVisible()
  const toCashier = async () => {
    await tap(page, '支付')
    await tap(page, '确认')
    await expect(page).toHaveURL(/orderpayView$/)
  }
  await toCashier()
  await phone.pressBack()
  await expect(page).toHaveURL(/order$/)
  await expect(rows(page).first()).toContainText('张秀兰')
  await expect(chosen).toBeVisible()

  await toCashier()
  await page.getByRole('radio', { name: /微信支付/ }).tap()
  await tap(page, '确认支付')
  await tap(page, '确认')
  await expect(page.getByText('支付成功')).toBeVisible()
  await expect(rows(page).first()).toContainText('林记鲜果')
})

test('paying one order leaves the ticked ones alone, also while the list loads in the background', async ({ open, phone, sandbox }) => {
  const page = await open('/order', { as: 10000004 })
  await tab(page, '待处理')
  await expect(page.getByRole('checkbox', { name: '全选' })).toBeChecked()
  await rows(page).nth(1).getByRole('button', { name: '在线支付' }).tap()
  await tap(page, '确认')
  await expect(page).toHaveURL(/orderpayView$/)
  await page.evaluate(() => (location.hash = '/useConpon'))

  const loads = () => sandbox.received('GET /api/order/list').length
  const before = loads()
  await phone.leave()
  await phone.resume()
  await expect.poll(loads).toBe(before + 1)
  expect(await kept(page, 'SELECT_ORDER')).toEqual([])
  const { item } = (await kept(page, 'queryOrderPay')) as { item: string }
  const priced = JSON.parse(sandbox.received('POST /api/order/prePlace')[0]!.body) as { orderNo: string }
  expect(priced.orderNo).toBe((JSON.parse(item) as { orderNo: string }).orderNo)
})

test('a distributor reconciles all orders of one submitter', async ({ open }) => {
  const page = await open('/order', { as: 10000002 })
  await tab(page, '待处理')
  await tap(page, '筛选')
  await tap(page, '未对账(11)')
  await expect(page.getByText('6笔,11件')).toBeVisible()
  await page.getByRole('button', { name: /^张秀兰/ }).tap()
  await expect(page.getByText('3笔')).toBeVisible()
  await page.getByRole('button', { name: '搜索', exact: true }).last().tap()
  await expect(rows(page)).toHaveCount(3)

  await tap(page, '一键对账')
  await expect(page.getByText('确认批量对账吗?')).toBeVisible()
  await tap(page, '确认')
  await expect(page.getByText('成功对账3笔')).toBeVisible()
  // the others are left, and nobody is chosen any more
  await expect(page.getByRole('tab', { name: '待处理(3)' })).toBeVisible()
  await tap(page, '筛选')
  await expect(page.getByRole('button', { name: /^城南鲜果店/ })).toHaveAttribute('aria-pressed', 'false')
})

test('who doesn\'t pay alone submits all orders at once; a lost answer says neither yes nor no', async ({ open, sandbox }) => {
  const page = await open('/order', { as: 10000003 })
  await tab(page, '待处理')
  await expect(page.getByRole('tab', { name: '待处理(4)' })).toBeVisible()
  await expect(page.getByRole('checkbox')).toHaveCount(0)

  // what is on the screen is submitted, whatever stands in the search field by then
  await page.getByRole('searchbox').fill('138')
  sandbox.lose('POST /api/order/commitBatch')
  await tap(page, '一键提交')
  await expect(page.getByText('确认批量提交吗?')).toBeVisible()
  await tap(page, '确认')
  await expect(page.getByText('暂无订单')).toBeVisible()
  await tab(page, '已提交')
  await tap(page, '筛选')
  await page.getByRole('button', { name: /^上家未对账/ }).tap()
  await expect(page.getByText('7笔')).toBeVisible()
  expect(JSON.parse(sandbox.received('POST /api/order/commitBatch')[0]!.body)).toMatchObject({ keyword: '' })
})

test('a submitted order stays among all orders, with its new status', async ({ open }) => {
  const page = await open('/order', { as: 10000003 })
  await tab(page, '全部')
  const mine = rows(page).filter({ has: page.getByRole('button', { name: '提交', exact: true }) })
  const recipient = await mine.first().getByText(/ 1\d{10}$/).innerText()
  await mine.first().getByRole('button', { name: '提交', exact: true }).tap()
  await tap(page, '确认')
  await expect(page.getByText('提交成功')).toBeVisible()
  await expect(rows(page).filter({ hasText: recipient }).first()).toContainText('上家未对账')
})

test('whoever has looked at a push reads on in the same tab, at the same row', async ({ open, phone }) => {
  const page = await open('/order', { as: 10000002 })
  await tab(page, '已发货')
  await expect(rows(page).first()).toBeVisible()
  const place = () => page.locator('.area:visible').evaluate((area) => area.scrollTop)
  await page.locator('.area:visible').evaluate((area) => area.scrollTo(0, 900))
  await expect.poll(place).toBe(900)
  await phone.push({ title: '排行榜更新', urlType: 1, linkUrl: '/rank' })
  await page.getByText('排行榜更新').tap()
  await expect(page).toHaveURL(/rank/)
  await phone.pressBack()
  await expect(page.getByRole('tab', { name: '已发货' })).toHaveAttribute('aria-selected', 'true')
  await expect.poll(place).toBe(900)
})

test('after 重置 the rows fit the empty filters; what still leaves something out can be seen', async ({ open, sandbox }) => {
  sandbox.sparse()
  const page = await open('/order', { as: 10000002 })
  await tab(page, '待处理')
  const filters = page.getByRole('button', { name: '筛选' })
  await expect(filters).not.toHaveClass(/bad/)
  await tap(page, '筛选')
  const found = (count: number) => expect(page.getByText(new RegExp(`^${count}笔,`))).toBeVisible()
  await tap(page, '重置')
  await found(24)
  await page.getByRole('button', { name: /^城南鲜果店/ }).tap()
  await expect(page.getByText(/^24笔,/)).toBeHidden()
  await expect(filters).toHaveClass(/bad/)
  await tap(page, '重置')
  await found(24)
  await expect(rows(page).filter({ hasText: '张秀兰' }).first()).toBeAttached()
  await page.locator('.van-overlay').tap({ position: { x: 20, y: 400 } })

  // an emptied search field finds everything again
  await page.getByRole('searchbox').fill('张秀兰')
  await tap(page, '搜索')
  await expect(rows(page).filter({ hasText: '林记鲜果' })).toHaveCount(0)
  await tap(page, '清除')
  await expect(rows(page).filter({ hasText: '林记鲜果' }).first()).toBeVisible()
})

test('in the morning the list that was left open goes up to today', async ({ open, phone, sandbox }) => {
  const page = await open('/order', { as: 10000004 })
  await expect(rows(page).first()).toBeVisible()
  await phone.leave()
  sandbox.world.setNow('2025-06-19 07:41:00')
  await phone.pass(22)
  await phone.resume()
  await expect.poll(() => sandbox.received('GET /api/order/list').at(-1)!.query).toMatchObject({ dateFrom: '2025-05-19', dateTo: '2025-06-19' })
})

test('thousands of submitters leave the filters below them in reach, and are drawn as far as somebody looks', async ({ open, page }) => {
  await page.route(/order\/getNote/, async (route) => {
    const response = await route.fetch()
    const json = (await response.json()) as { data: { commitFromPeoples: object[] } }
    json.data.commitFromPeoples = Array.from({ length: 2000 }, (_, i) => ({ commitFromPeopleId: 20000000 + i, commitFromPeopleName: `鲜果店第${i}号`, goodsPieces: 1 }))
    await route.fulfill({ response, json })
  })
  await open('/order', { as: 10000002 })
  await tap(page, '筛选')
  await expect(page.getByRole('button', { name: '提交人' })).toHaveAttribute('aria-expanded', 'false')
  await expect(page.getByRole('button', { name: '商品', exact: true })).toBeInViewport()
  await tap(page, '提交人')
  const names = page.getByRole('button', { name: /^鲜果店第/ })
  await expect(names.first()).toBeVisible()
  expect(await names.count()).toBeLessThan(200)
  await expect.poll(async () => {
    await names.last().scrollIntoViewIfNeeded()
    return page.getByRole('button', { name: '鲜果店第250号' }).count()
  }).toBe(1)
})
