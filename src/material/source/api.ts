import { Failure, $http, tryAgain, type Query } from '@/core/servers/http'
import { count, flag, id, list, number, record, text, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

/** A goods for which merchants keep material. */
export type SourceGoods = ReturnType<typeof toGoods>
const toGoods = record({ id, goodsName: text, goodsPicPath: text, goodsCategoryId: id, newFlag: flag, topFlag: count, releaseTime: text })

export async function listSourceGoods({ number: pageNo }: Page<unknown>, query: Query) {
  const { data } = await $http.get<{ data: SourceGoods[] | null; total: number } | null>('/api/source/goodsList', { params: { ...query, pageNo } })
  return { rows: list(data?.data, toGoods), total: count(data?.total) }
}

type Category = ReturnType<typeof toCategory>
const toCategory = record({ goodsCategoryId: id, goodsCategoryName: text })
export async function listCategories() {
  const { data } = await $http.get<Category[] | null>('/api/source/goodsCategoryList', { params: { pid: 0 } })
  return list(data, toCategory)
}
/** Categories to choose from in the form. */
export async function listCategoryOptions() {
  const { data } = await $http.get<{ data: { id: Id; name: string }[] | null } | null>('api/goods/sourceGoodsCategoryList', { params: { pid: 0, level: 1 } })
  return list(data?.data, (category) => ({ value: text(category.id), label: text(category.name) }))
}

/** A goods of the library as its form edits it. */
export type StoredGoods = ReturnType<typeof toStoredGoods>
const topText = (top: unknown) => (flag(top) ? '1' : '0')
const toStoredGoods = record({ id, goodsName: text, goodsCategoryId: text, goodsImageUrl: text, topFlag: topText })
export async function getSourceGoods(goodsId: Id) {
  const { data } = await $http.get<StoredGoods | null>('/api/source/getGoods', { params: { id: goodsId } })
  if (!data) throw new Failure({ message: '商品不存在' })
  return toStoredGoods(data)
}
/** Sent twice, they do no harm; what is new is saved once by its form. */
const again = { unanswered: tryAgain }
export const saveSourceGoods = async ({ id, goodsCategoryId, goodsName, goodsImageUrl, topFlag }: StoredGoods) =>
  void (await $http.post('/api/source/saveGoods', { id, goodsCategoryId, goodsName, goodsImageUrl, topFlag }, again))
export const deleteSourceGoods = (goodsId: Id) => $http.post('/api/source/deleteGoods', { id: goodsId }, again)

/** A web page that shows a goods, as lists have it. */
export type SourceLink = ReturnType<typeof toLink>
const toLink = record({
  id, sourceTitle: text, newFlag: flag, topFlag: count, updateDate: text,
  /** of its labels, joined by "，" */
  tagNames: text,
})
export async function listLinks({ number: pageNo }: Page<unknown>, query: Query) {
  const { data } = await $http.get<SourceLink[] | null>('/api/source/list', { params: { ...query, pageNo } })
  return list(data, toLink)
}

/** The same as its form edits it. */
export type StoredLink = ReturnType<typeof toStoredLink>
const toStoredLink = record({
  id: (own: Id | null): Id | null => id(own),
  sourceTitle: text, sourceUrl: text, goodsCategoryId: id, sourceGoodsId: id, tagNames: text,
  tagIds: (ids: unknown) => list(ids as unknown[], (one) => number(one, 0)), topFlag: topText,
})
export async function getLink(linkId: Id) {
  const { data } = await $http.get<StoredLink | null>('/api/source/get', { params: { id: linkId } })
  if (!data) throw new Failure({ message: '素材不存在' })
  return toStoredLink(data)
}
export const saveLink = async (link: object) => void (await $http.post('/api/source/save', link, again))
export const deleteLink = (linkId: Id) => $http.post('/api/source/delete', { id: linkId }, again)

/** Labels for the links of a category: of one type, or "" for all. */
export async function listSourceLabels(query: { goodsCategoryId?: Id; labelType: number | ''; sourceGoodsId?: Id }) {
  const { data } = await $http.get<{ value: Id; label: string }[] | null>('/api/sourceLabel/list', { params: query })
  return list(data, (label) => ({ value: number(label.value, 0), label: text(label.label) }))
}
