import { expect, test } from 'vitest'
import { toGoodsRecord, type GoodsRecord } from '../record'
import { newGoods, newPeriodicGoods } from '../newGoods'
import { goodsProblem, type Checked } from './checks'
import { toSend } from './sent'

const basics = {
  goodsImageUrl: 'a.png', goodsName: '水蜜桃', parentGoodsCategoryId: '1', goodsExp: '7天', supplierIds: [1],
  retailPrice: '59.9', specialAgentPrice: '49.9', exclusiveAgentPrice: '45',
}
const checked = (goods: GoodsRecord, loaded = goods): Checked => ({ goods, loaded, subCategoryId: '11', templateName: '包邮(ID:3)', isSortable: false })
const problem = (typed: Partial<GoodsRecord>, stored: object = {}) => {
  const loaded = toGoodsRecord({ ...newGoods(), ...stored } as GoodsRecord)
  return goodsProblem('standard', checked({ ...loaded, ...basics, ...typed }, loaded))
}

test.each<[Partial<GoodsRecord>, string]>([
  [{}, ''],
  [{ goodsImageUrl: '', goodsName: '' }, '请选择图片'],
  [{ linePrice: '59.9' }, '商品价格设置不正确'],
  [{ linePrice: '60' }, ''],
  [{ specialAgentPrice: '59.9', exclusiveAgentPrice: '59.9' }, ''],
  [{ retailPrice: '100', specialAgentPrice: '20', exclusiveAgentPrice: '9' }, ''],
  [{ exclusiveAgentPrice: '50' }, '商品价格设置不正确'],
  [{ exclusiveAgentPrice: 'abc' }, '商品价格设置不正确'],
  [{ exclusiveAgentPrice: '-1' }, '商品价格设置不正确'],
  [{ retailPrice: '0', specialAgentPrice: '0', exclusiveAgentPrice: '0' }, '请填写零售价'],
  [{ exclusiveAgentPrice: '0.00' }, '请填写经销商价'],
  [{ exclusiveAgentPrice: '12.505' }, '商品价格设置不正确'],
  [{ exclusiveAgentPrice: '12.500' }, ''],
  [{ aftersaleSinglePrice: '2元' }, '单颗理赔价必须大于0'],
  [{ goodsName: '  ' }, '请填写商品名称'],
  [{ placeLeastPieces: '0' }, '起售件数只能为正整数'],
  [{ placeLeastPieces: '2' }, '请选择起售件数的递增方式'],
  [{ preStock: '0' }, '请选择预计上架时间'],
  [{ estimatedShelfTimeStr: '2025-06-20 10:00' }, '请输入预售库存'],
  [{ forecastAfterSaleRate: '0.5' }, ''],
  [{ forecastAfterSaleRate: '05' }, '请输入正确的预计售后率'],
  [{ forecastAfterSaleRate: '100.5' }, '请输入正确的预计售后率'],
  [{ piecesLimitFlag1: '1' }, '面向对象需设置“顾客不可见”'],
  [{ piecesLimitFlag1: '1', goodsConsumer: '0', goodsLimitList: [{ consumerType: 1, timeLimit: '', piecesLimit: '2' }] }, '实体店会员限购期限不能为空'],
  [{ piecesLimitFlag1: '2', goodsLimitList: [{ piecesLimit: '1.5' }] }, '新用户限购数量必须为正整数'],
])('typed %o: %s', (typed, says) => {
  expect(problem(typed)).toBe(says)
})

test('what is stored oddly, and left alone, keeps nobody from saving', () => {
  const odd = { linePrice: '80.125', aftersaleSinglePrice: '2元' }
  expect([problem(odd, odd), problem({ ...odd, linePrice: '80.126' }, odd)]).toEqual(['', '商品价格设置不正确'])
})

test('a stored 0 stands for nothing and keeps nobody from saving', () => {
  expect(problem({}, { placeLeastPieces: 0, preStock: 0, warningStock: '0', afterSaleTimeLimit: 0, aftersaleSinglePrice: 0, forecastAfterSaleRate: 0 })).toBe('')
})

