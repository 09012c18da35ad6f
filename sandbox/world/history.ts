import { dice, room } from '.'
import { buyers } from './buyers'
import { stamp } from './calendar'
import { orders } from './orders/store'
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
/** Where the cities lie, by the code of their region: latitude and longitude. */
const cityPlaces: Record<string, [number, number]> = {
  1101: [39.9, 116.4], 2101: [41.8, 123.43], 3101: [31.23, 121.47], 3201: [32.06, 118.8], 3202: [31.49, 120.31], 3205: [31.3, 120.59],
  3301: [30.27, 120.16], 3302: [29.87, 121.54], 3304: [30.75, 120.76], 3401: [31.82, 117.23], 3502: [24.48, 118.09], 3702: [36.07, 120.38],
  4201: [30.59, 114.31], 4301: [28.23, 112.94], 4401: [23.13, 113.26], 4403: [22.54, 114.06], 5101: [30.57, 104.07], 6101: [34.34, 108.94], 6201: [36.06, 103.83],
}
export function cityAt(code: string) {
  const place = cityPlaces[code]
  if (!place) throw new Error(`where is ${code}?`)
  return { latitude: place[0], longitude: place[1] }
}

const firstYear = 2021
const lastYear = 2023

/** What each member ordered up to 2023, oldest first; nothing before they joined. */
export const history = room((world) => {
  const drawn = new Map<number, PastOrder[]>()

  function draw(peopleId: number): PastOrder[] {
    const { applyTime } = people(world).get(peopleId)
    const customers = buyers(world).of(peopleId)
    const { int, pick } = dice(peopleId + lastYear)
    const favourite = pick(goodsNames)
    const past: PastOrder[] = []
    for (let year = firstYear; year <= lastYear; year++)
      for (let month = 0; month < 12; month++)
        for (let i = int(1, 4); i; i--) {
          const time = stamp(new Date(year, month, int(1, 28), int(7, 23), int(0, 59), int(0, 59)))
          const { name, regionCode } = pick(customers)
          const goods = int(0, 2) ? pick(goodsNames) : favourite
          const pieces = int(1, 12)
          if (applyTime && time > applyTime)
            past.push({ time, goods, receiver: name, city: regionCode.slice(0, 4), pieces, amount: pieces * pastGoods[goods]!.price })
        }
    return past.sort((a, b) => (a.time < b.time ? -1 : 1))
  }

  /** Who came while the world was running has what is on record, and no other past. */
  const recorded = (peopleId: number) =>
    orders(world).all().filter((one) => one.chain[0] === peopleId && one.payment && one.stage !== 'refunded').reverse().map((one): PastOrder => ({
      time: one.commitTime, goods: one.goodsName, receiver: one.receiverName, city: one.regionCode.slice(0, 4),
      pieces: one.goodsPieces, amount: one.retailPrice * one.goodsPieces,
    }))

  return {
    /** may be changed in place */
    of(peopleId: number): PastOrder[] {
      if (people(world).isNewcomer(peopleId)) return recorded(peopleId)
      const orders = drawn.get(peopleId) ?? draw(peopleId)
      drawn.set(peopleId, orders)
      return orders
    },
  }
})
