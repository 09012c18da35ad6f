import { room } from '..'
import { Refusal } from '../../server/answer'
import { dayFrom, dayOf, hoursAfter, stamp } from '../calendar'
import { shifted } from '../feasts'
import type { Level } from '../people'
import { firstLevels } from './categories'
import type { Goods } from './record'
import { turns } from './hot'
import { isInSeason } from './seasons'
import { allGoods, comingGoods } from './table'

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
  const coming = new Map(comingGoods().map((one) => [one.id, one]))
  /** who wants to hear that a sale begins (1), or that there are pieces again (2), and when it came true */
  const reminders: { peopleId: number; noticeType: 1 | 2; id: number; time: string }[] = [{ peopleId: 10000002, noticeType: 2, id: 1101, time: '' }]
  /** what staff have put on sale out of its season */
  const keptOn = new Set<number>()
  const isToBeHad = ({ id }: Goods, day = dayOf(world.now())) => keptOn.has(id) || isInSeason(id, day)
  const comeTrue = (noticeType: 1 | 2, goods: Goods, time: string) => {
    // whoever is told can order
    if (!isToBeHad(goods, time)) return
    for (const one of reminders) if (!one.time && one.noticeType === noticeType && [goods.id, goods.goodsCategorySpecId].includes(one.id)) one.time = time
  }

  const usual = new Map([...known, ...coming].map(([id, { stock }]) => [id, stock]))
  let checked = 0
  const firstDay = dayOf(world.now())
  let lastDay = firstDay
  /** All goods, after what has come by now: new ones with their season, sales that were announced, and what is in stock again. */
  function all() {
    const minute = Math.floor(world.now().getTime() / 60_000)
    if (minute === checked) return known
    checked = minute
    const now = stamp(world.now())
    // one day after the other: reminders tell of the one on which there was something to order
    for (let day = shifted(lastDay, 1); day < now.slice(0, 10); day = shifted(day, 1)) goOn(`${day} 23:59:59`)
    goOn(now)
    return known
  }
  function goOn(now: string) {
    const today = now.slice(0, 10)
    for (const [id, one] of coming) if (!known.has(id) && isInSeason(id, today)) known.set(id, one)
    for (const one of known.values()) {
      // its season has begun
      if (today > lastDay && one.saleFlag && !one.estimatedShelfTime) comeTrue(1, one, `${today} 09:00:00`)
      if (one.estimatedShelfTime && one.estimatedShelfTime <= now) {
        const isAhead = one.preStock !== null
        comeTrue(1, one, one.estimatedShelfTime)
        Object.assign(one, { saleFlag: 1, estimatedShelfTime: null, preStock: null, stock: isAhead ? (one.stock ?? 0) + one.preStock! : one.stock })
        if (isAhead) Object.assign(one, { cornerMarkCopywriter: '', recommendedCopywriter: one.recommendedCopywriter.replace(/，[^，]*开售$/, '') })
      } else if (one.replenishmentDate && one.replenishmentDate <= today) {
        comeTrue(2, one, `${one.replenishmentDate} 09:00:00`)
        Object.assign(one, { replenishmentDate: null, stock: (one.stock ?? 0) + 200 })
      } else if (today > lastDay && !one.estimatedShelfTime && !one.replenishmentDate) deliver(one)
    }
    lastDay = today
  }
  /** Each morning brings back what was sold on the day before, and more of what was as good as sold out. */
  function deliver(one: Goods) {
    const pieces = usual.get(one.id)
    if (typeof pieces !== 'number' || one.stock === null) return
    const enough = Math.max(pieces, 60)
    one.stock = one.stock < enough / 5 ? enough : Math.max(one.stock, pieces)
    comeTrue(2, one, `${dayOf(hoursAfter(`${lastDay} 12:00:00`, 24))} 09:00:00`)
  }
  /** also what isn't there yet, but is announced */
  const find = (id: number | string | undefined) => all().get(Number(id)) ?? coming.get(Number(id))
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
  /** What members find now: single specs and what has no season are left out. */
  const shown = () => [...all().values()].filter((one) => isShown(one) && !one.goodsCategorySpecId && isToBeHad(one))

  const turnsOf = turns((day) => [...known.values()].filter((one) => one.hotDate === day && isInSeason(one.id, day)).map((one) => one.id))

  return {
    all: () => [...all().values()],
    find,
    /** refuses an id that nobody has */
    get,
    specs,
    isPresale,
    isShown,
    left,
    /** not after its season, though links and old messages still lead to it */
    onSale: (one: Goods) => (one.saleFlag && isToBeHad(one) ? 1 : 0),
    /** Staff put it on sale, or take it off. */
    sell(one: Goods, saleFlag: 0 | 1) {
      if (saleFlag) keptOn.add(one.id)
      else keptOn.delete(one.id)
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
    /** what members can choose there: a part without anything in season has no place */
    belowCategory(goodsCategoryId?: string | number) {
      const { tags = [], subs = [] } = firstLevels(world).find((one) => one.id === Number(goodsCategoryId)) ?? {}
      const all = shown()
      const has = (filter: GoodsFilter) => all.some((one) => fits(one, { goodsCategoryId, ...filter }))
      return { tagCategoryList: tags.filter(({ id }) => has({ tagCategoryId: id })), subCategoryList: subs.filter(({ id }) => has({ subCategoryId: id })) }
    },

    /** hot goods of a day: 0 today, 1 tomorrow, 2 … coming */
    hot: (days: number) => turnsOf(dayOf(dayFrom(world, days))).flatMap((id) => find(id) ?? []).filter(isShown),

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
