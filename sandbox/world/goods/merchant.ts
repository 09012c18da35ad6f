import type { GoodsRecord } from '../../../src/goods/record'
import { Refusal } from '../../server/answer'
import type { World } from '..'
import { firstLevels } from './categories'
import { goods } from '.'
import { goods as made, type Goods } from './record'
import { shippingTemplates } from './templates'

/** What the merchants' form sends: the whole record, as typed. */
export type SentGoods = Partial<{ [K in keyof GoodsRecord]: unknown }> & Record<string, unknown>

const numberOrNone = (value: unknown) => (value === null || value === undefined || value === '' ? null : Number(value))
const text = (value: unknown) => (value === null || value === undefined ? '' : String(value))

/** Fields that the form and the table share, in the form that the table has them. */
const texts = [
  'goodsName', 'goodsImageUrl', 'goodsExplosivesImageUrl', 'vlShareImage', 'goodsSpecifications', 'goodsOrigin', 'goodsPacking', 'goodsExp',
  'goodsIntroduce', 'giveLoves', 'supportExpress', 'goodsDelivery', 'presaleInstructions', 'aftersaleInstructions',
] as const
const counts = ['retailPrice', 'specialAgentPrice', 'exclusiveAgentPrice', 'deductionPercentage', 'invalidDuration', 'afterSaleTimeLimit', 'afterSaleWtjTimeLimit', 'countNum', 'shareNum'] as const
const numbers = ['stock', 'preStock', 'placeLeastPieces', 'logisticsLeastPieces', 'courseId'] as const

/** No form shows these, and yet every goods has them. */
const unshown = { typeName: '', serverId: '', logisticsTemplateId: '', logisticsTemplateName: '', restricted: '', goodsBatchNo: '' }

/** What is nothing is stored as null. */
const orNull = <T extends object>(stored: T) => Object.fromEntries(Object.entries(stored).map(([key, value]) => [key, value === '' ? null : value as unknown])) as T

/** A goods as its merchant's form reads it. */
export function merchantGoods(world: World, one: Goods) {
  const { form, freight, deliveries, subCategoryId, goodsCategoryId, supplierId, ...rest } = one
  const template = shippingTemplates(world).find((each) => each.freight === freight)
  const sub = firstLevels(world).flatMap(({ subs }) => subs).find(({ id }) => id === subCategoryId)
  return orNull({
    ...rest,
    parentGoodsCategoryId: goodsCategoryId,
    goodsCategoryId: subCategoryId,
    goodsCategoryName: sub?.name ?? '',
    shippingTemplateId: template?.id ?? null,
    shippingTemplateName: template?.templateName ?? '',
    supplierIds: [supplierId],
    // announced, and nothing of it can be ordered ahead
    preStock: one.preStock ?? (one.estimatedShelfTime ? 0 : null),
    mainFigureImage: one.goodsExplosivesImageUrl,
    goodsLevel: 0, goodsConsumer: '1', goodsAgent: '1', goodsSort: 0, linePrice: 0, piecesLimitFlag: false,
    ...(one.goodsTypeNew ? { firstSendBegin: 1, firstSendEnd: 7, sendCycle: 7, sendCount: deliveries, dailyMaxSendPieces: 200 } : {}),
    ...unshown, ...form,
  })
}
const isTyped = (ids: unknown) => !ids || (Array.isArray(ids) && ids.every((id) => typeof id === 'number'))

/** Both levels, where the first has a second below it. */
export function categoriesOf(world: World, { parentGoodsCategoryId, goodsCategoryId }: SentGoods) {
  const category = firstLevels(world).find(({ id }) => id === Number(parentGoodsCategoryId))
  const sub = category?.subs.find(({ id }) => id === Number(goodsCategoryId))
  if (!category || (category.subs.length && !sub)) throw new Refusal('E002', '商品类别不存在')
  return { goodsCategoryId: category.id, subCategoryId: sub?.id ?? null }
}

/** Stores what the form sends; a new goods is not on sale yet. */
export function saveMerchantGoods(world: World, sent: SentGoods): Goods {
  const all = goods(world)
  const missing = (['goodsName', 'goodsImageUrl', 'parentGoodsCategoryId'] as const).find((key) => !sent[key])
  if (missing) throw new Refusal('E002', `${missing}不能为空`)
  const wrong = [sent.supplierIds, sent.labelIds, sent.topicIds].every(isTyped) ? Object.keys(unshown).find((key) => !(key in sent)) : 'ID'
  if (wrong) throw new Refusal('E002', `${wrong}格式不正确`)
  const categories = categoriesOf(world, sent)

  const before = sent.id ? all.get(text(sent.id)) : undefined
  const one = before ?? made(all.nextId(), text(sent.goodsName), [0, 0, 0], null, categories.goodsCategoryId, { saleFlag: 0 })
  for (const key of texts) if (key in sent) one[key] = text(sent[key])
  for (const key of counts) if (key in sent) Object.assign(one, { [key]: Number(sent[key] ?? 0) })
  for (const key of numbers) if (key in sent) Object.assign(one, { [key]: numberOrNone(sent[key]) })
  one.preStock ||= null

  const template = shippingTemplates(world).find(({ id }) => id === Number(sent.shippingTemplateId))
  const shelfTime = text(sent.estimatedShelfTimeStr)
  const subGoods = (sent.goodsSubDS as { subName: string; ratio: string }[] | undefined ?? []).filter(({ subName }) => subName)
  Object.assign(one, {
    ...categories,
    supplierId: Number((sent.supplierIds as unknown[] | undefined)?.[0] ?? one.supplierId),
    goodsTypeNew: Number(sent.goodsTypeNew) === 1 ? 1 : 0,
    deliveries: Number(sent.sendCount) || 1,
    freight: template?.freight ?? one.freight,
    placeIncrType: text(sent.placeIncrType) as Goods['placeIncrType'],
    replenishmentDate: text(sent.replenishmentDate) || null,
    estimatedShelfTime: shelfTime ? `${shelfTime}:00` : null,
    goodsSubDS: subGoods.map((part, i) => ({ id: i + 1, goodsId: one.id, subName: part.subName, ratio: Number(part.ratio) })),
    form: onlyInForm({ ...one.form, ...sent }, one),
  } satisfies Partial<Goods>)
  all.add(one)
  return one
}

/** What nobody but the form reads. */
function onlyInForm(sent: SentGoods, one: Goods) {
  const known = new Set<string>([
    ...Object.keys(one), 'parentGoodsCategoryId', 'goodsCategoryName', 'shippingTemplateId', 'shippingTemplateName', 'estimatedShelfTimeStr', 'mainFigureImage',
    // done with this save
    'recoverNum', 'isRecover', 'isChangeStock', 'preStockChanged',
  ])
  return Object.fromEntries(Object.entries(sent).filter(([key]) => !known.has(key)))
}
