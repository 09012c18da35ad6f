import { expect, test } from '../journey'
import { Person } from '../person'

const staff = 10000001
const bodies = (got: { body: string }[]) => got.map(({ body }) => JSON.parse(body) as Record<string, unknown>)

test('standard goods become the specs of one goods', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/publishMulti', { as: staff }))
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '添加照片' }).first().tap()
  await (await chooser).setFiles({ name: 'banana.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('a banana') })
  await me.sees('查看第1张')
  await me.types('商品名称', '热带水果 任选')
  await me.taps('商品类别(一级)')
  await me.taps('热带水果')
  await me.taps('确认')
  await me.types('商品类别(二级)', '芒果')

  const links = page.getByRole('textbox', { name: '关联商品' })
  await links.first().fill('香蕉')
  await me.taps('提交')
  await me.sees('请输入关联商品')
  await links.first().fill('香蕉 5斤')
  await me.taps('云南香蕉 5斤装(ID:1103)')
  // only a pick changes what is linked
  await links.first().fill('别的')
  await links.first().blur()
  await expect(links.first()).toHaveValue('云南香蕉 5斤装(ID:1103)')
  await me.taps('提交')
  await me.sees('多规格设置(1)规格名称不能为空')
  await page.getByLabel('规格名称').first().fill('香蕉')
  await page.getByRole('textbox', { name: '排序', exact: true }).first().fill('0')
  await me.taps('提交')
  await me.sees('检测结果：已通过')
  await me.taps('确认提交', '确认')
  await me.sees('保存成功')
  await expect(page).toHaveURL(/home/)

  expect(bodies(sandbox.received('POST /api/goods/save'))).toEqual([expect.objectContaining({
    id: '', goodsType: 2, goodsName: '热带水果 任选', goodsSort: '0', goodsExplosivesImageUrl: '',
    innerGoods: [{ id: 1103, specificationRelated: '云南香蕉 5斤装(ID:1103)', goodsCategorySpecAlias: '香蕉', goodsCategorySpecInnerSort: '0' }],
  })])
  const made = sandbox.stores.goods.all().at(-1)!
  await page.evaluate((id) => (location.hash = `/previewMulti?id=${id}`), made.id)
  await me.sees(`商品名称(ID:${made.id})`, '云南香蕉 5斤装(ID:1103)', '下架商品不能设置排序')
  await expect(page.getByRole('button', { name: '提交' })).toHaveCount(0)
})

test('a group is changed: parts leave and come, each with its own facts', async ({ open, page, sandbox }) => {
  Object.assign(sandbox.stores.goods.get(4001), { goodsCategoryId: 1, subCategoryId: 11 })
  const me = new Person(await open('/publishGroup?id=4001', { as: staff }))
  await me.sees('组合商品(3)', '阳山水蜜桃')
  await page.getByRole('button', { name: '删除', exact: true }).first().tap()
  await me.sees('确定删除此组合吗？')
  await me.taps('确认')
  await expect(page.getByText('组合商品(3)')).toHaveCount(0)
  await me.taps('添加组合商品', '添加组合商品')
  await page.getByRole('textbox', { name: '关联商品' }).last().fill('香蕉')
  await me.taps('云南香蕉 5斤装(ID:1103)')
  await me.sees('2000')
  await me.types('商品类别(二级)', '夏')
  await me.taps('提交')
  await me.sees('请输入/选择正确的商品类别(二级)')
  await me.taps('商品类别(一级)')
  await me.taps('热带水果')
  await me.taps('确认')
  await me.types('商品类别(二级)', '芒果')
  await me.taps('提交', '确认提交', '确认')
  await me.sees('保存成功')
  const [sent] = bodies(sandbox.received('POST /api/goods/save'))
  expect(sent).toMatchObject({ id: 4001, goodsType: '4', innerGoods: [{ id: 1008, combinationSort: 0 }, { id: 1022, combinationSort: 1 }, { id: 1103, combinationSort: 3 }] })
  expect(sandbox.stores.goods.get(4001).parts).toEqual([1008, 1022, 1103])
})
