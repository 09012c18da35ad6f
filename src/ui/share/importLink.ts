import { toQuery } from '@/core/servers/http'
import type { Id } from '@/core/values/record'
import { settings } from '@/core/servers/settings'
import type { SharedGoods } from './goods'

type Linked = { [Key in keyof Pick<SharedGoods, 'id' | 'goodsType' | 'goodsTypeNew'>]?: Id | null }

/** Where anybody can import orders for a goods on the platform's web site. The time tells when it was shared, by the second. */
export function importLink({ id, goodsType, goodsTypeNew }: Linked, { shared = true } = {}) {
  const query = toQuery({
    id, goodsType, dateTime: Math.floor(Date.now() / 1000) * 1000,
    ...(shared && { from: 'baopin', appSource: 1 }),
    // without it, nobody could choose the days of a weekly delivery
    ...(Number(goodsTypeNew) === 1 && { goodsTypeNew: 1 }),
  })
  return `${settings.sites[0]}/import?${query}`
}
