import type { World } from '..'
import { hoursAfter, stamp } from '../calendar'
import { goods } from '../goods'
import { shopSales } from '../money/shopSales'
import { costFor } from '../orders/order'
import { root } from '../people'
import type { SalesLine } from './line'

/** What customers have bought in members' own shops, where they paid themselves: lines like those of any order. */
export function linesInShops(world: World, isWanted: (chain: number[]) => boolean): SalesLine[] {
  const now = stamp(world.now())
  return shopSales(world).all().filter(({ sellerId }) => isWanted([sellerId, root])).map((sale) => {
    const { orderNo, sellerId, buyer, goodsId, goodsName, goodsPieces, amount, paidTime, refundTime } = sale
    const one = goods(world).get(goodsId)
    const past = (time: string) => (time <= now && !refundTime ? time : '')
    const cost = (peopleId: number) => costFor(world, { ...one, goodsPieces, commitTime: paidTime, payment: sale }, peopleId)
    return {
      orderNo, chain: [sellerId, root], payerId: 0, costs: [cost(sellerId), cost(root)],
      buyerName: buyer.name, buyerPhone: buyer.phone, regionCode: buyer.regionCode,
      goodsId, goodsName, goodsCategoryId: one.goodsCategoryId, supplierId: one.supplierId,
      commitTime: paidTime, exportTime: past(stamp(hoursAfter(sale.sendTime, -5))), sendTime: past(sale.sendTime),
      goodsPieces, retailAmount: amount, freight: 0, paid: amount, refunded: refundTime ? amount : 0, claimed: 0, claims: 0,
    }
  })
}
