import { expect, test } from '../journey'
import { Person } from '../person'

const staff = 10000001
const bodies = (got: { body: string }[]) => got.map(({ body }) => JSON.parse(body) as Record<string, unknown>)

test('a new goods is published, once, and waits to be put on sale', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/publish', { as: staff }))
  await me.taps('提交')
  await me.sees('请选择图片')

  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '添加照片' }).first().tap()
  await (await chooser).setFiles({ name: 'peach.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('a peach') })
  await me.sees('查看第1张')
  await me.types('商品名称', '湖景蜜桃 8枚')
  await me.taps('商品类别(一级)', '确认')
  await me.types('商品类别(二级)', '桃 李')
  await me.taps('桃李杏')
  await me.types('保质期', '冷藏5天')

  // only what was picked counts
  await me.types('运费设置', '全国')
  await me.taps('全国包邮(ID:31)')
  await me.types('运费设置', '冷链')
  await page.getByRole('textbox', { name: '运费设置' }).blur()
  await expect(page.getByRole('textbox', { name: '运费设置' })).toHaveValue('全国包邮(ID:31)')

  await me.types('零售价(元)', '59.9')
  await me.types('客户价(元)', '49.9')
  await me.types('经销商价(元)', '50')
  await me.taps('供应商', '滇果鲜生', '关闭', '提交')
  await me.sees('商品价格设置不正确')
  await me.types('经销商价(元)', '45')
  await me.taps('提交')
  await me.sees('请选择供应商')
  await me.taps('供应商', '滇果鲜生', '确认', '提交')

  await me.sees('检测结果：已通过')
  await me.taps('确认提交')
  const answer = sandbox.hold('POST /api/goods/save')
  await me.taps('确认')
  await expect(page.getByRole('button', { name: '返回修改' })).toBeDisabled()
  answer()
  await me.sees('保存成功')
  await expect(page).toHaveURL(/home/)

  expect(bodies(sandbox.received('POST /api/goods/save'))).toEqual([
    expect.objectContaining({
      goodsName: '湖景蜜桃 8枚', goodsType: 1, goodsCategoryId: '11', shippingTemplateId: '31', supplierIds: [2], goodsSort: '0', stock: null, isChangeStock: 0,
    }),
  ])
  expect(sandbox.stores.goods.all().at(-1)).toMatchObject({ goodsName: '湖景蜜桃 8枚', saleFlag: 0, retailPrice: 59.9 })
})

test('a goods is changed after the moderation has found a word, and a failed load leaves no empty form', async ({ open, page, phone, sandbox }) => {
  sandbox.stores.goods.get(1001).form.shippingTemplate = { id: 77 }
  sandbox.break('GET /api/goods/getNew')
  const me = new Person(await open('/publish?id=1001', { as: staff }))
  await me.sees('重试')
  await expect(page.getByText('提交')).toHaveCount(0)
  await me.taps('重试')
  await me.types('商品名称(ID:1001)', '最便宜的水蜜桃')
  await me.types(/^库存/, '300')
  await me.types('运费设置', '重货')
  await me.taps('瓜类重货(ID:33)')
  // without network nothing can be said of it
  await page.context().setOffline(true)
  await me.taps('提交')
  await me.sees('检测结果：未能检测', '忽略，继续提交')
  await me.taps('返回修改')
  await page.context().setOffline(false)
  // what is found meanwhile waits for the answer to a question
  const answer = sandbox.hold('POST /api/goods/moderation')
  await me.taps('提交')
  await phone.pressBack()
  await me.sees('确认离开吗？')
  const found = page.waitForResponse(/goods\/moderation/)
  answer()
  await found
  await me.taps('继续填写')
  await me.sees('检测结果：未通过', /敏感词：最便宜/)
  await me.taps('返回修改')
  await me.types('商品名称(ID:1001)', '阳山水蜜桃')
  await me.taps('提交', '确认提交', '确认')
  await me.sees('保存成功')
  expect(bodies(sandbox.received('POST manage/api/goods/save'))).toEqual([
    expect.objectContaining({ goodsName: '阳山水蜜桃', stock: 300, isChangeStock: 1, preStockChanged: false, shippingTemplateId: '33', shippingTemplate: { id: 77 } }),
  ])
  expect(sandbox.stores.goods.get(1001)).toMatchObject({ goodsName: '阳山水蜜桃', stock: 300, freight: 'heavy', saleFlag: 1 })
})

