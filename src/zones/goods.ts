import { toGoods, type GoodsListItem } from '@/home'
import { flag, number, text } from '@/core/values/record'

/** A goods of a zone or of the hot list. */
export interface ZoneGoodsRow extends GoodsListItem {
  /** nothing is left to order, now or ahead */
  isGone: boolean
  estimatedShelfTime: string
  labelName: string
}

/** As the server sends it: whether all specs are sold out is told apart from the stock. */
export interface SentGoods extends GoodsListItem {
  preStock?: number | string | null
  sellOutFlag?: boolean | number | null
  estimatedShelfTime?: string | null
  labelName?: string | null
}

export function toZoneGoods(sent: SentGoods): ZoneGoodsRow {
  const goods = toGoods(sent)
  const knowsSpecs = goods.goodsType === 2 && sent.sellOutFlag !== undefined && sent.sellOutFlag !== null
  // promised beyond the stock: sold out
  const left = goods.stock === null ? null : Math.max(0, goods.stock)
  const stock = !knowsSpecs ? left : flag(sent.sellOutFlag) ? 0 : left || null
  return { ...goods, stock, isGone: stock === 0 || number(sent.preStock, 1) <= 0, estimatedShelfTime: text(sent.estimatedShelfTime), labelName: text(sent.labelName) }
}
