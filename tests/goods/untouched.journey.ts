import { expect, test } from '../journey'
import { Person } from '../person'

const staff = 10000001
/** what follows from other fields */
const followed = ['goodsCategoryId', 'shippingTemplateName', 'estimatedShelfTime', 'placeIncrType', 'logisticsIncrType']
/** a goods made of others is saved with these alone */
const ofSpecial = ['id', 'showFlag', 'goodsImageUrl', 'goodsName', 'parentGoodsCategoryId', 'goodsCategoryName', 'goodsSort', 'saleFlag', 'typeName']

test.describe('saved untouched, it arrives as it came:', () => {
  for (const [name, form, from, to, taps, fields] of [
    ['a standard goods', '/publish?id=1008', 'goods/getNew', 'POST manage/api/goods/save', ['提交', '确认提交', '确认'], undefined],
    ['a goods whose category has no second level', '/publish?id=1202', 'goods/getNew', 'POST manage/api/goods/save', ['提交', '确认提交', '确认'], undefined],
    ['a periodic goods', '/publishPeriodic?id=3001', 'goods/getNew', 'POST manage/api/goods/save', ['提交', '确认提交', '确认'], undefined],
    ['a goods of several specs', '/publishMulti?id=2001', 'goods/get', 'POST /api/goods/save', ['提交', '确认提交', '确认'], ofSpecial],
    ['a group', '/publishGroup?id=4001', 'goods/inner', 'POST /api/goods/save', ['提交', '确认提交', '确认'], ofSpecial],
    ['a freight template', '/templateAddView?id=32', 'shippingTemplate/get', 'POST /api/shippingTemplate/save', ['保存'], undefined],
    ['a lorry’s template', '/logistictemplateAddView?id=41', 'logisticsTemplate/get', 'POST /api/logisticsTemplate/save', ['保存'], undefined],
  ] as const)
    test(name, async ({ open, page, sandbox }) => {
      Object.assign(sandbox.stores.goods.get(4001), { goodsCategoryId: 1, subCategoryId: 11 })
      const reply = page.waitForResponse((one) => one.url().includes(`${from}?`))
      const me = new Person(await open(form, { as: staff }))
      const { data: came } = await (await reply).json() as { data: Record<string, unknown> }
      await me.taps(...taps)
      await me.sees('保存成功')
      const sent = JSON.parse(sandbox.received(to)[0]!.body) as Record<string, unknown>
      const kept = fields ?? Object.keys(came).filter((key) => !followed.includes(key))
      const only = (all: Record<string, unknown>) => Object.fromEntries(kept.map((key) => [key, all[key]]))
      expect(only(sent)).toMatchObject(only(came))
    })
})
