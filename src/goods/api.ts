import { Failure, $http, tryAgain } from '@/core/servers/http'
import { id, list, record, text, type Id } from '@/core/values/record'
import { toGoodsRecord, type GoodsRecord } from './record'

/** What was asked for by its id. Without a record there is nothing to change, and without its id the change would become a second one. */
export function stored<T extends { id: Id }>(sent: T | null | undefined, asked: Id): T {
  if (!sent) throw new Failure({ message: '没有找到，可能已被删除' })
  return { ...sent, id: sent.id || asked }
}

const fetchGoods = async (goodsId: Id, from: 'getNew' | 'get' = 'getNew') =>
  stored((await $http.get<GoodsRecord | null>(`/api/goods/${from}`, { params: { id: goodsId, goodsType: 1 } })).data, goodsId)
/** `from` is the one call or the other: the periodic preview has its own. */
export const readGoods = async (...asked: Parameters<typeof fetchGoods>) => toGoodsRecord(await fetchGoods(...asked))
/** The same as a goods that isn't stored yet. */
export const copyGoods = async (goodsId: Id) => toGoodsRecord({ ...(await fetchGoods(goodsId)), id: '' })

/** What the moderation has found in one part of a goods. */
export type Finding = ReturnType<typeof toFinding>
const texts = (value: string[] | null) => list(value, text)
const toFinding = record({ field: text, suggestion: text, labels: texts, keywords: texts })

/** What the moderation has found: nothing in a goods that passes. Unset where it has checked nothing. */
export async function moderate(goods: object): Promise<Finding[] | undefined> {
  const { data } = await $http.post<Finding[] | null>('/api/goods/moderation', goods, { unanswered: '' }).catch((error: unknown) => {
    // whoever has to sign in first hasn't been told anything
    if (error instanceof Failure && error.code !== '401') return error as { data: unknown }
    throw error
  })
  return Array.isArray(data) ? list(data as Finding[], toFinding) : undefined
}

/** Resolves to what the server says about it. `stored`: the goods is there already, and the order side has to know. */
export async function saveGoods(goods: object, stored = false) {
  const { message, msg } = await $http.post('/api/goods/save', goods, { server: stored ? 'manage' : 'main', unanswered: tryAgain })
  return message || msg || '保存成功'
}

/** The goods of a name, on sale or not. */
export async function findGoods(keyword: string) {
  const found = await Promise.all([0, 1].map(async (saleFlag) => {
    const params = { saleFlag, keyword, goodsCategoryId: '', pageNo: 1, pageSize: 200 }
    const { data } = await $http.get<{ rows: { id: Id; goodsName: string }[] | null } | null>('/api/goods/managerList', { params })
    return list(data?.rows, (row) => ({ id: id(row.id), name: text(row.goodsName) }))
  }))
  return found.flat()
}
