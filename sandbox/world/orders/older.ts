import { room } from '..'
import { dayOf, hoursAfter, stamp } from '../calendar'
import { root } from '../people'
import { customers, daysOnRecord, knownSince, numberOf, purchasesOf } from '../sales/habits'
import { lineOf } from '../sales/line'
import { groupsBy } from './groups'
import type { Order } from './order'
import { orderOf, payerFor } from './pastSale'

/**
 * What was sold before the orders on record, tens of thousands: what a member sold in a year is made when it is first asked
 * for, and kept. `orders(world).all()` doesn't have it.
 */
export const olderOrders = room((world) => {
  const last = numberOf(dayOf(world.now())) - daysOnRecord - 1
  const places = new Map(customers(world).map((one, place) => [one, place]))
  const sellers = [...groupsBy(customers(world).filter(({ inShop }) => !inShop), (one) => one.seller)].map(([seller, own]) => {
    // as they were then: whoever rises later has had a distributor
    const payer = { ...payerFor(world, seller) }
    return { own, payer, chain: [...new Set([seller.peopleId, payer.peopleId, root])] }
  })
  type Seller = (typeof sellers)[0]

  const ordersOf = ({ own, payer }: Seller, year: number) => own.flatMap((customer) =>
    purchasesOf(world, customer, numberOf(`${year}-01-01`), Math.min(last, numberOf(`${year}-12-31`))).map((purchase): Order => {
      const made = orderOf(world, purchase, payer)
      const [day, place] = [made.commitTime.slice(0, 10), places.get(customer)!]
      if (made.stage === 'refunded') made.operations.push({ operateType: '退款', operateTime: stamp(hoursAfter(purchase.at, 3)), operatorName: payer.nickName })
      // nobody orders twice a day
      return Object.assign(made, { id: 5e8 + 1e4 * numberOf(day) + place, orderNo: day.slice(2).replaceAll('-', '') + String(place).padStart(6, '0') })
    }))

  /** What was saved from one day to another, where its way is wanted. */
  function kept<T extends { commitTime: string }>(make: (seller: Seller, year: number) => T[]) {
    const known = new Map<Seller, T[][]>()
    return (asked: string, to: string, isWanted: (chain: number[]) => boolean): T[] => {
      const from = [asked, knownSince(world)].sort().at(-1)!
      const end = Math.min(Number(to.slice(0, 4)), new Date(864e5 * last).getUTCFullYear())
      const found: T[][] = []
      for (const seller of numberOf(from) > last ? [] : sellers.filter(({ chain }) => isWanted(chain))) {
        const years = known.get(seller) ?? []
        known.set(seller, years)
        for (let year = Number(from.slice(0, 4)); year <= end; year++) found.push((years[year] ??= make(seller, year)))
      }
      return found.flat().filter(({ commitTime }) => commitTime >= from && commitTime <= `${to} 24`)
    }
  }
  const of = kept(ordersOf)
  /** one in some twenty had a part paid back */
  const claimsFor = ({ id, stage }: Order) => (stage === 'refunded' || id % 23 ? [] : [{ state: 'done', share: (1 + (id % 4)) / 12 } as const])
  return {
    of,
    /** all that was bought, for whoever only counts it: no order is made for that */
    purchases: () => sellers.flatMap(({ own }) => own).flatMap((one) => purchasesOf(world, one, numberOf(knownSince(world)), last)),
    lines: kept((seller, year) => ordersOf(seller, year).map((one) => lineOf(world, one, claimsFor(one)))),
    /** by its number, also where nobody has listed it yet */
    find(orderNo: string): Order | undefined {
      const day = orderNo.replace(/^(\d\d)(\d\d)(\d\d)\d{6}$/, '20$1-$2-$3')
      const seller = day !== orderNo && customers(world)[Number(orderNo.slice(6))]?.seller.peopleId
      return seller ? of(day, day, (chain) => chain[0] === seller).find((one) => one.orderNo === orderNo) : undefined
    },
  }
})
