import { sameId, type Id } from '@/core/values/record'
import type { GoodsRecord } from '../record'
import { templateLabel, type Choice, type Tick } from './api'
import type { GoodsChoices } from './choices'
import { limitRules, type GoodsRow, type TicksKey } from './rows'
import type { GoodsSheet } from './sheet'

const labelOf = (all: { value: string | number; label: string }[], value: string | number) =>
  all.find((one) => one.value === value)?.label ?? ''

/** In the order of the ids; an id without a name is left out. */
export const namesOf = (ids: Id[], all: Tick[]) =>
  ids.map((id) => all.find(({ value }) => sameId(value, id))?.label).filter(Boolean).join()

/** Suppliers stand in the order of their list. */
export const supplierNames = (ids: Id[], all: Tick[], joint = ',') =>
  all.filter(({ value }) => ids.some((id) => sameId(id, value))).map(({ label }) => label).join(joint)

export const choicesFor = (field: TicksKey, { suppliers, labels, topics }: GoodsChoices) =>
  ({ supplierIds: suppliers, labelIds: labels, topicIds: topics })[field]

/** The template's name with its id, from the list or as stored. */
export function templateName({ shippingTemplateId, shippingTemplateName }: GoodsRecord, templates: Choice[]) {
  if (!shippingTemplateId) return shippingTemplateName
  const listed = labelOf(templates, shippingTemplateId)
  return listed || (shippingTemplateName.includes('ID') ? shippingTemplateName : templateLabel(shippingTemplateName, shippingTemplateId))
}

export const ratioState = ({ goodsSubDS }: GoodsRecord) => (goodsSubDS.length ? '已设置' : '未设置')

/** What a row says of the goods; "" where there is nothing yet. */
export function shownValue(row: GoodsRow, { goods, choices, sort, isFixed }: GoodsSheet): string {
  switch (row.control) {
    case 'name': return goods.goodsName
    case 'ratios': return ratioState(goods)
    case 'category': return labelOf(choices.categories.all, goods.parentGoodsCategoryId)
    case 'subCategory': return goods.goodsCategoryName
    case 'template': return templateName(goods, choices.templates.all)
    case 'stock': return goods.stock
    case 'sort': return sort.value.editable && Number(goods.goodsSort) ? goods.goodsSort : ''
    case 'live': return labelOf(choices.lives.all, goods.liveUrl)
    case 'limits': return labelOf(limitRules, goods.piecesLimitFlag1)
    case 'recovered': return String(goods.recoverStock)
    case 'audience': return ''
    case 'ticks':
      if (row.field === 'supplierIds') return supplierNames(goods.supplierIds, choices.suppliers.all, isFixed ? ',' : '，')
      return namesOf(goods[row.field], choicesFor(row.field, choices).all)
    case 'options': return labelOf(row.options, goods[row.field])
    case 'percentage': return labelOf(row.options, goods.deductionPercentage)
    case 'words': {
      const text = goods[row.field]
      return row.cut && text.length > row.cut ? `${text.slice(0, row.cut)}...` : text
    }
    case 'picker':
      if (row.field !== 'relatedList') return goods[row.field]
      return goods.relatedList.length ? `共${goods.relatedList.length}件` : ''
    default: return goods[row.field]
  }
}
