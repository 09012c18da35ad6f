import { toQuery } from '@/core/http'
import type { GoodsListItem } from '../goods/api'

/** Where anybody can import orders for a goods on the platform's web site. The time tells when it was shared, by the second. */
export function importLink(site: string, { id, goodsType }: GoodsListItem) {
  const dateTime = Math.floor(Date.now() / 1000) * 1000
  return `${site}/import?${toQuery({ id, goodsType, dateTime, from: 'baopin', appSource: 1 })}`
}
