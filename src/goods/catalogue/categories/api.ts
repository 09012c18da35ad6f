import { $http, tryAgain } from '@/core/servers/http'
import { orDone } from '@/core/servers/orDone'
import { count, id, list, record, text, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

/** Of the second level: it stands below another one, `pid`. */
export type Category = ReturnType<typeof toCategory>
export interface CategoryPage {
  data: Category[]
  total: number
}
const toCategory = record({ id, name: text })

export async function findCategories(page: Page<Category>, { category, name }: { category: Id; name: string }) {
  const params = { name, pid: category || undefined, pageNo: page.number, level: 2 }
  const { data } = await $http.get<CategoryPage | null>('/api/goods/goodsCategoryList', { params })
  return { rows: list(data?.data, toCategory), count: count(data?.total) }
}

export type CategoryEntry = ReturnType<typeof toEntry>
const toEntry = record({ pid: text, name: text })
export const readCategory = async (categoryId: Id) =>
  toEntry((await $http.get<CategoryEntry>('/api/goods/goodsCategory', { params: { id: categoryId } })).data)

export const addCategory = ({ pid, name }: CategoryEntry) => $http.post('/api/goods/addGoodsCategory', { pid, name })
export const changeCategory = (categoryId: Id, { pid, name }: CategoryEntry) =>
  orDone(() => $http.post('/api/goods/updateGoodsCategory', { id: categoryId, pid, name }, { unanswered: tryAgain }))
