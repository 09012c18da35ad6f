import { room } from '..'
import { dayOf, hoursAfter, stamp } from '../calendar'
import { goods } from '../goods'
import { sum, yuan } from '../money/amounts'
import { people, root } from '../people'
import { regions } from '../regions'
import { knownSince, type SalesLine } from '../sales'
import { customers, numberOf } from '../sales/habits'
import { olderSales } from '../sales/older'
import { draft } from './draft'
import type { Order } from './order'
import { parcelsFor } from './parcels'
import { batchOf, hoursUntil } from './pastSale'

/**
 * Orders from before those on record, for whoever looks that far back: made of the lines of what was sold then, for the days
 * and members asked for, and kept. `orders(world).all()` doesn't have them, as whatever counts sales has their lines already.
 * What customers paid in members' shops was never ordered by a member.
 */
export const olderOrders = room((world) => {
  const { recordBegins, lines } = olderSales(world)
  const isBefore = (day: string) => day >= knownSince(world) && day < recordBegins
  const places = new Map(customers(world).map(({ buyer }, i) => [buyer.phone, i]))
  const made = new Map<SalesLine, Order>()

  /** Nobody orders twice a day, so that each order has a number of its own, whenever it is made. */
  const numberFor = (day: string, place: number) =>
    day.slice(2).replaceAll('-', '') + String((7919 * place + 104729 * numberOf(day)) % 1e6).padStart(6, '0')

  function make(line: SalesLine): Order {
    const { chain, payerId, costs, goodsPieces, freight, commitTime, exportTime, sendTime, retailAmount, paid, refunded } = line
    const [one, day, place] = [goods(world).get(line.goodsId), commitTime.slice(0, 10), places.get(line.buyerPhone)!]
    const { buyer } = customers(world)[place]!
    const [sellerId = 0] = chain
    const id = 5e8 + 1e4 * numberOf(day) + place
    const saved = { address: buyer.address, receiverName: buyer.name, receiverPhone: buyer.phone, goodsPieces }
    const order = draft(world, one, saved, regions(world).pathTo(buyer.regionCode), sellerId, hoursAfter(commitTime, 0))
    const later = (hours: number) => stamp(hoursAfter(commitTime, hours))
    const note = (operateType: string, hours: number, peopleId: number) =>
      void order.operations.push({ operateType, operateTime: later(hours), operatorName: people(world).get(peopleId).nickName })
    if (payerId !== sellerId) {
      note('提交上家', 0.1, sellerId)
      note('对账', 0.4, payerId)
    }
    note('在线支付', hoursUntil.payment, payerId)
    if (refunded) note('退款', 1, payerId)
    const time = later(hoursUntil.payment)
    return Object.assign(order, {
      id, orderNo: numberFor(day, place), chain, freight, exportTime, sendTime, exportBatchNo: batchOf(exportTime), stage: refunded ? 'refunded' : 'shipped',
      retailPrice: yuan(retailAmount / goodsPieces), shelfTime: null, presetSendTime: dayOf(hoursAfter(commitTime, 24)), visited: true,
      parcels: refunded ? [] : parcelsFor({ id, goodsPieces, expressRemarks: '' }, one.supportExpress),
      goodsManufactureData: one.goodsCategoryId === 5 ? sendTime.slice(0, 10) : '',
      payment: {
        peopleId: payerId, time, outTradeNo: `T${time.replace(/\D/g, '')}${1e6 + (id % 8e6)}`, way: 'messenger', amount: paid,
        discount: sum(costs[chain.indexOf(payerId)]!, freight, -paid), couponAmount: 0, couponName: '', stars: 0,
      },
    } satisfies Partial<Order>)
  }
  function orderOf(line: SalesLine) {
    const order = made.get(line) ?? make(line)
    made.set(line, order)
    return order
  }

  /** what each asked for last: a list asks again and again, for its sums and counts */
  const lately = new Map<number, { days: string; found: Order[] }>()
  return {
    /** Those that came by a member, or by the platform, and were saved on these days; the newest first. */
    of(role: number, from: string, to: string): Order[] {
      if (from >= recordBegins) return []
      const days = `${from} ${to}`
      const known = lately.get(role)
      if (known?.days === days) return known.found
      const found = lines(from, to, (chain) => chain.includes(role)).filter(({ payerId, commitTime }) => {
        const day = commitTime.slice(0, 10)
        return payerId && day >= from && day <= to && isBefore(day)
      }).map(orderOf).sort((a, b) => (a.commitTime === b.commitTime ? b.id - a.id : a.commitTime < b.commitTime ? 1 : -1))
      lately.set(role, { days, found })
      return found
    },
    /** The number of the order that a line is made into; "" where this member has none for it. */
    numberOf: ({ chain: [sellerId], payerId, buyerPhone, commitTime }: SalesLine, role: number) =>
      (payerId && [sellerId, payerId, root].includes(role) ? numberFor(commitTime.slice(0, 10), places.get(buyerPhone)!) : ''),
    /** by its number, also where nobody has listed it yet */
    find(orderNo: string): Order | undefined {
      const day = orderNo.replace(/^(\d\d)(\d\d)(\d\d)\d{6}$/, '20$1-$2-$3')
      const customer = day !== orderNo && isBefore(day) && customers(world).find((_one, place) => numberFor(day, place) === orderNo)
      if (!customer || customer.inShop) return undefined
      const line = lines(day, day, ([sellerId]) => sellerId === customer.seller.peopleId)
        .find((one) => one.buyerPhone === customer.buyer.phone && one.commitTime.startsWith(day))
      return line && orderOf(line)
    },
  }
})
