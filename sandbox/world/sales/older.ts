import { room } from '..'
import { freightTo, goods } from '../goods'
import { yuan } from '../money/amounts'
import { groupsBy } from '../orders/groups'
import { batchOf, hoursUntil, paidBy, payerFor } from '../orders/pastSale'
import { orders } from '../orders/store'
import { root, type Member } from '../people'
import { regions } from '../regions'
import { shelfOn } from './demand'
import { choiceOn, customers, type Customer } from './habits'
import { lineOf, type SalesLine } from './line'

const two = Array.from({ length: 60 }, (_, number) => String(number).padStart(2, '0'))
const days: string[] = []
/** "2025-06-18", of a day counted from 1970 */
const dayAt = (day: number) => (days[day] ??= new Date(864e5 * day).toISOString().slice(0, 10))
/** A moment so many seconds after a midnight, without the night: as `byDay` has it for days that are over. */
function timeAfter(day: number, seconds: number) {
  const awake = Math.floor(7 * 3600 + ((seconds % 86400) * 17) / 24)
  return `${dayAt(day + Math.floor(seconds / 86400))} ${two[Math.floor(awake / 3600)]}:${two[Math.floor(awake / 60) % 60]}:${two[awake % 60]}`
}

/**
 * What members sold before the orders on record begin. These sales are tens of thousands: each member's are made when they
 * are first asked for, and of each just what its line tells.
 */
export const olderSales = room((world) => {
  const recordBegins = Date.parse(orders(world).all().at(-1)!.commitTime.slice(0, 10)) / 864e5
  const customersOf = groupsBy(customers(world), (one) => one.seller)
  const made = new Map<Member, SalesLine[]>()
  const chainOf = (seller: Member) => [...new Set([seller.peopleId, payerFor(world, seller).peopleId, root])]

  function boughtBy(customer: Customer): SalesLine[] {
    const { buyer, seller, first, last } = customer
    const [chain, payer, place] = [chainOf(seller), payerFor(world, seller), regions(world).pathTo(buyer.regionCode)]
    const lines: SalesLine[] = []
    for (let day = first; day <= last && day < recordBegins; day++) {
      const choice = choiceOn(customer, day, shelfOn(dayAt(day)))
      if (!choice) continue
      const { seconds, goodsId, goodsPieces, random } = choice
      const one = goods(world).get(goodsId)
      const isRefunded = random.next() < 0.02
      random.next()
      if (!isRefunded) {
        random.next()
        if (one.goodsCategoryId === 5) random.next()
      }
      const later = (hours: number) => timeAfter(day, seconds + 3600 * hours)
      const exportTime = isRefunded ? '' : later(hoursUntil.export)
      const order = {
        orderNo: '', chain, goodsId, goodsPieces, goodsName: one.goodsName, supplierId: one.supplierId,
        retailPrice: one.retailPrice, specialAgentPrice: one.specialAgentPrice, exclusiveAgentPrice: one.exclusiveAgentPrice,
        freight: yuan((freightTo(world, one.freight, place) ?? 0) * goodsPieces),
        receiverName: buyer.name, receiverPhone: buyer.phone, regionCode: buyer.regionCode,
        stage: isRefunded ? 'refunded' as const : 'shipped' as const,
        commitTime: later(0), exportTime, exportBatchNo: batchOf(exportTime), sendTime: isRefunded ? '' : later(hoursUntil.departure),
      }
      const payment = { peopleId: payer.peopleId, time: later(hoursUntil.payment), ...paidBy(payer, order) }
      const isClaimed = !isRefunded && random.next() < 0.04
      lines.push(lineOf(world, { ...order, payment }, isClaimed ? [{ state: 'done', share: random.int(1, 4) / 12 }] : []))
    }
    return lines
  }

  /** what was sold by those whose orders go this way, since a day "2025-06-18" at least; in no order */
  return (isWanted: (chain: number[]) => boolean, from: string): SalesLine[] =>
    from >= dayAt(recordBegins) ? [] : [...customersOf].filter(([seller]) => isWanted(chainOf(seller)))
      .flatMap(([seller, all]) => made.get(seller) ?? made.set(seller, all.flatMap(boughtBy)).get(seller)!)
})
