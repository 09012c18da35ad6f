import { room } from '..'
import { Refusal } from '../../server/answer'
import { dayFrom, dayOf, stamp } from '../calendar'
import type { Level } from '../people'
import { firstLevels } from './categories'
import type { Goods } from './record'
import { allGoods, hotGoods } from './table'

export { firstLevels, suppliers, type Category } from './categories'
export { freightTo, palletFreight, scopeOfRules, serviceScope } from './freight'
export type { Goods } from './record'
export * from './views'
export { merchantGoods, saveMerchantGoods, type SentGoods } from './merchant'
export { membersOf, saveSpecialGoods, specialGoods, standardGoods } from './special'
export { logisticsTemplates, priceBy, shippingTemplates, type ShippingTemplate } from './templates'

export interface GoodsFilter {
  keyword?: string
  goodsCategoryId?: string | number
  subCategoryId?: string | number
  tagCategoryId?: string | number
}

/** What can be ordered: lists, hot goods, specs, stock, reminders. The shapes that calls answer are in `views.ts`. */
export const goods = room((world) => {
  const known = new Map(allGoods(world).map((one) => [one.id, one]))
  /** who wants to hear that a sale begins (1), or that there are pieces again (2), and when it came true */
  const reminders: { peopleId: number; noticeType: 1 | 2; id: number; time: string }[] = [{ peopleId: 10000002, noticeType: 2, id: 1101, time: '' }]
  const comeTrue = (noticeType: 1 | 2, goods: Goods, time: string) => {
    for (const one of reminders) if (!one.time && one.noticeType === noticeType && [goods.id, goods.goodsCategorySpecId].includes(one.id)) one.time = time
  }

  /** All goods, after what has come by now: sales that were announced, and what is in stock again. */
  function all() {
    const now = stamp(world.now())
    for (const one of known.values())
      if (one.estimatedShelfTime && one.estimatedShelfTime <= now) {
        const isAhead = one.preStock !== null
        comeTrue(1, one, one.estimatedShelfTime)
        Object.assign(one, { saleFlag: 1, estimatedShelfTime: null, preStock: null, stock: isAhead ? (one.stock ?? 0) + one.preStock! : one.stock })
        if (isAhead) Object.assign(one, { cornerMarkCopywriter: '', recommendedCopywriter: one.recommendedCopywriter.replace(/，[^，]*开售$/, '') })
      } else if (one.replenishmentDate && one.replenishmentDate <= now) {
        comeTrue(2, one, `${one.replenishmentDate} 09:00:00`)
        Object.assign(one, { replenishmentDate: null, stock: (one.stock ?? 0) + 200 })
      }
    return known
  }
  const find = (id: number | string | undefined) => all().get(Number(id))
  const get = (id: number | string | undefined): Goods => {
    const found = find(id)
    if (!found) throw new Refusal('E001', '商品不存在')
    return found
  }
  const specs = (id: number | string | undefined) => [...all().values()].filter((one) => one.goodsCategorySpecId === Number(id))
  /** not on sale yet, but may be ordered ahead */
  const isPresale = (one: Goods) => one.preStock !== null && !!one.estimatedShelfTime && one.estimatedShelfTime > stamp(world.now())
  /** pieces that can be had now; null: as many as anybody wants */
  const left = (one: Goods) => (isPresale(one) ? one.preStock : one.stock)
  const giveBack = (one: Goods, pieces: number) => {
    const key = isPresale(one) ? 'preStock' : 'stock'
    if (one[key] !== null) one[key] += pieces
  }
  const isReminded = (peopleId: number, id: number, noticeType: 1 | 2) =>
    reminders.some((one) => !one.time && one.peopleId === peopleId && one.id === id && one.noticeType === noticeType)
  const fits = (one: Goods, { keyword = '', goodsCategoryId, subCategoryId, tagCategoryId }: GoodsFilter) =>
    [one.goodsName, ...String(one.form.relatedWords ?? '').split(/[,，]/)].some((name) => name.includes(keyword.trim())) &&
    (!goodsCategoryId || one.goodsCategoryId === Number(goodsCategoryId)) &&
    (!subCategoryId || one.subCategoryId === Number(subCategoryId)) &&
    (!tagCategoryId || one.tagCategoryIds.includes(Number(tagCategoryId)))

  /** not taken down, and for members */
  const isShown = ({ showFlag, form }: Goods) => Boolean(showFlag) && form.goodsAgent !== '0'
  /** What members find: single specs are left out. */
  const shown = () => [...all().values()].filter((one) => isShown(one) && !one.goodsCategorySpecId)

  return {
    all: () => [...all().values()],
    find,
    /** refuses an id that nobody has */
    get,
    specs,
    isPresale,
    isShown,
    left,
    /** Staff put it on sale, or take it off. */
    sell(one: Goods, saleFlag: 0 | 1) {
      one.saleFlag = saleFlag
      // whatever day it was expected, it is there now, unless it is ordered ahead until then
      if (saleFlag && one.preStock === null) one.estimatedShelfTime = null
      if (saleFlag && !one.estimatedShelfTime) comeTrue(1, one, stamp(world.now()))
    },
    add: (one: Goods) => void known.set(one.id, one),
    nextId: () => Math.max(...known.keys()) + 1,

    /** what members see in lists: those on sale come first */
    listed: (filter: GoodsFilter = {}) => shown().filter((one) => fits(one, filter)).sort((a, b) => b.saleFlag - a.saleFlag),

    categories: () => firstLevels(world).map(({ id, name }) => ({ id, name })),
    /** what members can choose there: a part without any goods has no place */
    belowCategory(goodsCategoryId?: string | number) {
      const { tags = [], subs = [] } = firstLevels(world).find((one) => one.id === Number(goodsCategoryId)) ?? {}
      const all = shown()
      const has = (filter: GoodsFilter) => all.some((one) => fits(one, { goodsCategoryId, ...filter }))
      return { tagCategoryList: tags.filter(({ id }) => has({ tagCategoryId: id })), subCategoryList: subs.filter(({ id }) => has({ subCategoryId: id })) }
    },

    /** hot goods of a day: 0 today, 1 tomorrow, 2 … coming */
    hot: (days: number) => hotGoods[dayFrom(world, days).getDay()]!.map(get).filter(isShown),

    /** Pieces leave the stock of each, or of none: refuses what isn't there. */
    take(wanted: Goods[], pieces: number) {
      const left = (one: Goods) => (isPresale(one) ? one.preStock : one.stock) ?? Infinity
      if (wanted.some((one) => left(one) < pieces)) throw new Refusal('E003', '库存不足')
      for (const one of wanted) giveBack(one, -pieces)
    },
    giveBack,

    /** 1 sale reminder, 2 restock reminder */
    remind(peopleId: number, id: number, noticeType: 1 | 2) {
      if (!isReminded(peopleId, get(id).id, noticeType)) reminders.push({ peopleId, noticeType, id: get(id).id, time: '' })
    },
    /** what somebody wanted to hear of, and has come */
    remindersOf(peopleId: number) {
      all()
      return reminders.flatMap((one, i) => (one.peopleId === peopleId && one.time ? [{ ...one, number: i, goods: get(one.id) }] : []))
    },
    /** until it comes true: whoever wants to hear of the next time says so again */
    isReminded,

    /** periodic goods: first days to choose from, for a weekday (0 Sunday … 6 Saturday) */
    firstSendDays(weekDay: number): string[] {
      const ahead = 1 + ((weekDay - dayFrom(world, 1).getDay() + 7) % 7)
      return [0, 7, 14, 21].map((days) => dayOf(dayFrom(world, ahead + days)))
    },
  }
})

/** All days on which a periodic goods is delivered, the first one included. */
export function sendDays(one: Goods, firstDay: string): string[] {
  const [year = 0, month = 1, day = 1] = firstDay.split('-').map(Number)
  return Array.from({ length: one.deliveries }, (_, week) => dayOf(new Date(year, month - 1, day + 7 * week)))
}

/** What a member of a level pays for one piece; visitors and others pay the retail price. */
export const priceFor = (one: Goods, level: Level | null | undefined) =>
  level === 3 ? one.specialAgentPrice : level ? one.exclusiveAgentPrice : one.retailPrice