test('a periodic goods is copied with another freight template', async ({ open, page, sandbox }) => {
  sandbox.stores.goods.get(3001).form.shippingTemplate = { id: 77 }
  const me = new Person(await open('/publishPeriodic?copyId=3001', { as: staff }))
  await me.sees('复制商品不能设置排序')
  await expect(page).toHaveTitle('发布周期发货商品')
  await expect(page.getByLabel('发货周期(天)')).toHaveCount(0)
  await me.types('首次发货可选最早日期', '3')
  await me.types('首次发货可选最晚日期', '2')
  await me.taps('提交')
  await me.sees('首次发货可选最晚日期设置不正确')
  await me.types('首次发货可选最晚日期', '10')
  await me.types('运费设置', '重货')
  await me.taps('瓜类重货(ID:33)', '提交', '确认提交', '确认')
  await me.sees('保存成功')
  expect(bodies(sandbox.received('POST /api/goods/save'))).toEqual([
    expect.objectContaining({ id: '', goodsTypeNew: 1, firstSendBegin: '3', firstSendEnd: '10', sendCycle: 7, shippingTemplateId: '33' }),
  ])
  // the rules that its original has beside the template don't hold for another one
  expect(bodies(sandbox.received('POST /api/goods/save'))[0]).not.toHaveProperty('shippingTemplate')
  expect(sandbox.stores.goods.get(3001)).toMatchObject({ freight: 'free', deliveries: 4 })
})

test('what was typed is still there after a detour, with what was picked', async ({ open, page, phone, sandbox }) => {
  const me = new Person(await open('/publish?id=1008', { as: staff }))
  await me.types('商品名称(ID:1008)', '阳光玫瑰 特级')
  // what is confirmed in a dialog is only a part of the form
  await me.taps('售前须知')
  await me.types('售前须知', '当天采摘')
  await me.taps('确认')
  await me.sees('当天采摘')
  await phone.pressBack()
  await me.sees('确认离开吗？')
  await me.taps('继续填写')
  await me.taps('关联推荐', '添加关联推荐')
  await me.types('关联推荐', '智利')
  await me.taps('智利绿奇异果 30枚装', '选好了')
  await me.sees('共1件')
  await expect(page.getByLabel('商品名称(ID:1008)')).toHaveValue('阳光玫瑰 特级')
  await me.taps('详情图文')
  await me.types('标题', '颗颗带霜')
  // a phone that is short of memory loads the page anew; what others change or buy meanwhile stays as it is
  await page.waitForTimeout(300)
  sandbox.stores.goods.get(1008).stock = 5
  await page.reload()
  await expect(page.getByLabel('标题')).toHaveValue('颗颗带霜')
  await me.taps('设置')
  await me.sees('已设置', '共1件')
  await expect(page.getByLabel('商品名称(ID:1008)')).toHaveValue('阳光玫瑰 特级')

  // somebody who goes on while it is saved is not called back
  const answer = sandbox.hold('POST manage/api/goods/save')
  await me.taps('提交', '确认提交', '确认')
  await page.evaluate(() => (location.hash = '/categoryManage'))
  await me.sees('类别管理')
  answer()
  await me.sees('保存成功')
  await page.waitForTimeout(1200)
  await expect(page).toHaveURL(/categoryManage/)
  expect(bodies(sandbox.received('POST manage/api/goods/save'))).toEqual([
    expect.objectContaining({
      goodsName: '阳光玫瑰 特级', relatedList: [expect.objectContaining({ toGoodsId: '1022' })], goodsDetails: expect.stringContaining('颗颗带霜'), isChangeStock: 0, preStockChanged: false,
    }),
  ])
  // but finds the form done with on the way back
  await me.taps('返回')
  await expect(page).toHaveURL(/home/)
})

test('a copy whose answer got lost is there once, and says so', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/publish?copyId=1001', { as: staff }))
  const { goodsName } = sandbox.stores.goods.get(1001)
  const before = sandbox.stores.goods.all().length
  sandbox.lose('POST /api/goods/save')
  await me.taps('提交', '确认提交', '确认')
  await me.sees('保存成功')
  await expect(page).toHaveURL(/home/)
  expect(sandbox.stores.goods.all().slice(before)).toEqual([expect.objectContaining({ goodsName, saleFlag: 0 })])
})

test('pieces of returned orders are set free once, though the answer got lost', async ({ open, page, phone, sandbox }) => {
  const me = new Person(await open('/publish?id=1002', { as: staff }))
  await me.taps('关联推荐')
  await me.sees('添加关联推荐')
  await phone.pressBack()
  await me.taps('释放', '确认')
  sandbox.lose('POST manage/api/goods/save')
  await me.taps('提交', '确认提交', '确认')
  await me.sees('保存成功')
  await expect(page).toHaveURL(/home/)
  expect(bodies(sandbox.received('POST manage/api/goods/save'))).toEqual([expect.objectContaining({ recoverNum: '12', recoverStock: 0, isChangeStock: 1 })])
})
