import { isPlusSign } from '@/core/servers/settings'
import type { GoodsRecord } from '../record'
import { asItCame } from '@/core/values/asItCame'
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
const unlessPlusSign = (address: string) => (isPlusSign(address) ? '' : address)

/** The record as the server takes it: the whole goods as it came, but for what was changed and what follows from it. */
export function toSend(checked: Sent) {
  const { kind, mode, goods, loaded, names, subCategoryId, templateName, isSortable } = checked
  const kept = asItCame(goods, loaded)
  const isLimited = ['1', '2'].includes(goods.piecesLimitFlag1)
  const isTouched = (field: keyof GoodsRecord) => goods[field] !== loaded[field]
  const days = (field: 'afterSaleTimeLimit' | 'afterSaleWtjTimeLimit') => (goods[field] || isTouched(field) ? whole(goods[field]) : kept[field])
  /** with a least number, orders grow freely where nothing is stored */
  const increase = (type: 'placeIncrType' | 'logisticsIncrType') => kept[type] || goods[type]
  const sent = {
    ...kept,
    ...names,
    goodsType: 1,
    wuhanShippingFlag: 0,
    vlShareImage: unlessPlusSign(kept.vlShareImage),
    goodsCategoryId: subCategoryId ?? kept.goodsCategoryId,
    goodsProportion: ratioState(goods),
    shippingTemplateName: templateName,
    // a copy keeps the place of its original; others that can't have one lose it
    goodsSort: (isSortable || mode === 'copy') && goods.goodsSort ? kept.goodsSort : '0',
    ...limitsToSend(checked, isLimited, kept),
    placeIncrType: goods.placeLeastPieces && increase('placeIncrType'),
    oldplaceIncrType: increase('placeIncrType'),
    logisticsIncrType: goods.logisticsLeastPieces && increase('logisticsIncrType'),
    oldlogisticsIncrType: increase('logisticsIncrType'),
    ...(isTouched('stock') ? { stock: whole(goods.stock) } : {}),
    isChangeStock: Number(whole(goods.stock) !== whole(loaded.stock)),
    beforeEditStock: mode === 'add' ? '' : whole(loaded.stock),
    afterSaleTimeLimit: days('afterSaleTimeLimit'),
    afterSaleWtjTimeLimit: days('afterSaleWtjTimeLimit'),
    // what an earlier save has set free is done with
    recoverNum: goods.recoverNum,
    ...(goods.recoverNum ? { isRecover: goods.isRecover } : {}),
    ...(mode === 'copy' ? { id: '', goodsCategorySpecId: '' } : {}),
  }
  if (kind === 'periodic') return { ...sent, goodsTypeNew: 1, ...ownFreight(kept, mode === 'edit') }
  return {
    ...sent,
    ...(mode === 'copy' ? { combinationId: '' } : {}),
    goodsExplosivesImageUrl: unlessPlusSign(kept.goodsExplosivesImageUrl),
    ...(isTouched('preStock') ? { preStock: whole(goods.preStock) } : {}),
    ...(isTouched('warningStock') ? { warningStock: whole(goods.warningStock) } : {}),
    preStockChanged: whole(goods.preStock) !== whole(loaded.preStock),
    ...(isTouched('replenishmentDate') ? { replenishmentDateStr: goods.replenishmentDate } : {}),
    // the moment travels as a text of its own
    estimatedShelfTimeStr: goods.estimatedShelfTimeStr || kept.estimatedShelfTimeStr,
    estimatedShelfTime: null,
  }
}

function limitsToSend({ goods, loaded }: Checked, isLimited: boolean, kept: GoodsRecord) {
  // a rule that this form doesn't know stays
  if (!goods.piecesLimitFlag1) return {}
  const isTouched = JSON.stringify([goods.piecesLimitFlag1, goods.goodsLimitList]) !== JSON.stringify([loaded.piecesLimitFlag1, loaded.goodsLimitList])
  return { piecesLimitFlag1: goods.piecesLimitFlag1, piecesLimitFlag: isLimited, goodsLimitList: !isLimited ? [] : isTouched ? filledLimits(goods.goodsLimitList) : kept.goodsLimitList }
}

/** Freight rules of its own make a new goods independent of the template they were made from. */
function ownFreight({ shippingTemplate }: GoodsRecord, isStored: boolean) {
  if (!shippingTemplate) return {}
  const own = { ...shippingTemplate, setUpdateDate: '' }
  return isStored ? { shippingTemplate: own } : { shippingTemplate: { ...own, id: '' }, shippingTemplateId: '' }
}
