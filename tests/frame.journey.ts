import type { Page } from '@playwright/test'
import { expect, test } from './journey'
import { Person } from './person'

test('an address that nobody knows ends on the home page, a plain path opens its screen', async ({ open, served, page }) => {
  await open('/nowhere')
  await expect(page).toHaveURL(/#\/home\/homePage$/)
  await page.goto(`${served.url}/query?peopleId=5`)
  await expect(page).toHaveURL(/#\/query\?peopleId=5$/)
  await expect(page.getByRole('heading', { name: '查询订单' }).first()).toBeVisible()
})

const firstTaps: Record<string, { at: string; tap: (page: Page) => Promise<void>; said: string }> = {
  'a goods to be told about': {
    at: `/newGoodsSearch?searchWords=${encodeURIComponent('樱桃')}`,
    tap: (page) => page.locator('article', { hasText: '烟台美早大樱桃' }).getByText('补货提醒我').tap(),
    said: '已设置补货提醒',
  },
  'an account that asks to belong to the own': {
    at: '/account',
    async tap(page) {
      await page.locator('.card', { hasText: '小林' }).getByRole('button', { name: '同意' }).tap()
      await page.getByRole('button', { name: '确认' }).tap()
    },
    said: '已同意小林的申请',
  },
  'a new avatar': {
    at: '/userInfo',
    async tap(page) {
      const chooser = page.waitForEvent('filechooser')
      await page.getByText('头像').tap()
      await (await chooser).setFiles({ name: 'me.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('me') })
    },
    said: '修改成功',
  },
  'the own shop to be shared': {
    at: '/',
    async tap(page) {
      await page.getByRole('button', { name: '关闭' }).tap()
      await page.getByText('分享店铺').tap()
      await page.getByRole('button', { name: '海报' }).tap()
    },
    said: '保存图片',
  },
}
for (const [wish, { at, tap, said }] of Object.entries(firstTaps))
  test(`${wish}: done at the first tap after the login has run out`, async ({ open, page, sandbox }) => {
    await open(at, { as: 10000002 })
    await page.waitForLoadState('networkidle')
    sandbox.expireLogins()
    await tap(page)
    await expect(page.getByText(said).first()).toBeVisible()
    expect(sandbox.received('GET /api/app/apple/getToken')).toHaveLength(1)
  })

test('without a network a screen that was never opened says so; it opens once there is one, unless the member thought better of it', async ({ open, page }) => {
  const me = new Person(await open('/userInfo', { as: 10000002 }))
  const heading = (name: string) => page.locator('header').getByRole('heading', { name })
  await me.sees('账号与安全')
  await page.context().setOffline(true)
  await me.taps('账号与安全')
  await me.sees(/^网络不可用/)
  await me.taps('取消')
  await expect(page.getByText('网络不可用')).toBeHidden()
  await me.taps('账号与安全')
  await me.sees(/^网络不可用/)
  await expect(heading('个人信息')).toBeVisible()
  await page.context().setOffline(false)
  await expect(heading('账号与安全')).toBeVisible()
  await expect(page.getByText('网络不可用')).toBeHidden()
  await me.taps('返回')
  await expect(heading('个人信息')).toBeVisible()
})

const replaced = {
  'is gone': { status: 404 },
  'is refused': { status: 403 },
  'is the start page': { status: 200, contentType: 'text/html', body: '<!doctype html>' },
}
for (const [says, reply] of Object.entries(replaced)) test(`a screen that a newer version of the app has replaced opens after loading anew, over the one that led there, where its file ${says}`, async ({ open, page }) => {
  const me = new Person(await open('/userInfo', { as: 10000002 }))
  await me.sees('账号与安全')
  await page.route(/assets\/Security/, (route) => route.fulfill(reply))
  await me.taps('账号与安全')
  await me.sees(/^页面没能打开/)
  await page.unroute(/assets\/Security/)
  await me.taps('重新载入')
  await expect(page.locator('header').getByRole('heading', { name: '账号与安全' })).toBeVisible()
  await me.taps('返回')
  await me.sees('资质公示')
})

test('a screen that goes by who is signed in says when that can\'t be learnt', async ({ open, page, sandbox }) => {
  sandbox.break('GET /api/user/getCenter')
  const me = new Person(await open('/check', { as: 10000002 }))
  await me.taps('重试')
  await me.sees(/peopleId=10000002/)
  await expect(page.getByText('重试')).toBeHidden()
})

test('an arrow tapped twice on a slow phone goes back one screen', async ({ open, page, phone }) => {
  const heading = (name: string) => page.locator('header').getByRole('heading', { name })
  await open('/check', { as: 10000002 })
  await page.evaluate(() => void (location.hash = '/userInfo'))
  await page.getByText('账号与安全').tap()
  await expect(heading('账号与安全')).toBeVisible()
  await page.getByRole('button', { name: '返回' }).dblclick()
  await expect(heading('个人信息')).toBeVisible()
  await phone.pressBack()
  await expect(heading('查单地址')).toBeVisible()
})

test('an answer that comes after the member has left says how it ended, and leaves them where they are', async ({ open, page, sandbox }) => {
  const heading = (name: string) => page.locator('header').getByRole('heading', { name })
  await open('/userInfo', { as: 10000021 })
  await expect(page.getByText('未认证')).toBeVisible()
  const question = sandbox.hold('GET /api/user/idInfo')
  await page.getByText('去开通').tap()
  await page.getByText('账号与安全').tap()
  await expect(heading('账号与安全')).toBeVisible()
  question()
  await expect(page.getByText('请完成身份认证')).toBeVisible()
  await expect(page.getByRole('button', { name: '立即认证' })).toBeHidden()
  await page.getByRole('button', { name: '返回' }).tap()

  await page.getByText('身份认证', { exact: true }).tap()
  await page.getByLabel('真实姓名').fill('田甜')
  await page.getByLabel('证件号码').fill('33019919900307123X')
  const certified = sandbox.hold('POST /api/user/idAuth')
  await page.getByRole('button', { name: '完成认证' }).tap()
  await expect(page.getByText('正在提交认证')).toBeVisible()
  await page.getByRole('button', { name: '返回' }).tap()
  await page.getByRole('button', { name: '离开' }).tap()
  await expect(heading('个人信息')).toBeVisible()
  await expect(page.getByText('正在提交认证')).toBeHidden()
  await page.getByText('账号与安全').tap()
  certified()
  await expect(page.getByText('认证成功')).toBeVisible()
  await expect(heading('账号与安全')).toBeVisible()
})