test.each<[Partial<GoodsRecord>, string]>([
  [{}, ''],
  [{ firstSendEnd: '3' }, ''],
  [{ firstSendEnd: '2' }, '首次发货可选最晚日期设置不正确'],
  [{ firstSendBegin: '0' }, '首次发货可选最早日期必须是大于0的正整数'],
  [{ sendCount: '5天' }, '发货次数必须是大于0的正整数'],
  [{ dailyMaxSendPieces: '' }, '请填写日发货能力'],
  [{ placeLeastPieces: 'abc' }, '起售件数只能为正整数'],
  [{ goodsSpecifications: '果'.repeat(41) }, '商品规格不能超过40个字'],
])('a periodic goods, typed %o: %s', (typed, says) => {
  const days = { firstSendBegin: '3', firstSendEnd: '10', sendCount: '4', dailyMaxSendPieces: '100' }
  expect(goodsProblem('periodic', checked({ ...newPeriodicGoods(), ...basics, ...days, ...typed }, newPeriodicGoods()))).toBe(says)
})

test('a copy becomes a goods of its own; its stock counts as changed only where it was', () => {
  const loaded = toGoodsRecord({ ...newGoods(), ...basics, stock: 30, goodsCategorySpecId: 7, combinationId: 8, shippingTemplateId: 3, goodsSort: 5, invented: 'by the server' } as never)
  const send = (typed: Partial<GoodsRecord>, kind: 'standard' | 'periodic' = 'standard') =>
    toSend({ ...checked({ ...loaded, ...typed }, loaded), kind, mode: 'copy', names: {} })
  expect(send({})).toMatchObject({
    id: '', goodsCategorySpecId: '', combinationId: '', shippingTemplateId: 3, goodsSort: 5, stock: 30, isChangeStock: 0, preStockChanged: false, invented: 'by the server',
  })
  expect([send({ stock: '31' }), send({ stock: '' })].map(({ stock, isChangeStock }) => [stock, isChangeStock])).toEqual([[31, 1], [null, 1]])
  // rules of its own replace the template
  expect(send({ shippingTemplate: { id: 9 } as object }, 'periodic')).toMatchObject({ combinationId: 8, goodsTypeNew: 1, shippingTemplateId: '', shippingTemplate: { id: '' } })
  expect(send({}, 'periodic')).toMatchObject({ shippingTemplateId: 3 })
})

test.each([null, ''])('a least number stored with %j as its way to grow is sent with the one that is shown', (placeIncrType) => {
  const loaded = toGoodsRecord({ ...newGoods(), placeLeastPieces: 3, placeIncrType } as never)
  expect(loaded.placeIncrType).toBe('0')
  expect(toSend({ ...checked(loaded), kind: 'standard', mode: 'edit', names: {} })).toMatchObject({ placeIncrType: '0', oldplaceIncrType: '0' })
})

test('limits are stored for the kinds that have one, and none without a rule', () => {
  const limits = [{ consumerType: 0, timeLimit: '7', piecesLimit: '2' }, { consumerType: 2, timeLimit: 30, piecesLimit: 5 }]
  const loaded = toGoodsRecord({ ...newGoods(), piecesLimitFlag: true, goodsLimitType: 0, goodsLimitList: limits } as never)
  expect(loaded).toMatchObject({ piecesLimitFlag1: '1', goodsLimitList: [{ timeLimit: '7' }, { timeLimit: '' }, { piecesLimit: '5' }] })
  const send = (piecesLimitFlag1: string) => toSend({ ...checked({ ...loaded, piecesLimitFlag1 }, loaded), kind: 'standard', mode: 'edit', names: {} })
  expect(send('1')).toMatchObject({ piecesLimitFlag: true, goodsLimitList: [{ consumerType: 0 }, { consumerType: 2 }] })
  expect(send('0')).toMatchObject({ piecesLimitFlag: false, goodsLimitList: [] })
})

test('a limit whose rule the server left out is still there after a change', () => {
  const goodsLimitList = [{ consumerType: 0, timeLimit: '7', piecesLimit: '2' }]
  const loaded = toGoodsRecord({ ...newGoods(), piecesLimitFlag: true, goodsLimitType: '', goodsLimitList })
  expect(toSend({ ...checked({ ...loaded, retailPrice: '58' }, loaded), kind: 'standard', mode: 'edit', names: {} })).toMatchObject({ piecesLimitFlag: true, goodsLimitList })
})
