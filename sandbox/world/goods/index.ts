import { room } from '..'
import { Refusal } from '../../server/answer'
import { dayFrom, dayOf, stamp } from '../calendar'
import type { Level } from '../people'
import { categories } from './categories'
import type { Goods } from './record'
import { allGoods } from './table'

export { suppliers } from './categories'
export { freightTo, serviceScope } from './freight'
export type { Goods } from './record'
export * from './views'

export interface GoodsFilter {
  keyword?: string
  goodsCategoryId?: string | number
  subCategoryId?: string | number
  tagCategoryId?: string | number
}

/** What can be ordered: lists, hot goods, specs, stock, reminders. The shapes that calls answer are in `views.ts`. */
export const goods = room((world) => {
  const all = new Map(allGoods(world).map((one) => [one.id, one]))
  const reminders = new Set(['10000002 2 1101'])

  const find = (id: number | string | undefined) => all.get(Number(id))
  const get = (id: number | string | undefined): Goods => {
    const found = find(id)
    if (!found) throw new Refusal('E001', '商品不存在')
    return found
  }
  const specs = (id: number | string | undefined) => [...all.values()].filter((one) => one.goodsCategorySpecId === Number(id))
  /** not on sale yet, but may be ordered ahead */
  const isPresale = (one: Goods) => one.preStock !== null && !!one.estimatedShelfTime && one.estimatedShelfTime > stamp(world.now())
  const fits = (one: Goods, { keyword = '', goodsCategoryId, subCategoryId, tagCategoryId }: GoodsFilter) =>
    one.goodsName.includes(keyword.trim()) &&
    (!goodsCategoryId || one.goodsCategoryId === Number(goodsCategoryId)) &&
    (!subCategoryId || one.subCategoryId === Number(subCategoryId)) &&
    (!tagCategoryId || one.tagCategoryIds.includes(Number(tagCategoryId)))

  return {
    all: () => [...all.values()],
    find,
    /** refuses an id that nobody has */
    get,
    specs,
    isPresale,
    add: (one: Goods) => void all.set(one.id, one),
    nextId: () => Math.max(...all.keys()) + 1,

    /** what members see in lists: taken down goods and single specs are left out, those on sale come first */
    listed: (filter: GoodsFilter = {}) =>
      [...all.values()]
        .filter((one) => one.showFlag && !one.goodsCategorySpecId && fits(one, filter))
        .sort((a, b) => b.saleFlag - a.saleFlag),

    categories: () => categories.map(({ id, name }) => ({ id, name })),
    belowCategory(id?: string | number) {
      const found = categories.find((one) => one.id === Number(id))
      return { tagCategoryList: found?.tags ?? [], subCategoryList: found?.subs ?? [] }
    },

    /** hot goods of a day: 0 today, 1 tomorrow, 2 … coming */
    hot: (days: number) => {
      const date = dayOf(dayFrom(world, days))
      return [...all.values()].filter((one) => one.hotDate === date && one.showFlag)
    },

    /** Pieces leave the stock, or return to it with a negative number. Refuses what isn't there. */
    take(one: Goods, pieces: number) {
      const key = isPresale(one) ? 'preStock' : 'stock'
      const left = one[key]
      if (left === null) return
      if (pieces > 0 && left < pieces) throw new Refusal('E003', '库存不足')
      one[key] = left - pieces
    },

    /** 1 sale reminder, 2 restock reminder */
    remind: (peopleId: number, id: number, noticeType: 1 | 2) => void reminders.add(`${peopleId} ${noticeType} ${get(id).id}`),
    isReminded: (peopleId: number, id: number, noticeType: 1 | 2) => reminders.has(`${peopleId} ${noticeType} ${id}`),

    /** first delivery dates to choose from, for a weekday (0 Sunday … 6 Saturday) */
    firstSendDays(weekDay: number): string[] {
      const ahead = (weekDay - dayFrom(world, 1).getDay() + 7) % 7
      return [0, 7, 14, 21].map((days) => dayOf(dayFrom(world, 1 + ahead + days)))
    },
  }
})

/** What a member of a level pays for one piece; visitors and others pay the retail price. */
export const priceFor = (one: Goods, level: Level | null | undefined) =>
  level === 3 ? one.specialAgentPrice : level ? one.exclusiveAgentPrice : one.retailPrice
