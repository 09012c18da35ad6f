import { expect, test } from '../journey'

test('a member opens a zone from the home page, sees more of it, orders, comes back and shares it', async ({ open, sandbox, page }) => {
  await open('/', { as: 10000002 })
  await page.getByRole('button', { name: '关闭' }).tap()
  await page.getByText('产地直发').tap()
  const group = page.locator('section').filter({ has: page.getByRole('heading', { name: '当季鲜果' }) })
  await expect(group.locator('article')).toHaveCount(6)
  await group.getByRole('button', { name: '展开更多' }).tap()
  await expect(group.locator('article')).toHaveCount(12)

  const calls = () => sandbox.received('GET /api/zoneManage/zoneGoodsList').length + sandbox.received('GET /api/zoneManage/zoneManageDetail').length
  const before = calls()
  const last = group.locator('article').filter({ has: page.getByRole('button', { name: '导入订单', disabled: false }) }).last()
  await last.getByRole('button', { name: '导入订单' }).tap()
  await expect(page).toHaveURL(/\/import\?/)
  await page.getByRole('button', { name: '返回' }).tap()
  await expect(last).toBeInViewport()
  expect(calls()).toBe(before)

  await page.getByRole('button', { name: '分享', exact: true }).tap()
  await page.getByText('复制链接').tap()
  await expect(page.getByText('复制成功！')).toBeVisible()
  expect(sandbox.received('GET link/mvelmo/homePage/shortLink').map(({ query }) => query.urlLink))
    .toEqual(['pages/theme/list3/index?id=901&shareAgentId=10000002&target=1'])
})

test('a visitor shares a zone’s page, and signs in for what greets in a member’s name', async ({ open, page }) => {
  await open('/themeCenter?id=1')
  const share = page.getByRole('button', { name: '分享', exact: true })
  await expect(page.getByRole('button', { name: '导入订单' }).first()).toBeVisible()
  await expect(page.getByText('物流申请')).toHaveCount(0)
  await share.tap()
  await page.getByText('导单链接').tap()
  await expect(page.getByText('复制成功')).toBeVisible()
  await page.getByText('海报').tap()
  await expect(page.getByText('请先登录')).toBeVisible()
  await expect(page).toHaveURL(/login/)
})

test('the day’s goods become a poster with the member’s own code; the hot list shares a goods', async ({ open, sandbox, page }) => {
  await open('/', { as: 10000002 })
  await page.getByRole('button', { name: '关闭' }).tap()
  await page.getByText('爆品分享').tap()
  await expect(page.getByText('2025年06月18日主推')).toBeVisible()
  await page.getByRole('button', { name: '生成海报' }).tap()
  await expect(page.getByAltText('海报')).toBeVisible({ timeout: 20_000 })
  await page.getByRole('button', { name: '关闭' }).tap()
  expect(sandbox.received('GET /mainPush/mini/qrcode').map(({ query }) => query.peopleId)).toEqual(['10000002'])

  await page.getByRole('button', { name: '返回' }).tap()
  await page.getByText('热销榜单').tap()
  await expect(page.getByRole('heading', { name: '近期热销' })).toBeVisible()
  await page.getByRole('button', { name: '分享' }).first().tap()
  await expect(page.getByRole('button', { name: '保存图片' }).first()).toBeVisible()
})

test('who opens a check-in link signs in to that community, once the phone knows who it is', async ({ open, sandbox, page }) => {
  sandbox.break('GET /api/user/getCenter')
  await open('/signInCommunity?uniqueCode=c-2025-06', { as: 10000002 })
  await page.getByRole('button', { name: '重试' }).tap()
  await page.getByRole('button', { name: '签到' }).tap()
  await expect(page.getByText('签到成功')).toBeVisible()
  expect(sandbox.received('POST /api/communitySign/sign').map(({ body }) => JSON.parse(body))).toEqual([{ uniqueCode: 'c-2025-06', peopleId: 10000002 }])
})
