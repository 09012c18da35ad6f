import { $http } from '@/core/http'
import type { GoodsListItem } from '../goods/api'

/** What a category is divided into: sub-categories, and tags that cut across them. */
export interface Section {
  id: number | string
  name: string
  isTag?: boolean
}

export async function getSections(goodsCategoryId: number | string): Promise<Section[]> {
  const path = `/api/goods/subCategoryList/orderImport?goodsCategoryId=${goodsCategoryId}`
  const { data } = await $http.get<{ tagCategoryList?: Section[] | null; subCategoryList?: Section[] | null } | null>(path)
  const tags = (data?.tagCategoryList ?? []).map(({ id, name }) => ({ id, name, isTag: true }))
  return [...tags, ...(data?.subCategoryList ?? [])]
}

export interface GoodsFilter {
  keyword: string
  goodsCategoryId: number | string
  subCategoryId: number | string
  tagCategoryId: number | string
}

/** One page of the goods that can be imported now. */
export async function getImportGoods(page: { number: number; size: number }, filter: GoodsFilter) {
  const params = { saleFlag: 1, ...filter, pageNo: page.number, pageSize: page.size }
  const { data } = await $http.get<{ list?: GoodsListItem[] | null } | null>('api/goods/list/orderImport', { params })
  return data?.list ?? []
}
