import { checkNum } from '@/core/values/text'
import type { GoodsRecord } from '../record'
import { limitProblem } from './limits'

/** What a check looks at: the goods as typed, and what the screen knows beside it. */
export interface Checked {
  goods: GoodsRecord
  /** the second-level category behind the typed name; unset where the first level has none */
  subCategoryId?: string
  templateName: string
  isSortable: boolean
  /** the goods as it was when the form opened */
  loaded: GoodsRecord
}

interface Check {
  kind?: 'standard' | 'periodic'
  fails: (goods: GoodsRecord, checked: Checked) => boolean
  /** a function where the check itself knows the words */
  says: string | ((goods: GoodsRecord) => string)
}

const positive = /^\+?[1-9]\d*$/
const isDecimal = (text: string) => /^\d+(\.\d+)?$/.test(text)
const isCount = (text: string) => /^(0|[1-9]\d*)$/.test(text)
const isRate = (text: string) => checkNum(text) && !/^0\d*$/.test(text) && Number(text) <= 100

/** To the fen; further noughts don't count. */
const isPrice = (text: string) => /^\d+(\.\d{1,2}0*)?$/.test(text)
/** Goods aren't sold for nothing. */
const isFree = (price: string) => Number(price) === 0

/** A price to cross out lies above what everybody pays, and no level pays more than the one before it. */
function arePricesWrong({ linePrice, retailPrice, specialAgentPrice, exclusiveAgentPrice }: GoodsRecord, { loaded }: Checked) {
  const prices = [retailPrice, specialAgentPrice, exclusiveAgentPrice]
  const stored = [loaded.retailPrice, loaded.specialAgentPrice, loaded.exclusiveAgentPrice, loaded.linePrice]
  if (![...prices, linePrice || '0'].every((price, i) => isPrice(price) || (price === stored[i] && isDecimal(price)))) return true
  const [retail = 0, customer = 0, dealer = 0] = prices.map(Number)
  const line = Number(linePrice)
  return (line > 0 && (line <= retail || line < customer || line < dealer)) || retail < customer || customer < dealer
}

/** Whether anything stands there. A stored 0 is the server's way to say nothing. */
const isSet = (field: keyof GoodsRecord, { goods, loaded }: Checked) =>
  Boolean(goods[field]) && !(Number(goods[field]) === 0 && goods[field] === loaded[field])

const noPrice = (field: 'retailPrice' | 'specialAgentPrice' | 'exclusiveAgentPrice', says: string): Check => ({ says, fails: (goods) => isFree(goods[field]) })
const missing = (field: keyof GoodsRecord, says: string, kind?: Check['kind']): Check => ({ kind, says, fails: (_, checked) => !isSet(field, checked) })
const notPositive = (field: keyof GoodsRecord, says: string, kind?: Check['kind']): Check =>
  ({ kind, says, fails: (goods, checked) => isSet(field, checked) && !positive.test(String(goods[field])) })
const unless = (field: keyof GoodsRecord, isFine: (text: string) => boolean, says: string): Check =>
  ({ says, fails: (goods, checked) => isSet(field, checked) && !isFine(String(goods[field])) })

