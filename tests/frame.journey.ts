import { expect, test } from './journey'

test('an address that nobody knows ends on the home page, a plain path opens its screen', async ({ open, served, page }) => {
  await open('/nowhere')
  await expect(page).toHaveURL(/#\/home\/homePage$/)
  await page.goto(`${served.url}/query?peopleId=5`)
  await expect(page).toHaveURL(/#\/query\?peopleId=5$/)
  await expect(page.getByRole('heading', { name: '查询订单' }).first()).toBeVisible()
})

test('an expired login is renewed once for all calls; nothing is shown as done, and the next look brings the data', async ({ open, page, sandbox }) => {
  await open('/order', { as: 10000002 })
  await expect.poll(() => page.evaluate(() => localStorage.cid)).toBeTruthy()
  sandbox.expireLogins()
  const go = (path: string) => page.evaluate((path) => void (location.hash = path), path)
  await go('/import?id=1001&goodsType=1')
  await expect.poll(() => sandbox.received('GET /api/app/apple/getToken')).toHaveLength(1)
  await expect(page.locator('.van-toast')).toHaveCount(0)
  await go('/order')
  await go('/import?id=1001&goodsType=1')
  await expect(page.getByText('阳山水蜜桃').first()).toBeVisible()
  expect(sandbox.received('GET /api/app/apple/getToken')).toHaveLength(1)
})

test('an arrow tapped twice on a slow phone goes back one screen', async ({ open, page }) => {
  const heading = (name: string) => page.locator('header').getByRole('heading', { name })
  await open('/check', { as: 10000002 })
  await page.evaluate(() => void (location.hash = '/userInfo'))
  await page.getByText('账号与安全').tap()
  await expect(heading('账号与安全')).toBeVisible()
  await page.getByRole('button', { name: '返回' }).dblclick()
  await expect(heading('个人信息')).toBeVisible()
  await page.getByRole('button', { name: '返回' }).tap()
  await expect(heading('查单地址')).toBeVisible()
})
