import { sameId, text, type Id } from '@/core/values/record'

export interface GoodsName {
  goodsId: Id
  name: string
}

/** What else the server knows a picked person, or goods from a ranking, by. */
interface Origin {
  specialId: Id
  goodsId: Id
  phone: string
}

/** Whom a list shows: those who have to do with some goods, or those with a name. */
export interface Search {
  role: 'goods' | 'people'
  text: string
  /** chosen goods, in the order they were ticked */
  goods: GoodsName[]
  /** counts only while everything else is as it came */
  origin?: Origin & { cameWith: string }
}

export const mostGoods = 20

export const emptySearch = (role: Search['role'] = 'goods'): Search => ({ role, text: '', goods: [] })

const shape = ({ role, text: words, goods }: Search) => JSON.stringify([role, words, goods.map(({ goodsId }) => text(goodsId))])
const from = (search: Search, origin: Origin): Search => ({ ...search, origin: { ...origin, cameWith: shape(search) } })

/** A ranking has opened the list for one of its goods. */
export function searchFor({ keyword = '', goodsId = '', searchResult = goodsId }: Partial<Record<string, string>>): Search {
  if (!keyword) return emptySearch()
  return from({ role: 'goods', text: keyword, goods: searchResult ? [{ goodsId: searchResult, name: keyword }] : [] }, { specialId: '', goodsId, phone: '' })
}

export const searchForPerson = ({ name, ...origin }: Origin & { name: string }) => from({ ...emptySearch('people'), text: name }, origin)

export const isChosen = ({ goods }: Search, { goodsId }: GoodsName) => goods.some((one) => sameId(one.goodsId, goodsId))

export function withGoods(search: Search, { goodsId, name }: GoodsName): Search {
  if (isChosen(search, { goodsId, name }) || search.goods.length >= mostGoods) return search
  return { ...search, goods: [...search.goods, { goodsId, name }] }
}

/** Words that only served to find the goods go with the last of them: nobody is called so. */
export function withoutGoods(search: Search, { goodsId }: GoodsName): Search {
  const goods = search.goods.filter((one) => !sameId(one.goodsId, goodsId))
  return { ...search, goods, text: goods.length ? search.text : '' }
}

/** What keeps it from being searched; "" for nothing. */
export const searchProblem = ({ role, text: words, goods }: Search) =>
  role === 'goods' && words && !goods.length ? '请点击下方匹配的商品，选中后再进行搜索' : ''

export function searchQuery(search: Search) {
  const { origin, text: keyword, goods } = search
  const { specialId = '', goodsId = '', phone = '' } = origin?.cameWith === shape(search) ? origin : {}
  return { keyword, specialId, goodsId, goodsIdList: goods.map((one) => one.goodsId), phone }
}

/** A name in pieces, those marked that are what was typed, whatever its letter case. */
export function markedPieces(name: string, typed: string): { text: string; hit: boolean }[] {
  const pieces: { text: string; hit: boolean }[] = []
  const words = typed.toLowerCase()
  const add = (piece: string, hit: boolean) => piece && pieces.push({ text: piece, hit })
  let at = 0
  for (let hit = words ? name.toLowerCase().indexOf(words) : -1; hit >= 0; hit = name.toLowerCase().indexOf(words, at)) {
    add(name.slice(at, hit), false)
    add(name.slice(hit, hit + words.length), true)
    at = hit + words.length
  }
  add(name.slice(at), false)
  return pieces
}
