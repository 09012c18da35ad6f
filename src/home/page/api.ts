import { $http } from '@/core/http'
import type { GoodsListItem } from '../goods/api'

const get = <T>(path: string) => $http.get<T | null>(path).then(({ data }) => data ?? undefined)

/** Terms that take turns in the search field. */
export const getSearchTerms = async () => (await get<string[]>('/order/getSearchTerms?type=1')) ?? []

export interface TopTab {
  /** 0 text, 1 picture */
  tabType: number | string
  tabTitle?: string
  tabPicUrl?: string
  jumpLink?: string | null
}
export const getTopTabs = async () => {
  const tabs = await get<TopTab[]>('/api/topTab/findList?position=2')
  return tabs?.length ? tabs : undefined
}

/** A tile that leads to a theme zone, or a picture that leads anywhere. */
export interface Cell {
  /** 0 goods, 1 picture */
  cellContentType: number | string
  stylePreset?: number | string
  cellName?: string
  cellSubtitle?: string | null
  goodsList?: { id?: number; whiteBackgroundImageUrl: string; retailPrice: number | string }[] | null
  zoneId?: number
  picUrl?: string
  jumpLink?: string | null
}
export interface CellFloor {
  timedFloorStyleList: Cell[] | null
}
export const getCellFloor = async () => (await get<CellFloor>('/api/goods/cellFloor?position=4'))?.timedFloorStyleList ?? []

/** Goods of one part of the day, breakfast or dinner. */
export interface TimedFloor {
  goodsList: GoodsListItem[] | null
  /** 1 breakfast, 2 dinner, 0 with an icon of its own */
  stylePreset: number | string
  picUrl?: string | null
  floorName: string
  floorNameBackgroundColor?: string | null
}
export const getTimedFloor = () => get<TimedFloor>('/api/goods/timedFloor?position=4')

export interface HotGoods {
  id: number | string
  /** 1: the list may be shared */
  shareFlag?: number | null
  goodsList: GoodsListItem[] | null
}
export type Day = 'today' | 'tomorrow'
export const getHotGoods = (day: Day) => get<HotGoods>(`api/goods/mainPushNew/${day}`)

export interface Category {
  id: number | string
  name: string
}
export const getCategories = async () => (await get<Category[]>('/api/goods/goodsCategoryList/orderImport')) ?? []

export interface GoodsPage {
  list?: GoodsListItem[] | null
  count: number
}
/** One page of the feed: of a category, of all for "", or of what a keyword finds. */
export const getGoods = async (page: { number: number; size: number }, { goodsCategoryId = '' as number | string, keyword = '' } = {}) => {
  const params = { saleFlag: 1, keyword, goodsCategoryId, pageNo: page.number, pageSize: page.size }
  const { data } = await $http.get<GoodsPage | null>('api/goods/list/orderImportNew', { params })
  return { rows: data?.list ?? [], count: data?.count ?? 0 }
}
