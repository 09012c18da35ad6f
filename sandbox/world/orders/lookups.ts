import { room, type World } from '..'
import type { Sent } from '../../../src/core/values/record'
import type { BuyerOrder, FoundOrder, FoundWaybill, Lookup } from '../../../src/orders/lookup/api'
import { Refusal } from '../../server/answer'
import { platformLookupId } from '../../settings'
import { afterSales } from '../aftersale/store'
import { codes } from '../codes'
import { categories } from '../goods/categories'
import { goods } from '../goods'
import { sum } from '../money/amounts'
import { consumerOrders } from './consumers'
import { allSold, findSold } from './inShops'
import { voidNames, type Order } from './order'
import { trackingsOf } from './rows'
import { orders } from './store'

/** Codes that have proved a phone; they go on doing so. */
const proofs = room(() => new Set<string>())

/** Those for a receiver's phone, or the one that a waybill belongs to. */
function ordersFor(world: World, keyword?: string) {
  const sentAgain = afterSales(world).sentAgainFor(keyword)
  return allSold(world).filter(({ receiverPhone, parcels, orderNo }) => receiverPhone === keyword || orderNo === sentAgain || parcels.some(({ trackingNo }) => trackingNo === keyword))
}

/** Whoever asks by waybill number proves the receiver's phone. */
const phoneFor = (world: World, keyword = '') => ordersFor(world, keyword)[0]?.receiverPhone ?? keyword
export const sendLookupCode = (world: World, keyword?: string) => void codes(world).send('lookup', phoneFor(world, keyword))

/** An old page asks without any code and is let through. */
function askProof(world: World, { keyword, smsCode }: Partial<Lookup>) {
  const proof = `${keyword} ${smsCode}`
  if (smsCode === undefined || proofs(world).has(proof)) return
  if (!smsCode) throw new Refusal('E004', '请输入验证码')
  try {
    codes(world).use('lookup', phoneFor(world, keyword), smsCode)
  } catch {
    throw new Refusal('E005', '验证码不正确或已失效')
  }
  proofs(world).add(proof)
}

/** What a member has ordered for the buyer with this phone, newest first. */
export function ordersForBuyer(world: World, lookup: Partial<Lookup>): Order[] {
  askProof(world, lookup)
  const { keyword, peopleId } = lookup
  return ordersFor(world, keyword).filter((one) => peopleId === platformLookupId || one.chain[0] === Number(peopleId))
}

export function foundOrder({ id, orderNo, goodsImageUrl, goodsName, commitTime, receiverName, stage, lapsed }: Order): FoundOrder {
  const orderStatus = lapsed ? voidNames[lapsed] : { refunded: '已退款', shipped: '已发货' }[stage as string] ?? '未发货'
  return { id, orderNo, goodsImageUrl, goodsName, commitTime, receiverName, orderStatus }
}

export function waybillsForBuyer(world: World, lookup: Partial<Lookup>): FoundWaybill[] {
  askProof(world, lookup)
  return ordersFor(world, lookup.keyword).flatMap((one) =>
    afterSales(world).parcelsOf(one).map(({ expressCompanyName, trackingNo, sendTime }) => ({
      categoryName: categories.find(({ id }) => id === goods(world).find(one.goodsId)?.goodsCategoryId)?.name ?? '',
      receiver: one.receiverName, receiverPhone: one.receiverPhone, importDate: sendTime.slice(0, 10), expressCompanyName, trackingNo,
    })))
}

/** What an order's number stands for; one that a member took the money for has brought orders with numbers of their own. */
function behind(world: World, orderNo = ''): { one: Order; all: Order[] } | undefined {
  const own = findSold(world, orderNo)
  if (own) return { one: own, all: [own] }
  const asked = consumerOrders(world).find((order) => order.orderNo === orderNo)
  const all = asked?.made.flatMap((made) => orders(world).find(made) ?? []) ?? []
  if (!asked || !all[0]) return undefined
  const { goodsName, retailPrice, freight, commitTime } = asked
  return { one: { ...all[0], orderNo, goodsName, goodsImageUrl: goods(world).get(asked.goodsId).goodsImageUrl, retailPrice, freight, commitTime }, all }
}

export function buyerOrder(world: World, orderNo: string | undefined, peopleId: string | undefined): Sent<BuyerOrder> {
  const found = behind(world, orderNo)
  if (!found || (peopleId !== platformLookupId && !found.one.chain.includes(Number(peopleId)))) throw new Refusal('E004', '订单不存在')
  const { one, all } = found
  const { receiverPhone, address, retailPrice, goodsPieces, freight, supplierId } = one
  const claims = all.flatMap((order) => afterSales(world).ofOrder(order)).filter(({ state }) => state === 'open')
  const parcels = all.flatMap((order) => trackingsOf(world, order))
  return {
    ...foundOrder(one),
    receiverPhone, address, retailPrice, goodsPieces, supplierId,
    refundStatus: one.stage === 'refunded' ? '已退款' : '',
    afterSaleStatus: claims.length ? '售后中' : '',
    invalidStatus: one.lapsed && voidNames[one.lapsed],
    goodsAmountShipping: freight,
    goodsAmountReceivable: sum(retailPrice * goodsPieces, freight),
    isLive: supplierId % 2 ? '1' : '0',
    orderTrackings: parcels.length
      ? parcels.map((parcel) => ({ ...parcel, afterSaleStatus: Number(claims.some(({ trackingNos }) => trackingNos.includes(parcel.trackingNo))) }))
      : null,
  }
}
