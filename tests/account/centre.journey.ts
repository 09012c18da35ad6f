import { expect, test } from '../journey'
import { Person } from '../person'

test('a distributor finds money, orders and what waits, and gets everywhere', async ({ open, sandbox, page }) => {
  await open('/home/ucenter', { as: 10000002 })
  // the pop-up of the day comes once
  await page.getByRole('button', { name: '关闭' }).tap()
  for (const text of ['经销商', 'ID:10000002', '钱包余额：3,207.80', '24待处理', '9已提交', '16已导出', '160已发货', '我的优惠券 (4)'])
    await expect(page.getByText(text).first()).toBeVisible()
  await expect(page.locator('a', { hasText: '我的公告' })).toContainText('3')

  await page.getByText('已提交').tap()
  await expect(page).toHaveURL(/\/order$/)
  await page.goBack()

  // while a customer looks on, the own price is hidden
  await page.getByRole('button', { name: '掌柜价显示' }).tap()
  await page.getByRole('switch').tap()
  sandbox.refuse('POST /api/user/levelPriceDisplaySet', 'E001', '设置失败')
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('设置失败')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByRole('button', { name: '掌柜价隐藏' })).toBeVisible()

  await page.reload()
  await expect(page.getByRole('button', { name: '掌柜价隐藏' })).toBeVisible()
  await expect(page.getByRole('button', { name: '关闭' })).toBeHidden()

  for (const [list, heading] of [['/hotSales', '近期热销'], ['/themeCenter?id=1', '今早现摘']] as const) {
    await page.evaluate((address) => void (location.hash = address), list)
    await expect(page.getByRole('heading', { name: heading })).toBeVisible()
    await expect(page.locator('article').first()).toContainText('零售价')
    await expect(page.getByText('经销商价')).toHaveCount(0)
  }
})

test('what is answered after the member has come back is in the figures', async ({ open, sandbox, page }) => {
  await open('/home/ucenter', { as: 10000002 })
  const me = new Person(page)
  await me.taps('关闭', /^24\s*待处理/, '取消订单')
  const answer = sandbox.hold('POST /api/order/cancel')
  await me.taps('取消订单')
  await expect.poll(() => sandbox.received('POST /api/order/cancel').length).toBe(1)
  await page.goBack()
  await me.sees('我的订单')
  answer()
  await me.sees('23待处理')
})

test('who has no identity on file is asked for it before the wallet is upgraded', async ({ open, page }) => {
  await open('/home/ucenter', { as: 10000021 })
  await page.getByRole('button', { name: '关闭' }).tap()
  await page.getByText('升级钱包', { exact: true }).tap()
  await expect(page.getByText('请完成身份认证')).toBeVisible()
  await page.getByRole('button', { name: '立即认证' }).tap()
  await expect(page).toHaveURL(/identityAnth\?toCenter=1$/)
})

test('what is still to be signed comes first; a review lets nobody through', async ({ open, sandbox, page }) => {
  await open('/home/ucenter', { as: 10000017 })
  await page.getByRole('button', { name: '签订承诺书' }).tap()
  // the dialog's button appears under the finger, and takes no second tap
  await page.waitForTimeout(400)
  await page.getByRole('button', { name: '签订', exact: true }).tap()
  await expect(page).toHaveURL(/homePage$/)
  expect(JSON.parse(sandbox.received('POST /api/user/signPromise')[0]!.body)).toEqual({ partBId: 10000017 })

  const { token } = sandbox.signIn(10000011)
  await page.evaluate((token) => localStorage.setItem('token', token), token)
  await page.goto(page.url().replace('homePage', 'ucenter'))
  await expect(page.getByText('您的申请正在审核中')).toBeVisible()
  await expect(page).toHaveURL(/ucenter$/)
})

test('who still has to apply is led to it by the home page', async ({ open, page }) => {
  await open('/home/ucenter', { as: 10000013 })
  await page.getByRole('button', { name: '关闭' }).tap()
  await page.getByText('首页').tap()
  await expect(page).toHaveURL(/applySubmit/)
})

test('a login that has run out is renewed, and the figures are there without a pull', async ({ open, sandbox, page }) => {
  await open('/home/ucenter', { as: 10000002 })
  await page.getByRole('button', { name: '关闭' }).tap()
  sandbox.expireLogins()
  await page.reload()
  for (const text of ['24待处理', '我的服务']) await expect(page.getByText(text).first()).toBeVisible()
  expect(sandbox.received('GET /api/app/apple/getToken')).toHaveLength(1)
})

