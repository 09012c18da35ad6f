import { room, type World } from '..'
import { stamp } from '../calendar'
import { goods } from '../goods'
import { sum } from '../money/amounts'
import { exportedAt, shopSales, type ShopSale } from '../money/shopSales'
import { costFor } from '../orders/order'
import { root } from '../people'
import type { SalesLine } from './line'

/** The line of a sale once it has left; each is asked for again and again. */
const sentLines = room((world) => {
  const known = new Map<ShopSale, SalesLine>()
  return (sale: ShopSale): SalesLine => {
    const found = known.get(sale)
    if (found) return found
    const { orderNo, sellerId, buyer, goodsId, goodsName, goodsPieces, amount, freight, paidTime, sendTime } = sale
    const one = goods(world).get(goodsId)
    const cost = (peopleId: number) => costFor(world, { ...one, goodsPieces, commitTime: paidTime, payment: { time: paidTime } }, peopleId)
    const line: SalesLine = {
      orderNo, chain: [sellerId, root], payerId: 0, costs: [cost(sellerId), cost(root)],
      buyerName: buyer.name, buyerPhone: buyer.phone, regionCode: buyer.regionCode,
      goodsId, goodsName, goodsCategoryId: one.goodsCategoryId, supplierId: one.supplierId,
      commitTime: paidTime, exportTime: exportedAt(sale), sendTime,
      goodsPieces, retailAmount: amount, freight, paid: sum(amount, freight), refunded: false, claimed: 0, claims: 0,
    }
    known.set(sale, line)
    return line
  }
})

/** What customers have bought in members' own shops from a day on, where they paid themselves: lines like those of any order. */
export function linesInShops(world: World, from: string, isWanted: (chain: number[]) => boolean): SalesLine[] {
  const now = stamp(world.now())
  return shopSales(world).all().filter(({ sellerId, paidTime }) => paidTime >= from && isWanted([sellerId, root])).map((sale) => {
    const line = sentLines(world)(sale)
    const past = (time: string) => (time <= now && !sale.refundTime ? time : '')
    return { ...line, exportTime: past(line.exportTime), sendTime: past(line.sendTime), refunded: Boolean(sale.refundTime) }
  })
}
