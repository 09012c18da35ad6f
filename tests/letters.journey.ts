import type { Page } from '@playwright/test'
import { drag } from './gallery'
import { expect, test } from './journey'
import { Person } from './person'

/** Phones enlarge each text and its lines, and leave boxes as they are; so does this. */
async function enlarge(page: Page, percent: number) {
  await page.addStyleTag({ content: `:root body { -webkit-text-size-adjust: ${percent}% }` })
  await page.evaluate(() => dispatchEvent(new Event('resize')))
}

/** Words of the texts that end outside the screen, and aren't in a row that scrolls there. */
const outside = (page: Page) => page.evaluate(() => {
  const words: string[] = []
  const scrolls = (node: Element | null): boolean => Boolean(node) && (/auto|scroll/.test(getComputedStyle(node!).overflowX) && node!.scrollWidth > node!.clientWidth || scrolls(node!.parentElement))
  for (const node of document.querySelectorAll('main button, main [role=tab], main .days > *'))
    if (node.checkVisibility() && node.getBoundingClientRect().right > innerWidth + 1 && !scrolls(node)) words.push(node.textContent)
  return words
})

const screens = [
  ['/home/homePage', '爆品分享'],
  ['/newGoodsSearch?searchWords=桃&directSearch=1', '导入订单'],
  ['/order', '已发货'],
] as const

for (const [path, word] of screens)
  test(`with the largest letters on the smallest phone, every button of ${path.split('?')[0]} is on the screen`, async ({ open, page }) => {
    await page.setViewportSize({ width: 320, height: 568 })
    await open(path, { as: 10000002 })
    const last = page.getByText(word).first()
    await expect(last).toBeVisible()
    const size = () => last.evaluate((node) => parseFloat(getComputedStyle(node).fontSize))
    const before = await size()
    await enlarge(page, 160)
    await expect.poll(size).toBeGreaterThan(before * 1.5)
    expect(await outside(page)).toEqual([])
  })

test('with the largest letters on the smallest phone, the whole amount is read before it is paid', async ({ open, page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  const me = new Person(await open('/order', { as: 10000002 }))
  await enlarge(page, 160)
  await me.taps(/^待处理/, '支付', '确认')
  const amount = page.locator('.van-cell', { hasText: '订单应付金额' }).locator('.van-cell__value')
  await expect(amount).toHaveText(/\d{4}\.\d/)
  expect(await amount.evaluate((cell) => cell.scrollWidth - cell.clientWidth)).toBe(0)
})

test('with the largest letters on the smallest phone, a long question keeps its title and its buttons on the screen', async ({ open, page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await open('/materialLibrary', { as: 10000002 })
  await enlarge(page, 160)
  await page.getByRole('button', { name: /上传/ }).tap()
  await expect(page.getByText('素材社区管理规范概要')).toBeInViewport({ ratio: 1 })
  await expect(page.getByRole('button', { name: '同意' })).toBeInViewport({ ratio: 1 })
})

test('with the largest letters on the smallest phone, the orders get the room of tabs and search, which are back with one move', async ({ open, page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await open('/order', { as: 10000002 })
  await enlarge(page, 160)
  const search = page.getByRole('searchbox')
  await expect(page.getByText('提交人:').first()).toBeInViewport()
  await page.mouse.move(150, 400)
  await page.mouse.wheel(0, 500)
  await expect(search).not.toBeInViewport()
  await page.mouse.wheel(0, -60)
  await expect(search).toBeInViewport({ ratio: 1 })
  // another tab begins with its first order below the tabs
  await page.mouse.wheel(0, 400)
  await page.mouse.wheel(0, -60)
  await page.getByRole('tab', { name: '已发货' }).tap()
  const [bar, first] = await Promise.all([search.boundingBox(), page.getByText('提交人:').filter({ visible: true }).first().boundingBox()])
  expect(first!.y).toBeGreaterThan(bar!.y + bar!.height)
})

test('with the largest letters on the smallest phone, whoever reaches the end of a list goes on seeing its rows', async ({ open, page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  await open('/announcement', { as: 10000002 })
  await enlarge(page, 160)
  await expect(page.getByText('夏至礼盒6月20日截止预订')).toBeInViewport()
  await page.mouse.move(150, 400)
  await page.mouse.wheel(0, 2000)
  await expect(page.getByText('平台规则更新')).toBeInViewport({ ratio: 1 })
  // the end lies nearer than was thought, which looks like a finger's move down
  await page.waitForTimeout(400)
  await expect(page.getByRole('searchbox')).not.toBeInViewport()
  // back up again with one move, which may begin on what has just come back
  await drag(page, 60)
  await expect(page.getByRole('searchbox')).toBeInViewport({ ratio: 1 })
  await drag(page, 400, { x: 150, y: 130 })
  const [kinds, first] = await Promise.all([page.getByRole('tablist').boundingBox(), page.getByText('夏至礼盒6月20日截止预订').boundingBox()])
  expect(first!.y).toBeGreaterThan(kinds!.y + kinds!.height)
})
