import { expect, test } from './journey'

test('a push shows as a notification, opens framed, and the first screen lets the member leave', async ({ open, phone, page }) => {
  await open('/')
  await phone.push({ title: '夏至礼盒', content: '今天开始预订', linkUrl: 'https://m.velmora.example/gift.html?a=1&b=2#top', urlType: 2 })
  await page.getByRole('button', { name: '夏至礼盒' }).tap()
  await expect(page.locator('iframe')).toHaveAttribute('src', 'https://m.velmora.example/gift.html?a=1&b=2#top')

  await phone.pressBack()
  await expect(page).toHaveURL(/homePage$/)
  await phone.pressBack()
  await expect(page.getByText('再次返回退出应用')).toBeVisible()
  await phone.pressBack()
  expect(await phone.isAway()).toBe(true)
})
