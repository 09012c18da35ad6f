import { $http, tryAgain } from '@/core/servers/http'
import { orDone } from '@/core/servers/orDone'
import { count, flag, id, list, number, record, text, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

/** A goods in the merchants' lists. */
export type ManagedGoods = ReturnType<typeof toManaged>
const toManaged = record({
  id, goodsName: text, goodsImageUrl: text,
  /** 2 comes in several specs, 4 group of other goods */
  goodsType: (value) => number(value, 1),
  /** 1: delivered week by week */
  goodsTypeNew: count,
  showFlag: flag, saleFlag: flag, sales: count,
  /** unset: without limit */
  stock: (value) => number(value),
  /** the goods of several specs that it belongs to; goes back as it came */
  goodsCategorySpecId: (value: Id | null) => value ?? null,
})

export interface GoodsFilter {
  saleFlag: 0 | 1
  keyword: string
  category: Id
}
export async function listManaged(page: Page<ManagedGoods>, { saleFlag, keyword, category }: GoodsFilter) {
  const params = { saleFlag, keyword, goodsCategoryId: category, pageNo: page.number, pageSize: page.size }
  const { data } = await $http.get<{ rows: ManagedGoods[]; total: number } | null>('/api/goods/managerList', { params })
  return { rows: list(data?.rows, toManaged), count: count(data?.total) }
}

/** What a goods of several specs, or a group, is made of. */
export interface InnerGoods {
  goodsName: string
  innerGoods: ManagedGoods[]
}
export async function readInner(goodsId: Id, of: 'multi' | 'group'): Promise<InnerGoods> {
  const path = of === 'multi' ? '/api/goods/getManagerGoodsSpec' : '/api/goods/inner'
  const { data } = await $http.get<InnerGoods | null>(path, { params: { id: goodsId } })
  return { goodsName: text(data?.goodsName), innerGoods: list(data?.innerGoods, toManaged) }
}

type Named = Pick<ManagedGoods, 'id' | 'goodsName' | 'goodsCategorySpecId' | 'goodsType'>
const named = ({ id, goodsName, goodsCategorySpecId, goodsType }: Named) => ({ id, goodsName, goodsCategorySpecId, goodsType })

export const showGoods = (goods: Named, shown: boolean) => orDone(() => $http.post(`/api/goods/${shown ? 'show' : 'hide'}`, named(goods), { unanswered: tryAgain }))
/** Orders have to know at once what can be sold. */
export const sellGoods = (goods: Named, onSale: boolean) =>
  orDone(() => $http.post(`/api/goods/${onSale ? 'onSale' : 'offSale'}`, named(goods), { server: onSale ? 'manage' : 'main', unanswered: tryAgain }))

/** A goods on sale, as every member sees it. */
export type ListedGoods = ReturnType<typeof toListed>
const toListed = record({ id, goodsName: text, goodsImageUrl: text, stock: (value) => number(value) })

export const listOnSale = async () =>
  list((await $http.get<ListedGoods[] | null>('/api/goods/list', { params: { saleFlag: 1 } })).data, toListed)
