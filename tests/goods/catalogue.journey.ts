import type { Page } from '@playwright/test'
import { expect, test } from '../journey'
import { Person } from '../person'

const staff = 10000001
const bodies = (got: { body: string }[]) => got.map(({ body }) => JSON.parse(body) as Record<string, unknown>)
const photo = (name: string, size = 100) => ({ name, mimeType: 'image/jpeg', buffer: Buffer.alloc(size, name) })

async function addPhotos(page: Page, ...files: ReturnType<typeof photo>[]) {
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '添加图片' }).tap()
  await (await chooser).setFiles(files)
}

test('goods are put on sale and hidden, and the list keeps count', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/goods', { as: staff }))
  const onSale = await me.reads('共有#件商品')
  await me.taps('下架商品')
  await me.sees('金太阳杏 5斤装')
  const offSale = await me.reads('共有#件商品')
  await me.taps('管理金太阳杏 5斤装', '上架')
  await me.sees('确认要上架吗？')
  await me.taps('确认')
  await me.sees('已上架')
  await expect(page.getByText('金太阳杏 5斤装')).toHaveCount(0)
  expect(await me.reads('共有#件商品')).toBe(offSale - 1)
  expect(bodies(sandbox.received('POST manage/api/goods/onSale'))).toEqual([{ id: 1018, goodsName: '金太阳杏 5斤装', goodsCategorySpecId: null, goodsType: 1 }])

  await page.getByPlaceholder('请输入关键字搜索').fill('金太阳')
  await me.taps('上架商品')
  expect(await me.reads('共有#件商品')).toBe(1)
  await me.taps('管理金太阳杏 5斤装', '隐藏', '确认')
  await me.sees('已隐藏')
  await me.taps('管理金太阳杏 5斤装，已隐藏')
  await me.sees('显示')
  await me.taps('取消', '清除')
  await expect.poll(() => me.reads('共有#件商品')).toBe(onSale + 1)
  expect(sandbox.stores.goods.get(1018)).toMatchObject({ saleFlag: 1, showFlag: 0 })
})

test('of a peach and a box with one number, the one that is taken off sale leaves the list', async ({ open, page, sandbox }) => {
  sandbox.stores.goods.get(1001).goodsName = '水蜜桃'
  Object.assign(sandbox.stores.goods.get(4001), { id: 1001, goodsName: '水蜜桃礼盒' })
  const me = new Person(await open('/goods', { as: staff }))
  await page.getByPlaceholder('请输入关键字搜索').fill('水蜜桃')
  await page.keyboard.press('Enter')
  const named = (name: string) => page.getByRole('button', { name, exact: true })
  await expect(named('管理水蜜桃')).toBeVisible()
  await named('管理水蜜桃礼盒').tap()
  await me.taps('下架', '确认')
  await me.sees('已下架')
  await expect(named('管理水蜜桃礼盒')).toHaveCount(0)
  await expect(named('管理水蜜桃')).toBeVisible()
  expect(bodies(sandbox.received('POST /api/goods/offSale'))).toMatchObject([{ id: 1001, goodsType: 4 }])
})

test('whoever hides or changes a goods far down stays there', async ({ open, page, sandbox }) => {
  for (const goods of sandbox.stores.goods.all()) Object.assign(goods, { goodsCategoryId: 1, subCategoryId: 11 })
  const me = new Person(await open('/goods', { as: staff }))
  await me.sees('共有')
  const cards = page.getByRole('article').filter({ visible: true })
  const area = page.locator('.area').filter({ visible: true }).last()
  await expect(cards.first()).toBeVisible()
  await expect.poll(() => area.evaluate((one) => (one.scrollTop += 600))).toBeGreaterThan(3000)
  const picture = page.getByLabel(await cards.nth(4).getByRole('button').first().getAttribute('aria-label') ?? '')
  await picture.tap()
  await me.taps('隐藏', '确认')
  await me.sees('已隐藏')
  await expect(picture).toHaveClass(/pale/)
  expect(await area.evaluate((one) => one.scrollTop)).toBeGreaterThan(3000)
  await picture.tap()
  await me.taps('编辑')
  await me.types(/^商品名称\(ID/, '改过的名称')
  await me.taps('提交', '确认提交', '确认')
  await me.sees('保存成功', '改过的名称')
  expect(await area.evaluate((one) => one.scrollTop)).toBeGreaterThan(3000)
})

test('a goods is changed with detours: what was typed before is still there after each', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/goods', { as: staff }))
  await me.taps('管理云南高原蓝莓 花香大果 125克×6盒', '编辑')
  await me.types('商品名称(ID:1002)', '云南蓝莓')

  await me.taps('关联推荐', '添加关联推荐')
  await me.types('关联推荐', '烟台 红富士')
  await page.getByRole('option', { name: '烟台红富士苹果 5斤装' }).tap()
  await me.taps('选好了')
  await me.sees('共1件')
  await expect(page.getByLabel('商品名称(ID:1002)')).toHaveValue('云南蓝莓')

  await me.taps('详情图文')
  await me.types('标题', '高原蓝莓')
  await addPhotos(page, photo('a.jpg'), photo('large.jpg', 1025 * 1024))
  await me.sees('选择的图片大于1M')
  await expect(page.getByRole('textbox')).toHaveCount(1)
  await addPhotos(page, photo('a.jpg'), photo('b.jpg'))
  await me.types('第2张图片的文字', '花香大果')
  await me.taps('设置')
  await me.sees('已设置')

  await me.taps('提交', '确认提交', '确认')
  await me.sees('保存成功')
  const [saved] = bodies(sandbox.received('POST manage/api/goods/save'))
  // of two goods with one name, the one that was tapped
  expect(saved).toMatchObject({ goodsName: '云南蓝莓', isChangeStock: 0, preStockChanged: false, relatedList: [{ toGoodsId: '1012' }] })
  const picture = expect.stringMatching(/^\/goodsImage\/detail\/2025\/6\/18\/\w+\.png$/) as unknown
  expect(JSON.parse(saved!.goodsDetails as string)).toEqual([
    { imgUrl: '', textCont: '高原蓝莓' }, { imgUrl: picture, textCont: '' }, { imgUrl: picture, textCont: '花香大果' },
  ])
  await me.sees('云南蓝莓')
})

