import type { World } from '..'
import type { Case } from '../aftersale/case'
import { goods } from '../goods'
import { sum, yuan } from '../money/amounts'
import { costFor, type Order } from '../orders/order'

/** One goods line that was paid: who sold what to whom, from where, and what became of the money. Amounts are yuan. */
export interface SalesLine {
  orderNo: string
  /** the seller, whoever it was passed up to, and last the platform */
  chain: number[]
  /** whoever of them paid; 0: the buyer did, in the seller's own shop */
  payerId: number
  /** what the goods cost each of the chain; what the next one below owes is the cost of that one, or the retail amount */
  costs: number[]
  buyerName: string
  buyerPhone: string
  /** of the district */
  regionCode: string

  goodsId: number
  goodsName: string
  goodsCategoryId: number
  supplierId: number

  /** "2025-06-18 09:41:00"; "" for what hasn't happened yet */
  commitTime: string
  exportTime: string
  sendTime: string

  goodsPieces: number
  retailAmount: number
  freight: number
  /** paid in money: nothing where a coupon was worth all of it */
  paid: number
  /** it was given back before the parcels left */
  refunded: boolean
  /** what went back for claims, and how many there were */
  claimed: number
  claims: number
}

/** A paid order with its claims. */
export function lineOf(world: World, order: Order, claims: readonly Pick<Case, 'state' | 'share'>[]): SalesLine {
  const { orderNo, chain, regionCode, goodsId, goodsName, supplierId, commitTime, exportTime, sendTime, goodsPieces, freight } = order
  const { peopleId: payerId, amount } = order.payment!
  const back = sum(...claims.filter((one) => one.state === 'done').map((one) => yuan(amount * one.share)))
  return {
    orderNo, chain, payerId, costs: chain.map((peopleId) => costFor(world, order, peopleId)),
    buyerName: order.receiverName, buyerPhone: order.receiverPhone,
    regionCode, goodsId, goodsName, goodsCategoryId: goods(world).get(goodsId).goodsCategoryId, supplierId,
    commitTime, exportTime, sendTime, goodsPieces, retailAmount: yuan(order.retailPrice * goodsPieces), freight,
    paid: amount, refunded: order.stage === 'refunded', claimed: Math.min(amount, back), claims: claims.length,
  }
}
