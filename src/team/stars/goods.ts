import type { StarGoods } from './api'

const isListed = ({ showFlag, saleFlag }: StarGoods) => showFlag !== 0 && saleFlag !== 0

/** What stands over the picture: why a goods can't be had, or when it comes again. */
export function statusOf(goods: StarGoods): string[] {
  const { goodsType, stock, sellOutFlag, replenishmentDate } = goods
  if (!isListed(goods)) return ['已下架']
  if (replenishmentDate) return stock === 0 ? ['预计补货', replenishmentDate] : []
  // of several specs, the server knows best
  const isSoldOut = goodsType === 2 && sellOutFlag !== undefined ? sellOutFlag : stock === 0
  return isSoldOut ? ['已售罄'] : []
}

export const canOrder = ({ stock, preStock }: StarGoods) => stock !== 0 && preStock !== 0

/** The pieces left; nothing where no number is to be shown. */
export const piecesLeft = (goods: StarGoods) => (isListed(goods) && goods.stock !== undefined ? Math.max(0, goods.stock) : undefined)
