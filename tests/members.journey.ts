import type { Page } from '@playwright/test'
import { expect, test } from './journey'
import { Person } from './person'

// Two members on one phone or in one browser, and a login in between.

const phoneLike = { viewport: { width: 375, height: 812 }, hasTouch: true, isMobile: true, locale: 'zh-CN', timezoneId: 'Asia/Shanghai' }
const go = async (page: Page, path: string) => {
  await page.evaluate((path) => void (location.hash = path), path)
  await expect(page).toHaveURL(new RegExp(`${path.replace('?', '\\?')}$`))
}
async function signsIn(me: Person, number: string) {
  await me.taps('手机号登录')
  await me.types('请输入手机号', number)
  await me.taps('获取验证码')
  await me.sees(/^5\d秒$/)
  await me.types('请输入验证码', '123456')
  await me.page.getByRole('checkbox').tap()
  await me.taps('登录')
  await expect(me.page).toHaveURL(/homePage$/)
}

test('going back, the next member finds nothing of the last one', async ({ open, browser, sandbox }) => {
  const context = await browser.newContext(phoneLike)
  const page = await context.newPage()
  const me = new Person(await open('/home/homePage', { as: 10000002, on: page }))
  await me.taps('关闭')
  await go(page, '/historyAddress')
  await page.getByRole('button', { name: /^修改/ }).first().tap()
  const receiver = await page.getByLabel('收件人').inputValue()
  // over night the phone has closed the page, and the login has ended
  sandbox.expireLogins(true)
  await page.reload()
  await me.taps('提交', '确认')
  await signsIn(me, '13810000003')
  for (let i = 0; i < 3 && page.url() !== 'about:blank'; i++) {
    await page.goBack({ timeout: 3000 }).catch(() => undefined)
    await page.waitForTimeout(800)
    const shown = await page.locator('input, textarea').evaluateAll((all) => all.map((one) => (one as HTMLInputElement).value))
    expect(shown, page.url()).not.toContain(receiver)
  }
  await context.close()
})

test('what one member filled in is not saved for another, who has signed in beside them', async ({ open, page, context, sandbox }) => {
  await open('/import?id=1001&goodsType=1&goodsTypeNew=0', { as: 10000002 })
  await page.locator('textarea').first().fill('浙江省杭州市西湖区文三路1号，张三，13800138000，1')
  const tab = await context.newPage()
  await tab.goto(page.url().replace(/#.*/, '#/userInfo'))
  const other = new Person(tab)
  await other.taps('退出登录')
  await expect(tab).toHaveURL(/homePage$/)
  await tab.getByRole('link', { name: '我的' }).tap()
  await signsIn(other, '13810000004')
  await page.bringToFront()
  await page.getByRole('button', { name: '批量导入' }).or(page.getByRole('button', { name: /导入/ })).last().tap().catch(() => undefined)
  await page.waitForTimeout(2000)
  expect(sandbox.received('POST /api/order/save')).toHaveLength(0)
  await tab.close()
})

test('who taps a push on the login page gets there once they have signed in', async ({ open, page, sandbox, phone }) => {
  const me = new Person(await open('/userInfo', { as: 10000002 }))
  await me.sees('138****0002')
  sandbox.expireLogins(true)
  await me.taps('收货地址')
  await expect(page).toHaveURL(/login$/)
  await phone.push({ title: '有新公告', urlType: 1, linkUrl: '/announcement' })
  await page.getByRole('button', { name: '有新公告' }).tap()
  await page.waitForTimeout(1500)
  await expect(page).toHaveURL(/login$/)
  await me.taps('手机号登录')
  await me.types('请输入手机号', '13810000002')
  await me.taps('获取验证码')
  await me.sees(/^5\d秒$/)
  await me.types('请输入验证码', '123456')
  await page.getByRole('checkbox').tap()
  await me.taps('登录')
  await expect(page).toHaveURL(/announcement$/)
})
