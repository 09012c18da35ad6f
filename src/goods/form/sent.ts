import { number } from '@/core/values/record'
import type { GoodsRecord } from '../api'
import type { Checked } from './checks'
import { filledLimits } from './limits'
import { ratioState } from './shown'

interface Sent extends Checked {
  kind: 'standard' | 'periodic'
  mode: 'add' | 'copy' | 'edit'
  /** what the rows show for their ids */
  names: Record<string, string>
}

const whole = (text: string) => (text === '' ? null : parseInt(text))
const wholeNumbers = ['stock', 'preStock', 'warningStock', 'afterSaleTimeLimit', 'afterSaleWtjTimeLimit'] as const

/** The record as the server takes it: the whole goods, with what follows from the fields that were typed. */
export function toSend({ kind, mode, goods, loaded, names, subCategoryId, templateName, isSortable }: Sent) {
  const isLimited = ['1', '2'].includes(goods.piecesLimitFlag1)
  const isStored = mode === 'edit'
  const sent = {
    ...goods,
    ...names,
    ...Object.fromEntries(wholeNumbers.map((field) => [field, whole(goods[field])])),
    goodsType: 1,
    wuhanShippingFlag: 0,
    goodsCategoryId: subCategoryId,
    goodsProportion: ratioState(goods),
    shippingTemplateName: templateName,
    linePrice: goods.linePrice || 0,
    // a copy keeps the place of its original; others that can't have one lose it
    goodsSort: (isSortable || mode === 'copy') && goods.goodsSort || '0',
    // a rule that this form doesn't know stays
    ...(goods.piecesLimitFlag1 ? { piecesLimitFlag: isLimited, goodsLimitList: isLimited ? filledLimits(goods.goodsLimitList) : [] } : {}),
    placeIncrType: goods.placeLeastPieces && goods.placeIncrType,
    logisticsIncrType: goods.logisticsLeastPieces && goods.logisticsIncrType,
    isChangeStock: Number(whole(goods.stock) !== whole(loaded.stock)),
    beforeEditStock: whole(loaded.stock),
    ...(mode === 'copy' ? { id: '', goodsCategorySpecId: '' } : {}),
  }
  if (kind === 'standard')
    return {
      ...sent,
      ...(mode === 'copy' ? { combinationId: '' } : {}),
      preStockChanged: number(goods.preStock, 0) !== number(loaded.preStock, 0),
      replenishmentDateStr: goods.replenishmentDate,
      // the moment travels in `estimatedShelfTimeStr`
      estimatedShelfTime: null,
    }
  return { ...sent, goodsTypeNew: 1, ...ownFreight(goods, isStored) }
}

/** Freight rules of its own make a new goods independent of the template they were made from. */
function ownFreight({ shippingTemplate }: GoodsRecord, isStored: boolean) {
  if (!shippingTemplate) return {}
  const own = { ...shippingTemplate, setUpdateDate: '' }
  return isStored ? { shippingTemplate: own } : { shippingTemplate: { ...own, id: '' }, shippingTemplateId: '' }
}
