import { $http } from '@/core/servers/http'
import { count, id, list, record, text, type Id } from '@/core/values/record'
import { toGoods, type GoodsListItem } from '../goods/api'

const get = <T>(path: string) => $http.get<T | null>(path).then(({ data }) => data ?? undefined)

/** Terms that take turns in the search field. */
export const getSearchTerms = async () => list(await get<string[]>('/order/getSearchTerms?type=1'), text)

export type TopTab = ReturnType<typeof toTopTab>
const toTopTab = record({
  /** 0 text, 1 picture */
  tabType: count,
  tabTitle: text, tabPicUrl: text, jumpLink: text,
})
export const getTopTabs = async () => {
  const tabs = list(await get<TopTab[]>('/api/topTab/findList?position=2'), toTopTab)
  return tabs.length ? tabs : undefined
}

type CellGoods = ReturnType<typeof toCellGoods>
const toCellGoods = record({ whiteBackgroundImageUrl: text, retailPrice: text })

/** A tile that leads to a theme zone, or a picture that leads anywhere. */
export type Cell = ReturnType<typeof toCell>
const toCell = record({
  /** 0 goods, 1 picture */
  cellContentType: count,
  stylePreset: count, cellName: text, cellSubtitle: text, zoneId: id, picUrl: text, jumpLink: text,
  goodsList: (goods: CellGoods[]) => list(goods, toCellGoods),
})
export interface CellFloor {
  timedFloorStyleList: Cell[]
}
export const getCellFloor = async () => list((await get<CellFloor>('/api/goods/cellFloor?position=4'))?.timedFloorStyleList, toCell)

const goodsOf = (goods: GoodsListItem[]) => list(goods, toGoods)

/** Goods of one part of the day, breakfast or dinner. */
export type TimedFloor = ReturnType<typeof toTimedFloor>
const toTimedFloor = record({
  goodsList: goodsOf,
  /** 1 breakfast, 2 dinner, 0 with an icon of its own */
  stylePreset: count,
  picUrl: text, floorName: text, floorNameBackgroundColor: text,
})
export const getTimedFloor = async () => {
  const floor = await get<TimedFloor>('/api/goods/timedFloor?position=4')
  return floor && toTimedFloor(floor)
}

export type HotGoods = ReturnType<typeof toHotGoods>
const toHotGoods = record({
  id,
  /** 1: the list may be shared */
  shareFlag: count,
  goodsList: goodsOf,
})
export type Day = 'today' | 'tomorrow'
export const getHotGoods = async (day: Day) => {
  const hot = await get<HotGoods>(`api/goods/mainPushNew/${day}`)
  return hot && toHotGoods(hot)
}

export type Category = ReturnType<typeof toCategory>
const toCategory = record({ id, name: text })
export const getCategories = async () => list(await get<Category[]>('/api/goods/goodsCategoryList/orderImport'), toCategory)

export interface GoodsPage {
  list: GoodsListItem[]
  count: number
}
/** One page of the feed: of a category, of all for "", or of what a keyword finds. */
export const getGoods = async (page: { number: number; size: number }, { goodsCategoryId = '' as Id, keyword = '' } = {}) => {
  const params = { saleFlag: 1, keyword, goodsCategoryId, pageNo: page.number, pageSize: page.size }
  const { data } = await $http.get<GoodsPage | null>('api/goods/list/orderImportNew', { params })
  return { rows: goodsOf(data?.list ?? []), count: count(data?.count) }
}
