import { toQuery } from '@/core/http'
import { settings } from '@/core/settings'
import type { GoodsPriceRecord, Id } from '../goods/api'

/** The import page of a goods on the platform's web site, for other members. */
export function importLink(id: Id | undefined, goodsType: Id | undefined, more: { goodsTypeNew?: string; shared?: boolean }, now = Date.now()) {
  const query = toQuery({
    id, goodsType, dateTime: Math.floor(now / 1000) * 1000,
    ...(more.shared && { from: 'baopin', appSource: 1 }),
    // without it, nobody could choose the days of a weekly delivery
    ...(more.goodsTypeNew === '1' && { goodsTypeNew: 1 }),
  })
  return `${settings.sites[0]}/import?${query}`
}

/** The id under which the mini program knows a goods. */
export const idInMiniProgram = ({ id, goodsType, standardGoodsId }: GoodsPriceRecord) =>
  (Number(goodsType) === 4 ? id : (standardGoodsId ?? id))
