import { $http } from '@/core/http'
import { count, id, list, record, text, type Id } from '@/core/record'
import type { Page } from '@/ui/list/list'

/** Of the second level: it stands below another one, `pid`. */
export interface Category {
  id: Id
  name: string
}
export interface CategoryPage {
  data: Category[]
  total: number
}
const toCategory = record<Category>({ id, name: text })
const path = '/api/goods/goodsCategoryList'

/** Everything the platform sells stands below one of these. */
export async function listFirstLevel(): Promise<Category[]> {
  const { data } = await $http.get<CategoryPage | null>(path, { params: { pid: 0, level: 1 } })
  return list(data?.data, toCategory)
}

export async function listCategories(page: Page<Category>, { pid, name }: { pid?: Id; name: string }) {
  const { data } = await $http.get<CategoryPage | null>(path, { params: { name, pid: pid || undefined, pageNo: page.number, level: 2 } })
  return { rows: list(data?.data, toCategory), count: count(data?.total) }
}

/** The names that a first level has below it. */
export async function listNames(pid: Id): Promise<string[]> {
  const { data } = await $http.get<CategoryPage | null>(path, { params: { pid, level: 2 } })
  return list(data?.data, ({ name }) => text(name))
}

export interface CategoryEntry {
  pid: string
  name: string
}
export const readCategory = async (categoryId: Id) =>
  record<CategoryEntry>({ pid: text, name: text })((await $http.get<CategoryEntry>('/api/goods/goodsCategory', { params: { id: categoryId } })).data)

export const addCategory = ({ pid, name }: CategoryEntry) => $http.post('/api/goods/addGoodsCategory', { pid, name })
export const changeCategory = (categoryId: Id, { pid, name }: CategoryEntry) =>
  $http.post('/api/goods/updateGoodsCategory', { id: categoryId, pid, name })
