import { expect, test } from 'vitest'
import { goodsProblem } from '../../../src/goods/form/checks'
import { toGoodsRecord } from '../../../src/goods/record'
import { createWorld, passTo } from '..'
import { saveOrders } from '../orders'
import { regions } from '../regions'
import { firstLevels, freightTo, goods, goodsRow, merchantGoods, priceBy, serviceScope, shippingTemplates, type Goods, type ShippingTemplate } from '.'

const world = createWorld()

test.each([
  ['浙江省杭州市余杭区良渚', 0],
  ['甘肃省兰州市城关区', 8],
  ['浙江省舟山市嵊泗县', undefined],
  ['浙江省舟山市定海区', 0],
  ['新疆维吾尔自治区喀什地区喀什市', undefined],
])('cold chain to %s costs %s', (address, fee) => {
  expect(freightTo(world, 'cold', regions(world).locate(address))).toBe(fee)
})

test('the courier panel names what the prices exclude', () => {
  const { notSendAreaDetails, postageSubsidiesMap } = serviceScope(world, 'cold')
  expect(notSendAreaDetails).toMatchObject({ 西藏自治区: '', 浙江省: { 舟山市: '岱山县,嵊泗县' } })
  expect(postageSubsidiesMap['加收8元/件']).toMatchObject({ 甘肃省: { '': { '': 8 } } })
})

test('orders cost what a merchant\'s template says', () => {
  const [, cold] = shippingTemplates(world)
  const template: ShippingTemplate = {
    ...cold!, id: 99, freight: undefined as never, defaultAddCost: 4, unreachableRegionCode: '540000',
    shippingTemplateRegions: [{ ...cold!.shippingTemplateRegions![0]!, specialRegionCode: '330100', regionAddCost: 0 }],
  }
  priceBy(world, template)
  const fees = ['浙江省杭州市余杭区', '浙江省宁波市海曙区', '西藏自治区拉萨市城关区'].map((address) => freightTo(world, template.freight, regions(world).locate(address)))
  expect(fees).toEqual([0, 4, undefined])
})

test('stock is taken from all or from none; goods ordered ahead have their own', () => {
  const { get, take, giveBack } = goods(world)
  const [few, many, ahead, unlimited] = [get(1005), get(1001), get(1023), get(1017)]
  expect(() => take([many, few], 5)).toThrow('库存不足')
  take([many, few, ahead, unlimited], 4)
  expect([many, few, ahead, unlimited].map((one) => one.stock)).toEqual([322, 0, 0, null])
  expect(ahead.preStock).toBe(296)
  giveBack(few, 4)
  expect(few.stock).toBe(4)
})

test('what was announced happens: a sale begins with what was left of it, goods come in again', () => {
  const later = createWorld()
  passTo(later, '2025-06-20 09:41:00')
  expect([1023, 1101].map((id) => goodsRow(later, goods(later).get(id), 10000002))).toMatchObject([
    { stock: 300, preSaleTimeByFormat: null, cornerMarkCopywriter: '' }, { stock: 200, replenishmentDate: null },
  ])
})

test('what a merchant sets for members holds for them: words to search by, limits, and who sees it', () => {
  const own = createWorld()
  const one = goods(own).get(1203)
  Object.assign(one.form, { relatedWords: '香瓜，小瓜', piecesLimitFlag: true, goodsLimitType: '0', goodsLimitList: [{ consumerType: 0, timeLimit: '7', piecesLimit: '2' }] })
  const buy = (goodsPieces: number) => saveOrders(own, 10000008, { goodsId: one.id, orders: [{ address: '浙江省杭州市余杭区良渚街道玉鸟路8号', receiverName: '陈桂芳', receiverPhone: '13800001234', goodsPieces }] })
  expect(goods(own).listed({ keyword: '小瓜' })).toEqual([one])
  buy(2)
  expect(() => buy(1)).toThrow('该商品每7天限购2件')
  passTo(own, '2025-06-26 09:41:00')
  buy(1)
  one.form.goodsAgent = '0'
  expect(goods(own).listed({ keyword: '小瓜' })).toEqual([])
})

test('each level sees its own price, a visitor none', () => {
  const prices = [10000002, 10000003, 0].map((peopleId) => goodsRow(world, goods(world).get(1001), peopleId).levelPrice)
  expect(prices).toEqual([58, 66, null])
})

test('what is sold could have been published: its form takes it as it stands', () => {
  const world = createWorld()
  const problemOf = (one: Goods) => {
    const record = toGoodsRecord(merchantGoods(world, one) as never)
    const { subs } = firstLevels(world).find(({ id }) => id === one.goodsCategoryId)!
    return goodsProblem(one.goodsTypeNew ? 'periodic' : 'standard', {
      goods: record, loaded: record, isSortable: Boolean(one.saleFlag), templateName: record.shippingTemplateName,
      subCategoryId: subs.length ? record.goodsCategoryId : undefined,
    })
  }
  const refused = goods(world).all().filter((one) => one.goodsType === 1 && problemOf(one))
  // one has never had a freight template
  expect(refused.map((one) => [one.id, problemOf(one)])).toEqual([[1007, '请设置运费模板']])
})
