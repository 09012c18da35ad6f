import { dice, room } from '.'
import { buyers } from './buyers'
import { stamp } from './calendar'
import { people } from './people'

/** An order of a past year, as the yearly reports sum it up. */
export interface PastOrder {
  /** "2023-12-31 23:59:58" */
  time: string
  goods: string
  /** who received it, and in which city (the code of its region, four digits) */
  receiver: string
  city: string
  pieces: number
  /** in yuan */
  amount: number
}

/** Goods of those years: where they grew, and what one piece cost. */
export const pastGoods: Record<string, { origin: string; price: number }> = {
  阳光玫瑰葡萄: { origin: '云南宾川', price: 59 },
  赣南脐橙: { origin: '江西赣州', price: 42 },
  阳山水蜜桃: { origin: '江苏无锡', price: 68 },
  大连美早樱桃: { origin: '辽宁大连', price: 88 },
  海南贵妃芒果: { origin: '海南三亚', price: 45 },
  阿克苏苹果: { origin: '新疆阿克苏', price: 52 },
  丹东九九草莓: { origin: '辽宁丹东', price: 79 },
  农家散养土鸡蛋: { origin: '安徽黄山', price: 39 },
}
const goodsNames = Object.keys(pastGoods)
const firstYear = 2021
const lastYear = 2023

/** What each member ordered from 2021 to 2023, oldest first; nothing before they joined. */
export const history = room((world) => {
  const drawn = new Map<number, PastOrder[]>()

  function draw(peopleId: number): PastOrder[] {
    const { applyTime } = people(world).get(peopleId)
    const customers = buyers(world).of(peopleId)
    const { int, pick } = dice(peopleId + lastYear)
    const favourite = pick(goodsNames)
    const orders: PastOrder[] = []
    for (let year = firstYear; year <= lastYear; year++)
      for (let month = 0; month < 12; month++)
        for (let i = int(1, 4); i; i--) {
          const time = stamp(new Date(year, month, int(1, 28), int(7, 23), int(0, 59), int(0, 59)))
          const { name, regionCode } = pick(customers)
          const goods = int(0, 2) ? pick(goodsNames) : favourite
          const pieces = int(1, 12)
          if (applyTime && time > applyTime)
            orders.push({ time, goods, receiver: name, city: regionCode.slice(0, 4), pieces, amount: pieces * pastGoods[goods]!.price })
        }
    return orders.sort((a, b) => (a.time < b.time ? -1 : 1))
  }

  return {
    /** may be changed in place */
    of(peopleId: number): PastOrder[] {
      const orders = drawn.get(peopleId) ?? draw(peopleId)
      drawn.set(peopleId, orders)
      return orders
    },
  }
})
