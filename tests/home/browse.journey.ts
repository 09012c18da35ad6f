import { expect, test } from '../journey'

test('goods by category and section; after a look at one the member is where they were', async ({ open, page, sandbox }) => {
  await open('/home/homeGoods', { as: 10000002 })
  await page.getByText('当季鲜果').tap()
  await page.getByText('更多').tap()
  await page.getByRole('button', { name: '葡萄提子' }).tap()
  await expect(page.getByText('水蜜桃')).toBeHidden()

  const lists = () => sandbox.received('GET /api/goods/list/orderImport')
  expect(lists().at(-1)!.query).toMatchObject({ saleFlag: '1', keyword: '', goodsCategoryId: '1', subCategoryId: '13', tagCategoryId: '', pageNo: '1' })
  const asked = lists().length
  await page.getByText('云南阳光玫瑰葡萄').tap()
  await expect(page).toHaveURL(/\/import\?id=/)
  await page.goBack()
  await expect(page.getByText('云南阳光玫瑰葡萄')).toBeVisible()
  expect(lists()).toHaveLength(asked)

  // a keyword holds in every category, until it is taken back
  await page.getByRole('searchbox').tap()
  await expect(page).toHaveURL(/goodsSearch/i)
  await page.getByRole('searchbox').fill(' 樱桃 ')
  await page.keyboard.press('Enter')
  await expect(page.getByText('大连红灯樱桃')).toBeVisible()
  await page.getByText('瓜类').tap()
  await expect(page.getByText('非常抱歉,没有找到相关的内容')).toBeVisible()
  await page.getByRole('searchbox').tap()
  await page.getByRole('button', { name: '清除' }).tap()
  await page.getByRole('button', { name: '搜索', exact: true }).tap()
  await expect(page.getByText('阳山水蜜桃')).toBeVisible()
})

test('a category that could not be loaded comes with its sections at the next try', async ({ open, page, sandbox }) => {
  await open('/home/homeGoods', { as: 10000002 })
  await expect(page.getByText('阳山水蜜桃')).toBeVisible()
  sandbox.break('GET /api/goods/subCategoryList/orderImport')
  sandbox.break('GET /api/goods/list/orderImport')
  await page.getByText('当季鲜果').tap()
  await page.getByRole('button', { name: '重试' }).tap()
  await page.getByText('更多').tap()
  await expect(page.getByRole('button', { name: '葡萄提子' })).toBeVisible()
})

test('a term offered on the home page is searched for; a goods that is sold out says so, and when it is back', async ({ open, page, sandbox }) => {
  await open('/', { as: 10000003 })
  await page.getByRole('button', { name: '关闭' }).tap()
  await page.locator('.turning').getByText('水蜜桃').tap()
  const search = page.getByPlaceholder('水蜜桃')
  await expect(search).toHaveValue('')
  await page.getByRole('button', { name: '搜索', exact: true }).tap()
  await expect(page.getByText('阳山水蜜桃')).toBeVisible()

  await page.getByRole('button', { name: '清除' }).tap()
  await expect(page.getByText('暂无搜索记录')).toBeHidden()
  await page.getByRole('button', { name: '樱桃' }).tap()
  const card = page.locator('article', { hasText: '烟台美早大樱桃' })
  await expect(card).toContainText('已售罄待补货')
  sandbox.refuse('POST /api/goods/noticeAgent', 'E001', '稍后再试')
  await card.getByText('补货提醒我').tap()
  await expect(page.getByText('稍后再试')).toBeVisible()
  await card.getByText('补货提醒我').tap()
  await expect(card.getByText('已设置补货提醒')).toBeVisible()
})