test('whatever is refused, and also without a membership, there is a way to sign out', async ({ open, sandbox, page }) => {
  sandbox.refuse('GET /api/user/permissions', 'E001', '没有权限')
  await open('/home/ucenter', { as: 10000002 })
  await page.getByRole('button', { name: '关闭' }).tap()
  const service = (name: string) => page.locator('a', { hasText: name })
  for (const name of ['售后管理', '设置']) await expect(service(name)).toBeVisible()

  const { token } = sandbox.signIn(10000023)
  await page.evaluate((token) => localStorage.setItem('token', token), token)
  await page.reload()
  await service('设置').tap()
  await page.getByText('退出登录').tap()
  await expect(page).toHaveURL(/homePage$/)
  expect(await page.evaluate(() => localStorage.token as string | undefined)).toBeUndefined()
})

test('who backs out of an application is a member like others: their login ends when it can no longer be renewed', async ({ open, sandbox, page }) => {
  await open('/home/ucenter', { as: 10000014 })
  await expect(page).toHaveURL(/applyByYearcard/)
  await page.getByRole('button', { name: '返回' }).tap()
  await expect(page).toHaveURL(/ucenter$/)
  await page.getByRole('button', { name: '关闭' }).tap()
  sandbox.expireLogins(true)
  await page.locator('a', { hasText: '设置' }).tap()
  await expect(page).toHaveURL(/login$/)
})

test('what was read elsewhere counts no more, in the centre and on the tab', async ({ open, page, phone }) => {
  const me = new Person(await open('/home/ucenter', { as: 10000002 }))
  const tab = page.locator('nav [role=link]', { hasText: '消息' })
  const badge = async () => Number((await tab.innerText()).replace(/\D/g, ''))
  await me.taps('关闭')
  await expect.poll(badge).toBeGreaterThan(1)
  const before = await badge()
  await me.taps(/我的公告$/, '夏至礼盒6月20日截止预订')
  await expect(page).toHaveURL(/anncView/)
  await phone.pressBack()
  await me.sees('高温天气发货调整')
  await phone.pressBack()
  await expect.poll(badge).toBe(before - 1)
})

test('a wallet that was opened meanwhile is there on the way back, and a trial that has ended isn\'t', async ({ open, page, sandbox }) => {
  const member = sandbox.stores.people.get(10000007)
  member.wallet = 1
  const me = new Person(await open('/home/ucenter', { as: 10000007 }))
  await me.taps('关闭')
  await me.sees('升级钱包', /体验期限/)
  await me.taps('设置')
  await expect(page).toHaveURL(/userInfo/)
  member.wallet = 3
  await me.taps('返回')
  await me.sees(/钱包余额/)

  await me.taps('我的考核')
  await expect(page).toHaveURL(/myUpgradeProgress/)
  member.isPromotePayApply = false
  await me.taps('返回')
  await me.sees('正式掌柜')
  await expect(page.getByText('体验期限')).toBeHidden()
})

test('a push opens its screen over the tab in front, to which going back leads', async ({ open, page, phone }) => {
  await open('/home/ucenter', { as: 10000002 })
  await page.getByRole('button', { name: '关闭' }).tap()
  await phone.push({ title: '银行卡有变更', urlType: 1, linkUrl: '/bankCard' })
  await page.getByRole('button', { name: '银行卡有变更' }).tap()
  await expect(page.getByRole('heading', { name: '银行卡' }).first()).toBeVisible()
  await expect(page).toHaveURL(/bankCard$/)
  await phone.pressBack()
  await expect(page).toHaveURL(/home\/ucenter$/)
})

test('large sales stay beside what stands next to them on the smallest phone', async ({ open, page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await page.route(/marketingStaff/, (route) => route.fulfill({ json: { code: '200', data: { customerNum: 128600, agentNum: 12860, totalSales: 32865400 } } }))
  await open('/home/ucenter', { as: 10000002 })
  const sales = page.locator('b', { hasText: '3286.54' })
  const end = await sales.evaluate((it) => { const text = document.createRange(); text.selectNodeContents(it); return text.getBoundingClientRect().right })
  expect(end).toBeLessThanOrEqual((await page.locator('.join').boundingBox())!.x)
})

test('staff find the goods and the announcements that they manage', async ({ open, page }) => {
  const me = new Person(await open('/home/ucenter', { as: 10000001 }))
  await me.taps('商品管理')
  await expect(page).toHaveURL(/\/goods$/)
  await me.taps('返回', /公告管理$/)
  await me.sees('发布公告')
})
