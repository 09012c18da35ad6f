import type { Page } from '@playwright/test'
import { expect, test } from '../journey'
import { Person } from '../person'

const staff = 10000001
const bodies = (got: { body: string }[]) => got.map(({ body }) => JSON.parse(body) as Record<string, unknown>)

async function pullAside(page: Page, text: string) {
  const { x = 0, y = 0 } = (await page.getByText(text, { exact: true }).boundingBox()) ?? {}
  const touch = await page.context().newCDPSession(page)
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...at: number[]) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints: at.map((from) => ({ x: x + from, y: y + 5 })) })
  await send('touchStart', 200)
  for (const at of [180, 140, 100]) await send('touchMove', at)
  await send('touchEnd')
}

test('a freight template is made with rates for some regions, changed, and picked for a goods', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/publish', { as: staff }))
  await me.types('商品名称', '湖景蜜桃')
  await page.evaluate(() => (location.hash = '/template?id='))
  await expect(page.getByRole('checkbox').first()).toBeChecked()
  await me.taps('新增运费模版')
  await me.types('模版名称', '江浙冷链')
  await me.taps('保存')
  await me.sees('默认运费每增加件数必须为大于0的正整数')
  for (const [field, typed] of Object.entries({ 默认首件数: '1', 默认首件运费: '12元', 默认每增加件数: '1', 默认增加运费: '4' })) await me.types(field, typed)
  await me.taps('保存')
  await me.sees('请补全默认运费')
  await me.types('默认首件运费', '12')

  await me.taps('指定区域', '江苏省')
  await page.getByRole('button', { name: '浙江省的下级地区' }).tap()
  await me.taps('杭州市', '确定')
  // everything typed is still there; a picker left without its button changes nothing
  await me.sees('江苏省,浙江省,杭州市')
  await me.taps('指定区域')
  await me.sees(/已选中 2 项/)
  await me.taps('返回')
  await me.sees('江苏省,浙江省,杭州市')
  await me.taps('保存')
  await me.sees('指定区域填写不完整')
  for (const [field, typed] of Object.entries({ 区域1首件数: '2', 区域1首件运费: '0', 区域1每增加件数: '1', 区域1增加运费: '1.5' })) await me.types(field, typed)

  const answer = sandbox.hold('POST /api/shippingTemplate/save')
  await me.taps('保存')
  await expect.poll(() => sandbox.received('POST /api/shippingTemplate/save').length).toBe(1)
  answer()
  await me.sees('保存成功', '1件内12元，每增加1件，增加运费4元', '2件内0元，每增加1件，增加运费1.5元')
  expect(bodies(sandbox.received('POST /api/shippingTemplate/save'))).toEqual([expect.objectContaining({
    id: '', templateName: '江浙冷链', defaultBaseCost: 12,
    shippingTemplateRegions: [expect.objectContaining({ specialRegionCode: '320000,330100', regionBasePieces: 2, regionAddCost: 1.5 })],
  })])

  // no empty form in the place of one that didn't load
  sandbox.break('GET /api/shippingTemplate/get')
  await me.taps('编辑江浙冷链')
  await me.sees('重试')
  await expect(page.getByText('保存', { exact: true })).toHaveCount(0)
  await me.taps('重试')
  await expect(page.getByLabel('区域1增加运费')).toHaveValue('1.5')
  await pullAside(page, '指定区域')
  await me.taps('删除')
  await me.sees('确定删除此指定区域吗？')
  await me.taps('确认')
  await expect(page.getByLabel('区域1增加运费')).toHaveCount(0)
  await me.taps('返回', '离开', '删除全国包邮', '确认')
  await me.sees('删除成功')

  await me.taps('江浙冷链')
  await expect(page.getByRole('textbox', { name: '运费设置' })).toHaveValue(/^江浙冷链\(ID:\d+\)$/)
  await expect(page.getByLabel('商品名称')).toHaveValue('湖景蜜桃')
})

test('freight by lorry has the same bands for all provinces', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/logistictemplate', { as: staff }))
  await me.taps('编辑整车直送')
  await expect(page.getByLabel('区域1第2列结束件数')).toHaveValue('200')
  await me.taps('添加区间')
  await me.taps('添加区间')
  await me.sees('请填写完整区间')
  await me.types('区域1第3列结束件数', '300')
  await expect(page.getByLabel('区域2第3列结束件数')).toHaveValue('300')
  await me.types('区域1第3列单价', '3')
  await me.taps('保存')
  await me.sees('指定区域2下第3列的单价不能为空')
  await me.types('区域2第3列单价', '5')
  await me.taps('指定区域2')
  await me.taps('浙江省', '确定', '保存')
  await me.sees('指定区域不能有重复地区')
  await me.taps('指定区域2')
  await me.taps('浙江省', '确定')

  // taken as it stands, however quickly
  await me.types('区域2第3列结束件数', '400')
  await me.taps('保存')
  await me.sees('保存成功', '新增物流模版')
  const [sent] = bodies(sandbox.received('POST /api/logisticsTemplate/save')) as { logisticsTemplateRegions: { logisticsTemplateCosts: unknown[] }[] }[]
  expect(sent?.logisticsTemplateRegions.map(({ logisticsTemplateCosts }) => logisticsTemplateCosts.slice(2))).toEqual([
    [{ begPieces: 201, endPieces: 400, perCost: '3' }, { begPieces: 401, endPieces: -1, perCost: 4 }],
    [{ begPieces: 201, endPieces: 400, perCost: '5' }, { begPieces: 401, endPieces: -1, perCost: 5.5 }],
  ])
})

test('a goods gets freight rules of its own', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/publish?id=1001', { as: staff }))
  await me.types('商品简称', '西瓜')
  await page.evaluate(() => (location.hash = '/freight?goodsId=1001'))
  await me.taps('设置')
  await me.sees('请选择不发地区')
  await me.taps('不发地区', '西藏自治区', '海南省', '确定')
  await me.sees('海南省等 2 个地区')
  await me.taps('补邮地区')
  await page.getByRole('button', { name: '海南省的下级地区' }).tap()
  await me.taps('三亚市', '确定')
  await me.types('单件运费', '6.5')
  await me.taps('预览')
  await me.sees('服务范围', '补邮地区(加收6.5元/件)')
  await me.taps('确认', '设置')
  await me.sees('所选地区海南省重复')
  await me.taps('补邮地区', '海南省', '青海省', '确定', '设置')

  await expect(page.getByLabel('商品简称')).toHaveValue('西瓜')
  await me.taps('提交', '确认提交', '确认')
  await me.sees('保存成功')
  expect(bodies(sandbox.received('POST manage/api/goods/save'))).toEqual([expect.objectContaining({
    serviceScope: '不发地区：海南省,西藏自治区\n补邮地区：青海省加6.5元',
    shippingTemplate: expect.objectContaining({ goodsId: '1001', unreachableRegionCode: '460000,540000' }) as unknown,
  })])
})
