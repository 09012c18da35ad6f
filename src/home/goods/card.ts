import type { GoodsListItem, Notice } from './api'

/** For whom a card is drawn. */
export interface Viewer {
  /** 1 platform, 2 distributor, 3 shopkeeper; none for a visitor */
  level?: number | null
  starBalance?: number | null
  /** the member wants to see the price of the own level */
  showPrice?: boolean
}

type SaleState = 'onSale' | 'soldOut' | 'coming' | 'offShelf'

/** Whether a goods can be had; status, buttons and stock follow from it. */
function saleState(goods: GoodsListItem): SaleState {
  const flags = goods.saleFlag + goods.showFlag
  if (flags === 2) return goods.stock !== null && goods.stock <= 0 ? 'soldOut' : 'onSale'
  return flags === 1 && goods.preSaleTimeByFormat ? 'coming' : 'offShelf'
}

export const isListed = (goods: GoodsListItem) => ['onSale', 'soldOut'].includes(saleState(goods))

/** What stands over the picture, in a word. */
export const statusWord = (goods: GoodsListItem) =>
  ({ onSale: '', soldOut: '已售罄', coming: '即将上架', offShelf: '已下架' })[saleState(goods)]

/** The same in up to two lines, with the day on which that ends. */
export function statusLines(goods: GoodsListItem): string[] {
  switch (saleState(goods)) {
    case 'onSale': return []
    case 'soldOut': return goods.replenishmentDate ? ['预计补货', goods.replenishmentDate] : ['已售罄', '待补货']
    case 'coming': return ['预计开售', goods.preSaleTimeByFormat]
    case 'offShelf': return ['已下架']
  }
}

/** The pieces left, never less than none; nothing where no number is to be shown. */
export const stockLeft = (goods: GoodsListItem) =>
  isListed(goods) && goods.stock !== null ? Math.max(0, goods.stock) : undefined

export const takesStars = (goods: GoodsListItem, { level, starBalance }: Viewer) =>
  goods.starsDeduction && [2, 3].includes(Number(level)) && Number(starBalance) > 0

export const takesLogistics = (goods: GoodsListItem) =>
  isListed(goods) && goods.logisticsLeastPieces > 0 && goods.goodsTypeNew !== 1

interface LabelledPrice {
  label: string
  price: string
}

/** The price of the member's own level, where it is known and wanted. */
export function levelPriceOf({ levelPrice }: GoodsListItem, { level, showPrice }: Viewer): LabelledPrice | undefined {
  if (!showPrice || !Number(levelPrice)) return undefined
  return { label: { 2: '经销商价', 3: '掌柜价' }[Number(level)] ?? '', price: levelPrice }
}

/** The price that counts, and the retail price where it only stands beside it. */
export function pricesOf(goods: GoodsListItem, viewer: Viewer): { main?: LabelledPrice; retail?: string } {
  if (!viewer.showPrice) return { main: { label: '零售价', price: goods.retailPrice } }
  return { main: levelPriceOf(goods, viewer), retail: goods.retailPrice }
}

/** What a tap on a card asks for. */
export type CardAction = 'open' | 'ownOrder' | 'share' | 'logistics' | Notice

/** The one thing that can be done with a goods now; without `does` it has been done. */
export interface NextStep {
  text: string
  does?: CardAction
  /** leads to an order */
  order?: boolean
}

export function nextStep(goods: GoodsListItem): NextStep {
  if (!isListed(goods))
    return goods.saleNotice ? { text: '已设置开售提醒' } : { text: '开售提醒我', does: 'saleNotice' }
  if (saleState(goods) === 'soldOut')
    return goods.replenishmentNotice ? { text: '已设置补货提醒' } : { text: '补货提醒我', does: 'replenishmentNotice' }
  return { ...(goods.vmInternationalGoodsFlag ? { text: '自己下单', does: 'ownOrder' } : { text: '导入订单', does: 'open' }), order: true }
}
