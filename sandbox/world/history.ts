import { room } from '.'
import { contacts } from './contacts'
import { goods } from './goods'
import { salesLines, type SalesLine } from './sales'

/** An order of a past year, as the yearly reports sum it up. */
export interface PastOrder {
  /** "2023-12-31 23:59:58" */
  time: string
  goods: string
  /** where it grew */
  origin: string
  seller: number
  /** who received it, and in which city (the code of its region, four digits) */
  receiver: string
  city: string
  pieces: number
  /** in yuan */
  amount: number
  /** by what the seller paid less than the buyer */
  saved: number
}

/** Where the cities lie, by the code of their region: latitude and longitude. */
const cityPlaces: Record<string, [number, number]> = {
  1101: [39.9, 116.4], 1201: [39.13, 117.2], 2101: [41.8, 123.43], 3101: [31.23, 121.47], 3201: [32.06, 118.8], 3202: [31.49, 120.31], 3205: [31.3, 120.59],
  3301: [30.27, 120.16], 3302: [29.87, 121.54], 3304: [30.75, 120.76], 3401: [31.82, 117.23], 3502: [24.48, 118.09], 3702: [36.07, 120.38],
  4201: [30.59, 114.31], 4301: [28.23, 112.94], 4401: [23.13, 113.26], 4403: [22.54, 114.06], 5101: [30.57, 104.07], 5301: [25.04, 102.71], 6101: [34.34, 108.94], 6201: [36.06, 103.83],
}
export function cityAt(code: string) {
  const place = cityPlaces[code]
  if (!place) throw new Error(`where is ${code}?`)
  return { latitude: place[0], longitude: place[1] }
}

/** What each member sold up to 2023, as the workbench counts it: without what was refunded. */
export const history = room((world) => {
  const toOrder = (one: SalesLine): PastOrder => ({
    time: one.commitTime, seller: one.chain[0]!, goods: one.goodsName.split(' ')[0]!, origin: goods(world).get(one.goodsId).goodsOrigin,
    receiver: one.buyerName, city: one.regionCode.slice(0, 4), pieces: one.goodsPieces, amount: one.retailAmount, saved: one.retailAmount - one.costs[0]!,
  })
  return {
    /** the oldest first; all years unless told */
    of: (peopleId: number, year?: number) =>
      salesLines(world, { from: `${year ?? 2021}-01-01`, to: `${year ?? 2023}-12-31`, sellers: new Set([peopleId]) }).filter((one) => !one.refunded).map(toOrder),
    /** what a distributor sold together with those below */
    ofTeam: (peopleId: number, year: number) => contacts(world).sales(peopleId, `${year}-01-01`, `${year}-12-31`).map(toOrder),
  }
})
