import { $http } from '@/core/servers/http'
import { id, list, record, text, type Id } from '@/core/values/record'
import { toGoods, type GoodsListItem } from '../goods/api'

/** What a category is divided into: sub-categories, and tags that cut across them. */
export type Section = ReturnType<typeof toSection> & { isTag?: boolean }
const toSection = record({ id, name: text })

interface Sections {
  tagCategoryList: Section[] | null
  subCategoryList: Section[] | null
}
export async function getSections(goodsCategoryId: Id): Promise<Section[]> {
  const path = `/api/goods/subCategoryList/orderImport?goodsCategoryId=${goodsCategoryId}`
  const { data } = await $http.get<Sections | null>(path)
  const tags = list(data?.tagCategoryList, (tag) => ({ ...toSection(tag), isTag: true }))
  return [...tags, ...list(data?.subCategoryList, toSection)]
}

export interface GoodsFilter {
  keyword: string
  goodsCategoryId: Id
  subCategoryId: Id
  tagCategoryId: Id
}

/** One page of the goods that can be imported now. */
export async function getImportGoods(page: { number: number; size: number }, filter: GoodsFilter) {
  const params = { saleFlag: 1, ...filter, pageNo: page.number, pageSize: page.size }
  const { data } = await $http.get<{ list: GoodsListItem[] } | null>('api/goods/list/orderImport', { params })
  return list(data?.list, toGoods)
}
