import { expect, test } from './journey'

test('an address that nobody knows ends on the home page, a plain path opens its screen', async ({ open, served, page }) => {
  await open('/nowhere')
  await expect(page).toHaveURL(/#\/home\/homePage$/)
  await page.goto(`${served.url}/query?peopleId=5`)
  await expect(page).toHaveURL(/#\/query\?peopleId=5$/)
  await expect(page.getByRole('heading', { name: '查询订单' }).first()).toBeVisible()
})
