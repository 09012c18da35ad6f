import { expect, test } from '../journey'
import { Person } from '../person'

test('a switch shows what is true: for the platform what it has confirmed, for the phone what its settings say', async ({ open, page, phone, sandbox }) => {
  const lin = new Person(await open('/userInfo', { as: 10000002 }))
  await lin.taps('隐私设置')
  const recommended = page.getByRole('switch', { name: '允许将我推荐给Velmo新顾客' })
  await expect(recommended).toBeChecked()
  sandbox.refuse('POST /api/switch/update', 'E001', '系统繁忙')
  await recommended.tap()
  await lin.sees('系统繁忙')
  await expect(recommended).toBeChecked()
  await recommended.tap()
  await lin.sees('设置成功')
  await expect(recommended).not.toBeChecked()
  expect(sandbox.received('POST /api/switch/update').at(-1)!.body).toBe('switchType=2&switchDesc=1&operationType=0')
  // whoever taps twice in their hurry wants it switched, not switched back
  await page.waitForTimeout(420)
  const { x, y } = (await recommended.boundingBox())!
  await page.touchscreen.tap(x + 9, y + 9)
  await page.waitForTimeout(250)
  await page.touchscreen.tap(x + 9, y + 9)
  await expect(recommended).toBeChecked()

  await lin.taps('返回', '通知设置')
  expect(sandbox.received('POST /api/switch/update')).toHaveLength(3)
  const notices = page.getByRole('switch', { name: '消息通知' })
  await notices.tap()
  await lin.sees('通知权限关闭提醒')
  await phone.pressBack()
  await expect(page.getByText('通知权限关闭提醒')).toBeHidden()
  expect(await phone.isAway()).toBe(false)
  await notices.tap()
  await lin.taps('关闭通知')
  await phone.resume()
  await expect(notices).not.toBeChecked()
})

test('a link signs nobody out before they were asked', async ({ open, page }) => {
  const lin = new Person(await open('/clearCache', { as: 10000002 }))
  await lin.taps('取消')
  await expect(page).toHaveURL(/homePage$/)
  await page.evaluate(() => void (location.hash = '/clearCache'))
  await lin.taps('确认')
  await lin.sees('清理缓存成功')
  expect(await page.evaluate(() => localStorage.token as string | undefined)).toBeUndefined()
})
