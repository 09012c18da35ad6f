import type { World } from '..'
import { afterSales } from '../aftersale/store'
import { dayFrom, dayOf } from '../calendar'
import { goods } from '../goods'
import { people } from '../people'
import { roleOf, type Order } from '../orders/order'
import { orders } from '../orders/store'
import { amountDue } from './amounts'
import { invoices } from './store'

/** vegetables, eggs and meat carry no tax */
const taxFree = [4, 5]
const hasTax = (world: World, order: Order) => !taxFree.includes(goods(world).find(order.goodsId)?.goodsCategoryId ?? 0)

/** What an invoice names of an order: what was paid for it, less what was paid back. One that was applied for stays as it was then. */
export function invoiceLine(world: World, order: Order, appliedFor?: string) {
  const claims = afterSales(world).ofOrder(order)
  const { paid, refundAmount, due } = amountDue(world, order, appliedFor)
  const { orderNo, sendTime, goodsImageUrl, goodsName, goodsPieces, receiverName, receiverPhone } = order
  return {
    orderNo, sendTime, goodsImageUrl, goodsName, goodsPieces, receiverName, receiverPhone,
    commitName: people(world).get(order.chain[0]).nickName,
    hasTax: hasTax(world, order),
    afterSaleStatus: claims.some(({ state }) => state === 'open') ? 1 : null,
    totalAmount: paid,
    refundAmount: refundAmount || null,
    taxamt: due,
  }
}

export type LineFilter = Partial<Record<'keyWord' | 'dateFrom' | 'dateTo' | 'commitIds' | 'goodsIds', string>> & { hasTax?: string | boolean }

/** The orders that a member may still have invoiced, newest first: whoever paid, from a week to three months after they left. */
export function invoiceable(world: World, peopleId: number, filter: LineFilter = {}): Order[] {
  const role = roleOf(people(world).get(peopleId))
  const [first, last] = [-90, -7].map((days) => dayOf(dayFrom(world, days)))
  const among = (ids: string | undefined, id: number) => !ids || ids.split(',').includes(String(id))
  const covered = invoices(world).covered()
  return orders(world).all().filter((one) => {
    const day = one.sendTime.slice(0, 10)
    return one.stage === 'shipped' && one.payment?.peopleId === role && !covered.has(one.orderNo) &&
      day >= first! && day <= last! && day >= (filter.dateFrom || first!) && day <= (filter.dateTo || last!) &&
      among(filter.commitIds, one.chain[0]!) && among(filter.goodsIds, one.goodsId) &&
      (![true, false, 'true', 'false'].includes(filter.hasTax ?? '') || String(hasTax(world, one)) === String(filter.hasTax)) &&
      (!filter.keyWord || [one.receiverPhone, one.receiverName, one.goodsName, one.combinationName, people(world).get(one.chain[0]).nickName]
        .some((text) => text.includes(filter.keyWord!.trim()))) &&
      amountDue(world, one).due > 0
  })
}
