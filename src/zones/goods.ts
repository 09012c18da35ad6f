import { toGoods, type GoodsListItem } from '@/home'
import { flag, text } from '@/core/record'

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

const isNothing = (value: unknown) => value !== null && value !== undefined && value !== '' && Number(value) === 0

export function toZoneGoods(sent: SentGoods): ZoneGoodsRow {
  const goods = toGoods(sent)
  const knowsSpecs = goods.goodsType === 2 && sent.sellOutFlag !== undefined && sent.sellOutFlag !== null
  const stock = !knowsSpecs ? goods.stock : flag(sent.sellOutFlag) ? 0 : goods.stock || null
  return { ...goods, stock, isGone: isNothing(sent.preStock) || isNothing(sent.stock), estimatedShelfTime: text(sent.estimatedShelfTime), labelName: text(sent.labelName) }
}