test('categories are kept by the platform alone', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/categoryManage', { as: staff }))
  await me.taps('新建类别', '提交')
  await me.sees('请选择商品类别（一级）')
  await me.taps('商品类别(一级)', '确认')
  await me.types('商品类别(二级)', '杨梅')
  // saved, but the answer never arrives
  sandbox.lose('POST /api/goods/addGoodsCategory')
  await me.taps('提交', '确认')
  await me.sees('提交成功', '类别管理', '杨梅')
  expect(bodies(sandbox.received('POST /api/goods/addGoodsCategory'))).toEqual([{ pid: '1', name: '杨梅' }])

  await page.evaluate(() => void (location.hash = '#/addCate?id=23'))
  await me.sees('编辑类别', '热带水果')
  await expect(page.getByLabel('商品类别(二级)')).toHaveValue('椰青 牛油果')
  await me.types('商品类别(二级)', '椰青')
  await me.taps('提交', '确认')
  await me.sees('修改成功', '类别管理', '椰青')
  expect(bodies(sandbox.received('POST /api/goods/updateGoodsCategory'))).toEqual([{ id: '23', pid: '2', name: '椰青' }])

  await page.evaluate((login) => Object.assign(localStorage, login, { user: '' }), sandbox.signIn(10000002))
  await page.evaluate(() => void (location.hash = '#/addCate'))
  await page.reload()
  await me.sees('类别管理', '杨梅')
  await expect(page.getByText('新建类别')).toHaveCount(0)
})

test('a spec is sold by itself, and its preview only tells', async ({ open, page, sandbox }) => {
  sandbox.sparse()
  const me = new Person(await open('/goods', { as: staff }))
  await page.getByPlaceholder('请输入关键字搜索').fill('夏橙')
  await me.taps('搜索', '秭归夏橙 多规格', '管理秭归夏橙 礼盒装', '查看')
  await me.sees('商品名称(ID:2013)', '全国包邮(ID:31)', '下架商品不能设置排序')
  await expect(page.getByRole('textbox')).toHaveCount(0)
  await me.taps('返回', '管理秭归夏橙 礼盒装', '上架', '确认')
  await me.sees('已上架')
  expect(bodies(sandbox.received('POST manage/api/goods/onSale'))).toEqual([
    { id: expect.anything() as unknown, goodsName: '秭归夏橙 礼盒装', goodsCategorySpecId: expect.anything() as unknown, goodsType: 1 },
  ])
  await me.taps('管理秭归夏橙 礼盒装')
  await me.sees('下架')
})

test('a distributor decides who below sees the goods', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/lowerView', { as: 10000002 }))
  await me.types('输入分销商昵称或者ID搜索', ' ')
  await me.taps('搜索')
  await me.sees('请输入昵称或ID搜索')
  expect(sandbox.received('GET /api/user/lowerListUse')).toHaveLength(0)
  await me.types('输入分销商昵称或者ID搜索', ' 张秀兰 ')
  await me.taps('搜索', '设置不可见')
  await me.sees('确认设置不可见吗？')
  await me.taps('确认')
  await me.sees('设置不可见成功')
  await expect(page.getByRole('button', { name: '设置可见' })).toBeVisible()
  expect(bodies(sandbox.received('POST /api/user/disableLower'))).toEqual([{ peopleId: 10000003 }])
})
