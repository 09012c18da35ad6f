import { cpSync, mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { pathToFileURL } from 'node:url'
import type { Page } from '@playwright/test'
import { expect, test } from './journey'

const heading = (page: Page, name: string) => page.locator('header').getByRole('heading', { name })

test('a push opens its page framed; on the first screen the back key leaves the app at the second press', async ({ open, phone, page }) => {
  await open('/')
  await phone.push({ title: '夏至礼盒', linkUrl: 'https://m.velmora.example/gift.html?a=1&b=2#top', urlType: 2 })
  await page.getByRole('button', { name: '夏至礼盒' }).tap()
  await expect(page.locator('iframe')).toHaveAttribute('src', 'https://m.velmora.example/gift.html?a=1&b=2#top')
  // a tap in it doesn't replace the app
  await expect(page.locator('iframe')).not.toHaveAttribute('sandbox', /top-navigation/)

  await phone.pressBack()
  await expect(page).toHaveURL(/homePage$/)
  await phone.pressBack()
  await expect(page.getByText('再次返回退出应用')).toBeVisible()
  expect(await phone.isAway()).toBe(false)
  // both within a second, however busy this machine is
  await page.evaluate(async () => {
    await window.phone.pressBack()
    await window.phone.pressBack()
  })
  await expect.poll(() => phone.isAway()).toBe(true)
})

test('a push leads to a screen, pictures, the mini program or home, whatever it carries', async ({ open, phone, page }) => {
  await open('/')
  const tap = async (urlType: number | undefined, linkUrl: string) => {
    await phone.push({ title: `推送${linkUrl}`, urlType, linkUrl })
    await page.getByRole('button', { name: `推送${linkUrl}` }).tap()
  }
  await tap(1, '/check?peopleId=5')
  await expect(page).toHaveURL(/#\/check\?peopleId=5$/)
  await tap(4, `${await page.evaluate(() => window.settings!.urlPrefix)}a.png,http://a.test/2.png`)
  await expect(page.locator('main img')).toHaveCount(1)
  await expect(page.getByText('图片加载失败')).toBeVisible()
  // the app's own screens aren't shown inside it
  await tap(2, 'https://m.velmora.example/check?peopleId=6')
  await expect(page).toHaveURL(/#\/check\?peopleId=6$/)
  await tap(2, 'javascript:alert(1)')
  await expect(page.getByText('链接无法打开')).toBeVisible()
  await tap(1, '/suggestion')
  await expect(page).toHaveURL(/homePage$/)
  await tap(3, 'pages/index?a=1')
  await expect.poll(() => phone.launched()).toEqual(['pages/index?a=1'])
})

test('arrow, key and swipe go back alike; a dialog is closed first', async ({ open, phone, page }) => {
  await open('/', { as: 10000002 })
  await expect(page.getByRole('link', { name: '我的' })).toBeVisible()
  const go = (path: string) => page.evaluate((path) => void (location.hash = path), path)
  await go('/order')
  await expect(heading(page, '我的订单')).toBeVisible()
  await go('/announcement')
  await page.getByRole('button', { name: '清除未读' }).tap()
  await expect(page.getByText('确定将所有未读消息标记为已读？')).toBeVisible()
  await phone.pressBack()
  await expect(page.getByText('确定将所有未读消息标记为已读？')).toBeHidden()
  await expect(heading(page, '我的公告')).toBeVisible()

  const touch = await page.context().newCDPSession(page)
  const finger = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints: x ? [{ x, y: 400 }] : [] })
  for (const [from, title] of [[15, '我的公告'], [5, '我的订单']] as const) {
    await finger('touchStart', from)
    for (let x = from; x < from + 120; x += 20) await finger('touchMove', x)
    await finger('touchEnd')
    await expect(heading(page, title)).toBeVisible()
  }
  await page.getByRole('button', { name: '返回' }).tap()
  await expect(page).toHaveURL(/homePage$/)
})

test('another network brings what could not be loaded, and the page itself anew only where nothing is open', async ({ open, phone, page }) => {
  await open('/', { as: 10000002 })
  const mark = () => page.evaluate(() => void (document.title = 'before'))
  const popUp = page.getByRole('button', { name: '关闭' })
  await expect(popUp).toBeVisible()
  await mark()
  await phone.connect('4g')
  await expect(page).toHaveTitle('before')
  await popUp.tap()
  await expect(popUp).toBeHidden()
  await phone.connect('wifi')
  await expect(page).not.toHaveTitle('before')

  await page.evaluate(() => void (location.hash = '/order'))
  await expect(page.getByRole('article').first()).toBeVisible()
  await phone.connect('none')
  await page.getByRole('tab', { name: '已发货' }).tap()
  await expect(page.getByRole('button', { name: '重试' })).toBeVisible()
  await mark()
  await phone.connect('4g')
  await expect(page.getByRole('article').filter({ hasText: '已发货' }).first()).toBeVisible()
  await expect(page).toHaveTitle('before')
})

test('the bar shares the page: by the phone, or by the messenger that shows it', async ({ open, phone, page }) => {
  await open('/check?name=林 记&from')
  await page.getByRole('button', { name: '分享' }).tap()
  await page.getByRole('button', { name: '微信好友' }).tap()
  const link = `https://m.velmora.example/check?name=${encodeURIComponent('林 记')}`
  await expect.poll(async () => (await phone.shared())[0]).toMatchObject({ type: 'web', title: 'Velmora', href: link })

  await page.evaluate(() => sessionStorage.setItem('sandboxDevice', 'messenger'))
  await page.reload()
  await expect.poll(async () => (await phone.messengerCard())?.link).toBe(link)
  await page.getByRole('button', { name: '分享' }).tap()
  await expect(page.getByText('点击右上角')).toBeVisible()
})

test('returning from a payment app leaves the screen that was paid on', async ({ open, phone, page }) => {
  await open('/order', { as: 10000002 })
  await page.locator('article h3').first().tap()
  await expect(heading(page, '订单详情')).toBeVisible()
  await phone.leave()
  await phone.resume()
  await expect(heading(page, '我的订单')).toBeVisible()
})

test('the phone is registered for pushes, with the next screen if the server refused at first', async ({ open, page, sandbox }) => {
  sandbox.refuse('POST /api/app/refreshAppInfo', 'E001', '设备登记失败')
  await open('/privacyPolicy')
  await expect(page.getByText('设备登记失败')).toBeVisible()
  await page.evaluate(() => void (location.hash = '/userAgree'))
  await expect.poll(() => page.evaluate(() => localStorage.cid)).toBe('push-client-1')
})

test('a compulsory update stays until it is installed', async ({ open, phone, page, sandbox }) => {
  sandbox.release({ forceUpdate: true })
  await open('/')
  await expect(page.getByText('发现新版本')).toBeVisible()
  await phone.pressBack()
  await page.getByText('立即更新').tap()
  await expect.poll(() => phone.opened()).toEqual(['https://m.velmora.example/velmora.apk'])
  const [check] = sandbox.received('GET /api/app/updateVersion')
  expect(check?.query).toMatchObject({ version: '1003112', versionName: '1.3.112', setupPage: 'false', type: '1101' })
})

test('the built start page works from the phone\'s own files', async ({ served, sandbox, page }) => {
  const folder = mkdtempSync(join(tmpdir(), '应用 '))
  cpSync('dist', folder, { recursive: true })
  writeFileSync(join(folder, 'settings.js'), await (await fetch(`${served.url}/settings.js`)).text())
  await page.goto(`${pathToFileURL(join(folder, 'index.html'))}`)
  await expect(page.getByRole('link', { name: '首页' })).toHaveCSS('color', 'rgb(230, 33, 41)')
  await expect(page.getByRole('link', { name: '首页' }).locator('svg')).toBeVisible()
  await expect.poll(() => sandbox.received('GET /api/notice/getSysDateTime')).not.toHaveLength(0)
})

test('in the messenger\'s browser pop-ups and banners open the mini program by the messenger\'s own tag', async ({ open, phone, page, sandbox }) => {
  sandbox.stores.banners.at(10)[0]!.jumpAddressUrl = 'pages/zone/zone?id=9'
  await open('/', { as: 10000002, device: 'messenger' })
  await page.getByRole('dialog').locator('wx-open-launch-weapp').tap()
  await expect.poll(() => phone.launched()).toEqual(['pages/zone/zone?id=9'])
  await phone.resume()
  await expect(page.getByRole('img', { name: '618鲜果节' })).toBeHidden()

  await page.evaluate(() => void (location.hash = '/home/ucenter'))
  await page.getByRole('button', { name: '关闭' }).tap()
  await page.locator('wx-open-launch-weapp[path="pages/index/index"]').tap()
  await expect.poll(() => phone.launched()).toHaveLength(2)
  await phone.resume()
  await page.getByRole('link', { name: '首页' }).tap()
  await page.getByRole('button', { name: 'Velmo国际' }).locator('wx-open-launch-weapp').tap()
  await expect.poll(() => phone.launched()).toHaveLength(3)
  await expect(page.getByText('请在Velmora App中打开')).toBeHidden()
})

test('in a browser a page of the mini program opens by its link, or says why not', async ({ open, page, phone, sandbox }) => {
  await open('/import?id=1001&goodsType=1', { as: 10000002, device: 'browser' })
  const details = page.getByRole('button', { name: '详情', exact: true })
  sandbox.refuse('GET link/mvelmo/homePage/shortLink', 'E001', '链接生成失败')
  await details.tap()
  await expect(page.getByText('链接生成失败')).toBeVisible()
  await details.tap()
  await expect.poll(() => phone.launched()).toEqual(['pages/goodsInfo/goodsInfo?id=1001'])
})

test('a stranger\'s page bears the stranger\'s name, whatever the link calls it', async ({ open, page }) => {
  const src = encodeURIComponent('https://evil.example/login')
  await open(`/iframe?src=${src}&linkUrlType=2&navBarTitle=${encodeURIComponent('Velmora登录')}`)
  await expect(heading(page, 'evil.example')).toBeVisible()
  await page.evaluate((src) => void (location.hash = `/iframe?src=${src}&linkUrlType=4&navBarTitle=Velmora`), src)
  await expect(page.getByText('图片加载失败')).toBeVisible()
  await expect(page.locator('header')).not.toContainText('Velmora')
})
