import type { Page } from '@playwright/test'
import { expect, test } from '../journey'
import { Person } from '../person'

const peach = '阳山水蜜桃 单果250克以上 12枚'
const card = (page: Page, text: string) => page.locator('article').filter({ hasText: text })
const paths = (received: { method: string; path: string }[]) => received.map((one) => `${one.method} ${one.path}`)
/** closes what the platform pops up over the page */
const closePopUp = (page: Page) => page.getByRole('button', { name: '关闭' }).tap()

test('a visitor sees the goods of the day, each asked for once, and is led to the login where it needs one', async ({ open, sandbox, page }) => {
  await open('/')
  await expect(card(page, peach).first()).toContainText('零售价￥79')
  await expect(page.getByText('搜索商品')).toBeVisible()
  await expect(page.getByRole('tab', { name: /^全部\(\d+\)$/ })).toHaveAttribute('aria-selected', 'true')
  await expect(page.getByText('分享店铺')).toBeHidden()

  const asked = paths(sandbox.received())
  for (const call of ['topTab/findList', 'goods/cellFloor', 'goods/mainPushNew/today', 'goods/timedFloor'])
    expect(asked.filter((one) => one === `GET /api/${call}`), call).toHaveLength(1)
  for (const call of ['GET /api/user/getCenter', 'GET /order/getSearchTerms', 'GET /api/user/getLevelPriceDisplay']) expect(asked).not.toContain(call)

  await page.getByRole('link', { name: '分类' }).tap()
  await expect(page).toHaveURL(/#\/login$/)
})

test('a distributor imports a hot goods at the own price, and comes back to the same place', async ({ open, sandbox, page }) => {
  await open('/', { as: 10000002 })
  await closePopUp(page)
  await expect(card(page, peach).first()).toContainText('经销商价￥58')
  const melon = card(page, '大兴麒麟西瓜').first()
  await melon.scrollIntoViewIfNeeded()
  const place = await melon.boundingBox()
  await melon.getByRole('button', { name: '导入订单' }).tap()
  await expect(page).toHaveURL(/#\/import\?id=1201&goodsType=1&goodsTypeNew=0&appSource=1$/)

  const before = sandbox.received('GET /api/goods/mainPushNew/today').length
  await page.getByRole('button', { name: '返回' }).tap()
  await expect(melon).toBeVisible()
  expect(await melon.boundingBox()).toEqual(place)
  expect(sandbox.received('GET /api/goods/mainPushNew/today')).toHaveLength(before)
  expect(sandbox.received('GET /api/user/getCenter')).toHaveLength(1)
})

test('whoever has bought the last melon still finds the box that has its number', async ({ open, sandbox, page }) => {
  Object.assign(sandbox.stores.goods.get(1201), { goodsName: '西瓜', stock: 1 })
  Object.assign(sandbox.stores.goods.get(4001), { id: 1201, goodsName: '西瓜礼盒' })
  const me = new Person(await open('/newGoodsSearch?searchWords=西瓜&directSearch=true', { as: 10000002 }))
  const [melon, box] = ['西瓜', '西瓜礼盒'].map((name) => page.getByRole('article').filter({ has: page.getByRole('button', { name, exact: true }) }))
  await melon!.getByRole('button', { name: '导入订单' }).tap()
  await me.types('收件信息', '浙江省杭州市余杭区良渚街道玉鸟路8号，陈桂芳，13800001234，1')
  await me.taps('导入', '继续导入', '返回')
  await expect(melon!).toContainText('已售罄')
  await expect(box!.getByRole('button', { name: '导入订单' })).toBeVisible()
})

test('coming back from another tab, the goods are there before the servers have answered; those of yesterday aren\'t', async ({ open, sandbox, phone, page }) => {
  const goods = card(page, peach).first()
  const leaveAndReturn = async () => {
    await closePopUp(page)
    await page.getByRole('link', { name: '分类' }).tap()
    await expect(page.getByText('全部', { exact: true })).toBeVisible()
    const answer = sandbox.hold('GET /api/user/getCenter')
    await page.getByRole('link', { name: '首页' }).tap()
    await expect(page.getByRole('button', { name: '分享店铺' })).toBeVisible()
    return answer
  }
  await open('/', { as: 10000002 })
  const answer = await leaveAndReturn()
  await expect(goods).toContainText('经销商价￥58')
  answer()

  sandbox.world.setNow('2025-06-19 08:00:00')
  await phone.pass(24)
  const answerNextDay = await leaveAndReturn()
  await expect(goods).toBeHidden()
  answerNextDay()
  await expect(card(page, '夏黑葡萄').first()).toBeVisible()
})

test('what is sold out says so, and tells the member when it is back; in the feed each category has its goods', async ({ open, sandbox, page }) => {
  // the whole feed at once: what is scrolled can't be tapped
  await page.setViewportSize({ width: 375, height: 3600 })
  await open('/', { as: 10000003 })
  await closePopUp(page)
  await page.getByRole('tab', { name: '热带水果' }).tap()
  await expect(card(page, '海南贵妃芒果')).toContainText('预计补货6月20日')
  await page.getByRole('tab', { name: '当季鲜果' }).tap()
  const cherries = card(page, '烟台美早大樱桃')
  await expect(cherries).toContainText('已售罄待补货')
  await expect(card(page, '海南贵妃芒果')).toHaveCount(0)

  sandbox.refuse('POST /api/goods/noticeAgent', 'E001', '提醒过于频繁')
  await cherries.getByRole('button', { name: '补货提醒我' }).tap()
  await expect(page.getByText('提醒过于频繁')).toBeVisible()
  await cherries.getByRole('button', { name: '补货提醒我' }).tap()
  await expect(cherries.getByRole('button')).toHaveText([/^烟台美早大樱桃/, '分享', '已设置补货提醒'])
  expect(JSON.parse(sandbox.received('POST /api/goods/noticeAgent')[1]!.body)).toEqual({ goodsType: 1, noticeType: 2, goodsId: 1003 })
})

test('the shop is shared by link, card and poster', async ({ open, phone, page }) => {
  await open('/', { as: 10000002 })
  await closePopUp(page)
  await page.getByRole('button', { name: '分享店铺' }).tap()
  await page.getByRole('button', { name: '复制链接' }).tap()
  await expect(page.getByText('复制成功！')).toBeVisible()
  expect((await phone.copied()).at(-1)).toMatch(/^林记鲜果带你体验从枝头到舌尖的美味 http/)

  await page.getByRole('button', { name: '微信好友' }).tap()
  await expect.poll(() => phone.shared()).toMatchObject([{
    type: 'miniProgram', title: '林记鲜果的水果店，今早现摘的都在这里', miniProgram: { path: '/pages/index/index/index?target=1&shareAgentId=10000002' },
  }])
  await page.getByRole('button', { name: '海报' }).tap()
  await expect(page.getByText('推荐给你一个生鲜水果小程序')).toHaveCount(2)
})

test('what a browser shares of a goods leads to it, and names who shared it; the messenger gets it as a link to be pasted', async ({ open, sandbox }) => {
  const me = new Person(await open('/', { as: 10000002, device: 'messenger' }))
  await me.taps('关闭')
  await me.card('阳山水蜜桃').taps('分享')
  await me.taps('微信好友')
  await me.goesOn('链接已复制，粘贴给朋友即可', '复制')
  const query = sandbox.received('GET link/mvelmo/homePage/shortLink')[0]?.query
  expect(query?.urlLink).toMatch(/^pages\/goodsInfo\/goodsInfo\?.*shareAgentId=10000002&id=1001$/)
})
