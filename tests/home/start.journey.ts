import { expect, test } from '../journey'

const peach = '阳山水蜜桃 单果250克以上 12枚'
const today = 'GET /api/goods/mainPushNew/today'

test('today\'s first goods stands there before the app has arrived, and doesn\'t move when it has', async ({ open, page }) => {
  let arrive = () => {}
  const arrived = new Promise<void>((resolve) => (arrive = resolve))
  await page.route('**/assets/index-*', async (route) => {
    await arrived
    await route.continue()
  })
  const opening = open('/')
  const name = page.getByText(peach).first()
  await expect(name).toBeVisible()
  await expect(page.getByRole('link', { name: '首页' })).toBeHidden()
  const place = await name.boundingBox()

  arrive()
  await opening
  await expect(page.getByRole('button', { name: '导入订单' }).first()).toBeVisible()
  await expect(page.locator('#first-look')).toHaveCount(0)
  await expect.poll(async () => (await name.boundingBox())?.y).toBe(place?.y)
})

test('whoever has something to do first is led there, and sees goods only afterwards', async ({ open, sandbox, page }) => {
  await open('/', { as: 10000017 })
  await expect(page).toHaveURL(/#\/platformState$/)
  expect(sandbox.received(today)).toHaveLength(0)
  await page.getByRole('button', { name: '返回' }).tap()
  await expect(page).toHaveURL(/#\/platformState$/)
})

test('an application under review says so, and nothing else is loaded', async ({ open, sandbox, page }) => {
  await open('/', { as: 10000011 })
  await expect(page.getByText('您的申请正在审核中')).toBeVisible()
  expect(sandbox.received(today)).toHaveLength(0)
})

test('a login that has run out is renewed once, and the goods of the day are there without a tap', async ({ open, sandbox, page }) => {
  await open('/', { as: 10000003 })
  await expect(page.getByText(peach).first()).toBeVisible()
  sandbox.expireLogins()
  const before = sandbox.received(today).length
  await page.reload()
  await expect.poll(() => sandbox.received('GET /api/user/getCenter').length).toBe(3)
  await expect(page.getByText('掌柜价').first()).toBeVisible()
  expect(sandbox.received('GET /api/app/apple/getToken')).toHaveLength(1)
  expect(sandbox.received(today).length).toBeGreaterThan(before)
})

test('a renewal without an answer offers to try again; one slow answer holds no other goods back', async ({ open, sandbox, page }) => {
  await open('/', { as: 10000003 })
  await expect(page.getByText(peach).first()).toBeVisible()
  sandbox.expireLogins()
  sandbox.break('GET /api/app/apple/getToken')
  await page.reload()
  const retry = page.getByRole('button', { name: '重试' })
  await expect(retry).toBeVisible()

  const answer = sandbox.hold(today)
  await retry.tap()
  await expect(page.getByText('全部(').first()).toBeVisible()
  await expect(page.getByText('今日爆品')).toBeHidden()
  answer()
  await expect(page.getByText('今日爆品')).toBeVisible()
})

test('a pop-up of the day comes once a day; a distributor without a messenger number is asked for it', async ({ open, sandbox, page }) => {
  const popUp = page.getByRole('img', { name: '618鲜果节' })
  await open('/', { as: 10000022 })
  await expect(popUp).toBeVisible()
  await page.getByRole('button', { name: '关闭' }).tap()

  await page.getByPlaceholder('请输入微信号/机号').fill('yuan5')
  await page.getByRole('button', { name: '提交' }).tap()
  await expect(page.getByText('请填写正确的微信号或手机号')).toBeVisible()
  await page.getByPlaceholder('请输入微信号/机号').fill('yuan55')
  await page.getByRole('button', { name: '提交' }).tap()
  await expect(page.getByText('已补充信息')).toBeVisible()
  expect(sandbox.received('POST /api/user/updateWeixinNo')[0]!.body).toBe('weixinNo=yuan55')

  await page.reload()
  await expect(page.getByText(peach).first()).toBeVisible()
  await expect.poll(() => sandbox.received('GET /api/zoneBanner/pop').length).toBe(2)
  await expect(popUp).toBeHidden()
  sandbox.world.setNow('2025-06-19 08:00:00')
  await page.reload()
  await expect(popUp).toBeVisible()
})

for (const [where, away, home] of [['another screen', '搜索', '返回'], ['another tab', '分类', '首页']] as const)
  test(`a pop-up that arrives when the member is on ${where} waits for them, and counts only then`, async ({ open, sandbox, page }) => {
    const tap = (name: string) => page.getByRole('button', { name, exact: true }).or(page.getByRole('link', { name, exact: true })).tap()
    const popUp = page.getByRole('img', { name: '618鲜果节' })
    const arrive = sandbox.hold('GET /api/zoneBanner/pop')
    await open('/', { as: 10000002 })
    await expect.poll(() => sandbox.received('GET /api/zoneBanner/pop').length).toBe(1)
    await tap(away)
    await expect(page).not.toHaveURL(/homePage/)
    const arrived = page.waitForResponse(/zoneBanner\/pop/)
    arrive()
    await (await arrived).finished()
    await expect(popUp).toBeHidden()
    expect(await page.evaluate(() => localStorage.popUpFrequencyItem4)).toBeUndefined()
    await tap(home)
    await expect(popUp).toBeVisible()
  })

test('in the morning the page that was left open has the goods of the day', async ({ open, phone, sandbox }) => {
  const page = await open('/', { as: 10000002 })
  await expect(page.getByText(peach).first()).toBeVisible()
  await phone.leave()
  sandbox.world.setNow('2025-06-19 07:41:00')
  await phone.pass(22)
  await phone.resume()
  await expect.poll(() => sandbox.received('GET /api/goods/mainPushNew/today').length).toBe(2)
})

test('a page that got no record of its member says so', async ({ open, page }) => {
  await page.route(/api\/user\/getCenter/, (route) => route.fulfill({ json: { code: '200', data: null } }))
  await open('/', { as: 10000002 })
  await expect(page.getByRole('button', { name: '重试' })).toBeVisible()
})
