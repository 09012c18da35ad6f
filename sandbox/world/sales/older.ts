import { room } from '..'
import { freightTo, goods } from '../goods'
import { yuan } from '../money/amounts'
import { groupsBy } from '../orders/groups'
import { hoursUntil, paidBy, payerFor } from '../orders/pastSale'
import { orders } from '../orders/store'
import { root, type Member } from '../people'
import { regions } from '../regions'
import { choiceOn, customers, numberOf, type Customer } from './habits'
import { lineOf, type SalesLine } from './line'

const two = Array.from({ length: 60 }, (_, number) => String(number).padStart(2, '0'))
const days: string[] = []
/** "2025-06-18", of a day counted from 1970 */
const dayAt = (day: number) => (days[day] ??= new Date(864e5 * day).toISOString().slice(0, 10))
/** A moment so many seconds after a midnight. */
const timeAfter = (day: number, seconds: number) =>
  `${dayAt(day + Math.floor(seconds / 86400))} ${two[Math.floor(seconds / 3600) % 24]}:${two[Math.floor(seconds / 60) % 60]}:${two[seconds % 60]}`

/**
 * What members sold before the orders on record begin. These sales are tens of thousands: those of a member and a year are
 * made when they are first asked for, and of each just what its line tells.
 */
export const olderSales = room((world) => {
  const recordBegins = orders(world).all().at(-1)!.commitTime.slice(0, 10)
  const customersOf = groupsBy(customers(world), (one) => one.seller)
  const made = new Map<string, SalesLine[]>()
  /** who paid, and what they were: whoever rises later has had a distributor then */
  const ways = new Map([...customersOf.keys()].map((seller) => {
    const { peopleId, level } = payerFor(world, seller)
    return [seller, { payer: { peopleId, level }, chain: [...new Set([seller.peopleId, peopleId, root])] }]
  }))

  function boughtIn(year: number, customer: Customer): SalesLine[] {
    const { buyer, seller, inShop } = customer
    const end = Math.min(customer.last, numberOf(recordBegins) - 1, numberOf(`${year}-12-31`))
    const [{ chain, payer }, place] = [ways.get(seller)!, regions(world).pathTo(buyer.regionCode)]
    const lines: SalesLine[] = []
    for (let day = Math.max(customer.first, numberOf(`${year}-01-01`)); day <= end; day++) {
      const choice = choiceOn(customer, day)
      if (!choice) continue
      const { seconds, goodsId, goodsPieces, random } = choice
      const one = goods(world).get(goodsId)
      const isRefunded = random.next() < 0.02
      const later = (hours: number) => timeAfter(day, seconds + 3600 * hours)
      const freight = yuan((freightTo(world, one.freight, place) ?? 0) * goodsPieces)
      const exportTime = isRefunded ? '' : later(hoursUntil.export)
      const claims = !isRefunded && random.next() < 0.04 ? [{ state: 'done', share: random.int(1, 4) / 12 }] as const : []
      lines.push(lineOf(world, {
        orderNo: '', chain, goodsId, goodsPieces, freight, goodsName: one.goodsName, supplierId: one.supplierId,
        retailPrice: one.retailPrice, specialAgentPrice: one.specialAgentPrice, exclusiveAgentPrice: one.exclusiveAgentPrice,
        receiverName: buyer.name, receiverPhone: buyer.phone, regionCode: buyer.regionCode, stage: isRefunded ? 'refunded' : 'shipped',
        commitTime: later(0), exportTime, sendTime: isRefunded ? '' : later(hoursUntil.departure),
        payment: inShop ? { peopleId: 0, amount: yuan(one.retailPrice * goodsPieces) } : { peopleId: payer.peopleId, amount: paidBy(payer, one, goodsPieces, freight).amount },
      }, claims))
    }
    return lines
  }

  function ofYear(year: number, seller: Member) {
    const key = `${year} ${seller.peopleId}`
    const lines = made.get(key) ?? customersOf.get(seller)!.flatMap((one) => boughtIn(year, one)).sort((a, b) => (a.commitTime < b.commitTime ? -1 : 1))
    made.set(key, lines)
    return lines
  }
  return {
    recordBegins,
    /** all lines of the years of these days, of those whose orders go this way: sorted for each seller, which leaves little to sort */
    lines(from: string, to: string, isWanted: (chain: number[]) => boolean): SalesLine[] {
      const [first, last] = [from, to < recordBegins ? to : recordBegins].map((day) => Number(day.slice(0, 4)))
      const sellers = [...customersOf.keys()].filter((seller) => from < recordBegins && isWanted(ways.get(seller)!.chain))
      return sellers.flatMap((seller) => Array.from({ length: last! - first! + 1 }, (_, i) => ofYear(first! + i, seller))).flat()
    },
  }
})
