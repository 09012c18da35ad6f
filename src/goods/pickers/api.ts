import { $http } from '@/core/servers/http'
import { id, list, record, text, type Id } from '@/core/values/record'
import type { RelatedGoods } from '../record'
import type { Choice } from '../form/api'

/** Every goods on sale, by its name. */
export async function listSaleGoods(): Promise<Choice[]> {
  const { data } = await $http.get<{ id: Id; goodsName: string }[] | null>('api/goods/listAllSaleGoods')
  return list(data, (goods) => ({ value: text(goods.id), label: text(goods.goodsName) }))
}

/** Related goods as an address carries them. */
export function parseRelated(itemList = ''): RelatedGoods[] {
  try {
    return list(JSON.parse(itemList || '[]') as RelatedGoods[] | null, record<RelatedGoods>({ toGoodsId: id, goodsName: text }))
  } catch {
    return []
  }
}
