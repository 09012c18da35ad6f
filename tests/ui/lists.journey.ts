import type { Page } from '@playwright/test'
import { drag, expect, test } from '../gallery'

test.describe.configure({ mode: 'default' })

const rows = (page: Page) => page.getByRole('article')
const area = (page: Page) => page.locator('.area')
const place = (page: Page) => area(page).evaluate((element) => element.scrollTop)
const scrollTo = (page: Page, top: number) => area(page).evaluate((element, to) => element.scrollTo({ top: to }), top)
/** Scrolls on, as a thumb does, until a text is in sight. */
const reach = (page: Page, text: string) =>
  area(page).evaluate(async (element, text) => {
    const inSight = (one: Element) => one.textContent!.includes(text) && one.getBoundingClientRect().top < innerHeight - 30
    while (![...element.querySelectorAll('h3, button')].some(inSight)) {
      element.scrollBy(0, 200)
      await new Promise(requestAnimationFrame)
    }
  }, text)
/** Whether a row covers the middle of the screen. */
const rowInSight = () =>
  [...document.querySelectorAll('article')].some((row) => {
    const { top, bottom } = row.getBoundingClientRect()
    return top < 420 && bottom > 400 && row.checkVisibility({ visibilityProperty: true })
  })

test('a long list is found at the same place after a visit elsewhere, and pulling brings fresh rows without a blank', async ({ gallery }) => {
  const page = await gallery('ListView')
  await expect(page.getByText('水蜜桃 1号')).toBeVisible()
  await reach(page, '水蜜桃 60号')
  const before = await place(page)
  await page.getByText('水蜜桃 60号').dispatchEvent('click')
  await expect(page).toHaveURL(/query/)
  await page.goBack()
  await expect(page.getByText('水蜜桃 60号 第1次')).toBeInViewport()
  expect(Math.abs((await place(page)) - before)).toBeLessThan(2)

  await scrollTo(page, 0)
  await expect(page.getByText('水蜜桃 1号')).toBeInViewport()
  const fewest = page.evaluate(async () => {
    let fewest = 99
    while (!document.body.textContent!.includes('第2次')) {
      const shown = [...document.querySelectorAll('article')].filter((row) => row.checkVisibility({ visibilityProperty: true }))
      fewest = Math.min(fewest, shown.length)
      await new Promise(requestAnimationFrame)
    }
    return fewest
  })
  await drag(page, 240)
  await expect(page.getByText('水蜜桃 1号 第2次')).toBeVisible()
  expect(await fewest).toBeGreaterThan(2)
})

test('when a later page fails the rows stay, and the next scroll asks for the same page again', async ({ gallery }) => {
  const page = await gallery('ListView')
  await reach(page, '水蜜桃 25号')
  await page.getByRole('button', { name: '失败' }).tap()
  await reach(page, '重试')
  const last = Number(/(\d+)号/.exec((await rows(page).last().textContent()) ?? '')?.[1])
  await page.getByRole('button', { name: '失败' }).tap()
  await page.mouse.move(180, 500)
  await page.mouse.wheel(0, 300)
  await expect(page.getByText(`水蜜桃 ${last + 1}号`)).toBeAttached()
})

test('of 2,000 rows only those near the screen are drawn, wherever one jumps', async ({ gallery }) => {
  const page = await gallery('ListView')
  await page.getByRole('button', { name: '2000行' }).tap()
  await reach(page, '水蜜桃 50号')
  for (const top of [5_000, 300, 7_000]) {
    await scrollTo(page, top)
    await expect.poll(() => page.evaluate(rowInSight)).toBe(true)
    expect(await rows(page).count()).toBeLessThan(20)
  }
})
