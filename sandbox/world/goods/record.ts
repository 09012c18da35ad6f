import { picture } from '../pictures'
import { warehouses } from './categories'
import { habitsOf, originOf, supplierAt } from './origins'

/** One thing that can be ordered, with the field names of the merchants' forms. Every goods call is a view of it. */
export interface Goods {
  id: number
  goodsName: string
  /** 1 standard, 2 comes in several specs, 4 group of other goods */
  goodsType: 1 | 2 | 4
  /** 1: comes week by week, in as many deliveries */
  goodsTypeNew: 0 | 1
  deliveries: number
  /** of a spec: the goods it belongs to, and its label there */
  goodsCategorySpecId: number | null
  goodsCategorySpecAlias: string
  /** goods that a group is made of; each becomes an order line */
  parts: number[]
  /** what is in the box, with its share of the value in percent: claimed part by part */
  goodsSubDS: { id: number; goodsId: number; subName: string; ratio: number }[]
  /** sold through the messenger's mini program only */
  vmInternationalGoodsFlag: boolean
  /** orders of the members' zone are paid and cancelled together */
  roziZone: boolean

  goodsCategoryId: number
  subCategoryId: number | null
  tagCategoryIds: number[]
  supplierId: number

  goodsImageUrl: string
  goodsExplosivesImageUrl: string
  whiteBackgroundImageUrl: string
  vlShareImage: string

  retailPrice: number
  /** shopkeepers' price */
  specialAgentPrice: number
  /** distributors' price */
  exclusiveAgentPrice: number
  /** share of the price that Velstar points can pay */
  deductionPercentage: number

  /** null: without limit */
  stock: number | null
  preStock: number | null
  saleFlag: 0 | 1
  showFlag: 0 | 1
  /** when a goods that isn't on sale yet will be, "yyyy-MM-dd hh:mm:ss" */
  estimatedShelfTime: string | null
  /** day of the next delivery into stock */
  replenishmentDate: string | null

  placeLeastPieces: number | null
  placeIncrType: '0' | '1' | ''
  logisticsLeastPieces: number | null
  /** hours until an unpaid order lapses */
  invalidDuration: number
  /** days in which a case may be opened */
  afterSaleTimeLimit: number
  afterSaleWtjTimeLimit: number

  goodsSpecifications: string
  goodsOrigin: string
  goodsPacking: string
  goodsExp: string
  goodsIntroduce: string
  /** a course about it */
  courseId: number | null
  recommendedCopywriter: string
  giveLoves: string
  cornerMarkCopywriter: string
  supportExpress: string
  goodsDelivery: string
  /** name of its `freightRules` */
  freight: string
  presaleInstructions: string
  aftersaleInstructions: string
  /** counts in the statistics, in the monthly ranking */
  countNum: 0 | 1
  shareNum: 0 | 1
  /** fields that only its merchant's form reads, as they were sent */
  form: Record<string, unknown>
}

export function goods(
  id: number,
  goodsName: string,
  [retailPrice, specialAgentPrice, exclusiveAgentPrice]: [retail: number, shopkeeper: number, distributor: number],
  stock: number | null,
  goodsCategoryId: number,
  more: Partial<Goods> = {},
): Goods {
  // the name in the address tells what to draw
  const drawn = (kind: string) => picture(`${kind}/${encodeURIComponent(goodsName.replaceAll(' ', ''))}-${id}.png`)
  const [name, ...details] = goodsName.split(' ')
  const specification = details.at(-1) ?? goodsName
  const goodsOrigin = originOf(goodsName)
  const supplierId = supplierAt(goodsOrigin)
  const { fresh, keeps, packing } = habitsOf(goodsName)
  return {
    id, goodsName, goodsType: 1, goodsTypeNew: 0, deliveries: 1,
    goodsCategorySpecId: null, goodsCategorySpecAlias: '', parts: [], goodsSubDS: [], vmInternationalGoodsFlag: false, roziZone: false,
    goodsCategoryId, subCategoryId: null, tagCategoryIds: [], supplierId,
    goodsImageUrl: drawn('goods'), goodsExplosivesImageUrl: drawn('wide'),
    whiteBackgroundImageUrl: drawn('cut'), vlShareImage: drawn('share'),
    retailPrice, specialAgentPrice, exclusiveAgentPrice, deductionPercentage: 0,
    stock, preStock: null, saleFlag: 1, showFlag: 1, estimatedShelfTime: null, replenishmentDate: null,
    placeLeastPieces: null, placeIncrType: '', logisticsLeastPieces: null,
    invalidDuration: 24, afterSaleTimeLimit: 2, afterSaleWtjTimeLimit: 7,
    goodsSpecifications: specification, goodsOrigin, goodsPacking: packing, goodsExp: keeps,
    goodsIntroduce: `${name}${details.length ? `（${details.join('，')}）` : ''}：${fresh}，坏了包赔。`,
    recommendedCopywriter: fresh.split('，')[0]!, giveLoves: '', cornerMarkCopywriter: '',
    supportExpress: '中通快递，圆通速递（不到乡镇）', goodsDelivery: `${warehouses[supplierId]}，每天17:00前付款，最晚次日发出`, freight: 'free',
    presaleInstructions: '分批发货，遇恶劣天气顺延一天。',
    aftersaleInstructions: '签收后48小时内凭照片申请，按坏损数量赔付。',
    countNum: 1, shareNum: 1, courseId: null, form: {},
    ...more,
  }
}
