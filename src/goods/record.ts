import { count, flag, id, list, number, record, text, type Id } from '@/core/values/record'
import { isPlusSign } from '@/core/servers/settings'
import { forForm } from '@/core/values/asItCame'
import { limitRows, limitRule } from './form/limits'

/** A share of the value, in whole percent, that a part of the goods stands for. */
export type SubGoods = ReturnType<typeof toSubGoods>
/** How many pieces a kind of buyer gets in so many days; new members have one row without kind and days. */
export interface LimitRow {
  consumerType?: number
  timeLimit?: string
  piecesLimit: string
}
export type RelatedGoods = ReturnType<typeof toRelated>

const ids = (value: Id[] | null) => list(value, id)
const texts = (value: string[] | null) => list(value, text)
const or = (otherwise: string) => (value: unknown) => text(value) || otherwise
const picture = (value: unknown) => (isPlusSign(value) ? '' : text(value))
const toSubGoods = record({ subName: text, ratio: text })
const toLimit = ({ consumerType, timeLimit, piecesLimit }: LimitRow): LimitRow =>
  ({ consumerType: number(consumerType), timeLimit: text(timeLimit), piecesLimit: text(piecesLimit) })
const toRelated = record({ toGoodsId: id, goodsName: text })

const fields = {
  id,
  /** 1 standard, 2 comes in several specs, 4 group of other goods */
  goodsType: (value: unknown) => number(value, 1),
  /** 1: delivered week by week */
  goodsTypeNew: count,
  /** 0 off sale */
  saleFlag: (value: unknown) => number(value),
  goodsCategorySpecId: id,
  combinationId: id,

  goodsImageUrl: picture,
  goodsImageSubUrls: texts,
  goodsImageSubDetailUrls: texts,
  /** JSON text of the blocks that the detail editor makes */
  goodsDetails: text,
  videoUrl: text,
  vlShareImage: picture,
  goodsExplosivesImageUrl: picture,
  /** the promotion picture as it is shown; the form writes the one above */
  mainFigureImage: picture,

  goodsName: text,
  goodsAbbreviation: text,
  goodsCode: text,
  goodsSubDS: (value: SubGoods[] | null) => list(value, toSubGoods),
  parentGoodsCategoryId: text,
  goodsCategoryId: text,
  goodsCategoryName: text,
  goodsOrigin: text,
  goodsSpecifications: text,
  goodsPacking: text,
  goodsExp: text,
  goodsIntroduce: text,
  giveLoves: text,

  supportExpress: text,
  shippingTemplateId: text,
  shippingTemplateName: text,
  /** freight rules of this goods alone */
  shippingTemplate: (value: object | null) => value ?? undefined,
  goodsDelivery: text,
  serviceScope: text,
  presaleInstructions: text,
  aftersaleInstructions: text,
  courseId: id,
  courseTitle: text,
  sourceGoodsId: id,
  sourceGoodsName: text,

  /** crossed out; "" for none */
  linePrice: (value: unknown) => (number(value) === 0 ? '' : text(value)),
  retailPrice: text,
  specialAgentPrice: text,
  exclusiveAgentPrice: text,
  /** share of the price that Velstar points can pay */
  deductionPercentage: count,
  aftersaleSinglePrice: text,

  /** "": without limit */
  stock: text,
  /** members who want to know when there is more */
  remindNum: count,
  preStock: text,
  warningStock: text,
  firstSendBegin: text,
  firstSendEnd: text,
  sendCycle: text,
  sendCount: text,
  dailyMaxSendPieces: text,
  placeLeastPieces: text,
  /** "1": only multiples of the least number may be ordered */
  placeIncrType: text,
  logisticsLeastPieces: text,
  logisticsIncrType: text,
  goodsSort: text,

  liveUrl: text,
  supplierIds: ids,
  labelIds: ids,
  /** which customers see it: "0" none, "1" all, "2" new, "3" old ones */
  goodsConsumer: or('1'),
  /** which members see it: "0" none, "1" all, "2" those with a shop */
  goodsAgent: or('1'),
  topicIds: ids,
  countNum: text,
  shareNum: text,
  invalidDuration: text,
  afterSaleTimeLimit: text,
  afterSaleWtjTimeLimit: text,
  /** pieces of orders that came back, and how many of them are set free with the next save; those of an earlier one are done with */
  recoverStock: count,
  recoverNum: () => '',
  isRecover: or('1'),
  piecesLimitFlag: flag,
  goodsLimitType: text,
  goodsLimitList: (value: LimitRow[] | null) => list(value, toLimit),
  /** "0" no limit, "1" by kind of buyer, "2" for new members; "" where the stored rule is unknown */
  piecesLimitFlag1: text,
  relatedWords: text,
  relatedList: (value: RelatedGoods[] | null) => list(value, toRelated),
  replenishmentDate: text,
  estimatedShelfTime: text,
  estimatedShelfTimeStr: text,
  forecastAfterSaleRate: text,
  goodsBrand: text,
  goodsLevel: text,
  goodsStatistical: text,
}

/** A goods as its merchant keeps it. What is typed is text; whatever else the server keeps stays beside it. */
export type GoodsRecord = { -readonly [K in keyof typeof fields]: ReturnType<(typeof fields)[K]> }

const uniform = record<GoodsRecord>(fields)
const incrType = (least: string, type: string) => type || (least ? '0' : '')

export const toGoodsRecord = forForm((sent: GoodsRecord): GoodsRecord => {
  const goods = uniform(sent)
  const rule = limitRule(goods)
  return {
    ...goods,
    placeIncrType: incrType(goods.placeLeastPieces, goods.placeIncrType),
    logisticsIncrType: incrType(goods.logisticsLeastPieces, goods.logisticsIncrType),
    estimatedShelfTimeStr: goods.estimatedShelfTime.slice(0, 16).replace('T', ' ') || goods.estimatedShelfTimeStr,
    piecesLimitFlag1: rule,
    // of an unknown rule they stay as they came
    goodsLimitList: rule ? limitRows(rule, goods.goodsLimitList) : goods.goodsLimitList,
  }
})
