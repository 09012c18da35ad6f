import type { Page } from '@playwright/test'
import { expect, test } from './journey'

/** A finger pushes the page up; resolves when the next one has come to rest. */
async function turnPage(page: Page) {
  const finger = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 180, y }] })
  const track = page.locator('.van-swipe__track')
  const place = () => track.evaluate((element) => new DOMMatrix(getComputedStyle(element).transform).f)
  const { height } = (await page.locator('.van-swipe').boundingBox())!
  // the last one may still be coming to rest
  const next = (Math.round((await place()) / height) - 1) * height
  await touch('touchStart', 500)
  for (const y of [450, 350, 200]) await touch('touchMove', y)
  await touch('touchEnd')
  await expect.poll(place).toBeCloseTo(next, 0)
  await finger.detach()
}

test('a member looks back on 2023 with music, makes the keyword and saves a page', async ({ open, sandbox, page, phone }) => {
  await open('/finalReport', { as: 10000002 })
  await page.getByRole('button', { name: '点击开启' }).tap()
  await expect(page.getByRole('button', { name: '音乐' })).toHaveAttribute('aria-pressed', 'true')
  await expect(page.getByText('位开启者')).toBeInViewport({ ratio: 1 })

  const makeKeyword = page.getByRole('button', { name: '点击生成关键词' })
  for (let i = 1; i < 15; i++) await turnPage(page)
  const { x, y } = (await makeKeyword.boundingBox())!
  await makeKeyword.tap()
  // once more, impatiently: the button that comes there later opens another page
  await page.waitForTimeout(450)
  await page.touchscreen.tap(x + 100, y + 20)
  const sentence = page.getByText(/^你的2024年将.+，龙气翱翔~$/)
  await expect(sentence).toBeInViewport()
  expect(await phone.opened()).toEqual([])
  // the way back to the closing page, and on again
  await page.getByRole('button', { name: '上一页' }).last().tap()
  await expect(makeKeyword).toBeInViewport({ ratio: 1 })
  await makeKeyword.tap()
  await expect(sentence).toBeInViewport({ ratio: 1 })

  await page.getByRole('button', { name: '分享' }).last().tap()
  await page.getByRole('button', { name: '保存图片' }).tap()
  // once more in the phone's sheet
  await page.getByRole('button', { name: '取消' }).locator('xpath=preceding-sibling::button').tap()
  await expect(page.getByText('图片保存成功')).toBeVisible()
  expect(sandbox.received('GET /api/annualBill/2023')).toHaveLength(1)
  expect(sandbox.received('GET /api/annualBill/qrcode').map(({ query }) => query.url)).toEqual([expect.stringMatching(/^https:.+\/finalReport$/)])
})

test('without an answer the cover offers to load again', async ({ open, sandbox, page }) => {
  sandbox.break('GET /api/annualBill/2023')
  await open('/finalReport', { as: 10000002 })
  await page.getByRole('button', { name: '重试' }).tap()
  await expect(page.getByRole('button', { name: '点击开启' })).toBeVisible()
})

test('a member looks back on 2022, sees the cities light up and shares a page; who scans its code is a visitor', async ({ open, sandbox, page }) => {
  await open('/annualAccount', { as: 10000002 })
  await page.getByRole('button', { name: '点击查看' }).tap()
  const cities = new Set(sandbox.stores.history.of(10000002).filter(({ time }) => time.startsWith('2022')).map(({ city }) => city)).size
  const next = page.getByRole('button', { name: '下一页' })
  const map = page.getByRole('button', { name: '点击查看你点亮的城市' })
  while (!(await map.isVisible())) await next.tap()
  await map.tap()
  // one after another
  await expect(page.getByAltText('城市')).toHaveCount(cities)
  await page.getByRole('button', { name: `共计点亮${cities}座城市` }).tap()
  await page.getByRole('button', { name: '分享' }).tap()
  await expect(page.getByAltText('海报')).toBeVisible()
  expect(sandbox.received('GET /api/annualBill/qrcode').map(({ query }) => query.url)).toEqual([expect.stringMatching(/^https:.+\/annualAccount\?peopleId=10000002$/)])
})

test('a member looks back on 2021 up to the medal, and shares it; who came later has no report', async ({ open, page, phone, browser }) => {
  await open('/yearEndSummary', { as: 10000002 })
  await page.getByRole('button', { name: '开启账单' }).tap()
  const next = page.getByRole('button', { name: '下一页' })
  for (let i = 1; i < 14; i++) await next.tap()
  await expect(next).toBeHidden()
  await page.getByRole('button', { name: '分享我的账单' }).tap()
  await expect(page.getByAltText('海报')).toBeVisible()
  await phone.pressBack()
  await expect(page.getByAltText('海报')).toBeHidden()

  const later = await open('/yearEndSummary', { as: 10000004, on: await browser.newPage() })
  await expect(later.getByText('暂无账单')).toBeVisible()
})

test('without a login the report of 2022 leads into the mall', async ({ open, page }) => {
  await open('/annualAccount?peopleId=10000002', { device: 'browser' })
  await expect(page.getByRole('button', { name: '点击查看' })).toHaveCount(0)
  // whoever has scanned the poster with something else than the messenger
  await page.getByRole('button', { name: '进入Velmora商城' }).tap()
  await expect(page.getByText('请用微信扫码')).toBeVisible()
})

test('in the messenger, whoever taps before its own button is there is asked to try again, and gets it', async ({ open, sandbox, phone, page }) => {
  const answer = sandbox.hold('GET /wx/config')
  await open('/annualAccount?peopleId=10000002', { device: 'messenger' })
  await page.getByRole('button', { name: '进入Velmora商城' }).tap()
  await expect(page.getByText('网络不稳定，请稍候再试')).toBeVisible()
  answer()
  await page.locator('wx-open-launch-weapp').tap()
  await expect.poll(() => phone.launched()).toEqual(['pages/index/index/index?shareAgentId=10000002'])
})