/** In the order in which a goods is looked through; the first that fails is said. */
const checks: Check[] = [
  missing('goodsImageUrl', '请选择图片'),
  { says: '请填写商品名称', fails: ({ goodsName }) => !goodsName.trim() },
  missing('parentGoodsCategoryId', '请选择商品类别(一级)'),
  { says: '请输入/选择正确的商品类别(二级)', fails: (_, { subCategoryId }) => subCategoryId === '' },
  { kind: 'standard', says: '商品规格不能超过100个字', fails: ({ goodsSpecifications }) => goodsSpecifications.length > 100 },
  { kind: 'periodic', says: '商品规格不能超过40个字', fails: ({ goodsSpecifications }) => goodsSpecifications.length > 40 },
  missing('goodsExp', '请输入商品保质期'),
  { says: '请设置运费模板', fails: (_, { templateName }) => !templateName },
  noPrice('retailPrice', '请填写零售价'),
  noPrice('specialAgentPrice', '请填写客户价'),
  noPrice('exclusiveAgentPrice', '请填写经销商价'),
  { says: '商品价格设置不正确', fails: arePricesWrong },

  notPositive('placeLeastPieces', '起售件数只能为正整数'),
  { says: '请选择起售件数的递增方式', fails: ({ placeIncrType }, checked) => isSet('placeLeastPieces', checked) && !placeIncrType },
  notPositive('logisticsLeastPieces', '物流最小配送件数只能为正整数'),
  { says: '请选择物流最小配送件数的递增方式', fails: ({ logisticsIncrType }, checked) => isSet('logisticsLeastPieces', checked) && !logisticsIncrType },

  missing('firstSendBegin', '请填写首次发货可选最早日期', 'periodic'),
  notPositive('firstSendBegin', '首次发货可选最早日期必须是大于0的正整数', 'periodic'),
  missing('firstSendEnd', '请填写首次发货可选最晚日期', 'periodic'),
  notPositive('firstSendEnd', '首次发货可选最晚日期必须是大于0的正整数', 'periodic'),
  { kind: 'periodic', says: '首次发货可选最晚日期设置不正确', fails: ({ firstSendBegin, firstSendEnd }) => Number(firstSendEnd) < Number(firstSendBegin) },
  missing('sendCount', '请填写发货次数', 'periodic'),
  notPositive('sendCount', '发货次数必须是大于0的正整数', 'periodic'),
  missing('dailyMaxSendPieces', '请填写日发货能力', 'periodic'),
  notPositive('dailyMaxSendPieces', '日发货能力必须是大于0的正整数', 'periodic'),

  { says: '商品排序必须是大于等于0的正整数', fails: ({ goodsSort }, { isSortable }) => isSortable && !/^\+?\d+$/.test(goodsSort) },
  {
    says: '单颗理赔价必须大于0',
    fails: ({ aftersaleSinglePrice: price }, { loaded }) => parseFloat(price) < 0 || (price !== '' && price !== loaded.aftersaleSinglePrice && !isPrice(price)),
  },
  { says: '请选择供应商', fails: ({ supplierIds }) => !supplierIds.length },
  unless('countNum', isCount, '计入统计应为整数'),
  unless('shareNum', isCount, '月销量排行应为整数'),
  unless('invalidDuration', isDecimal, '失效时间只能为正整数'),
  notPositive('afterSaleTimeLimit', '上报理赔件时效应为正整数'),
  notPositive('afterSaleWtjTimeLimit', '上报问题件时效应为正整数'),
  { says: '商品比例和单颗理赔价不能同时设置', fails: ({ goodsSubDS }, checked) => goodsSubDS.length > 0 && isSet('aftersaleSinglePrice', checked) },
  { says: '面向对象需设置“顾客不可见”', fails: ({ piecesLimitFlag1, goodsConsumer }) => piecesLimitFlag1 === '1' && goodsConsumer !== '0' },
  {
    says: ({ piecesLimitFlag1, goodsLimitList }) => limitProblem(piecesLimitFlag1, goodsLimitList),
    fails: ({ piecesLimitFlag1, goodsLimitList }) => limitProblem(piecesLimitFlag1, goodsLimitList) !== '',
  },
  { kind: 'standard', says: '请选择预计上架时间', fails: ({ estimatedShelfTimeStr }, checked) => isSet('preStock', checked) && !estimatedShelfTimeStr },
  { kind: 'standard', says: '请输入预售库存', fails: ({ preStock, estimatedShelfTimeStr }) => Boolean(estimatedShelfTimeStr) && !preStock },
  notPositive('warningStock', '预警库存必须为正整数', 'standard'),
  unless('forecastAfterSaleRate', isRate, '请输入正确的预计售后率'),
]

/** What has to be put right first; "" when the goods can go. */
export function goodsProblem(kind: 'standard' | 'periodic', checked: Checked): string {
  const { goods } = checked
  const found = checks.find((check) => (!check.kind || check.kind === kind) && check.fails(goods, checked))
  return (typeof found?.says === 'function' ? found.says(goods) : found?.says) ?? ''
}
