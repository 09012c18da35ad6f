import type { dice, World } from '..'
import { buyers, type Buyer } from '../buyers'
import { dayOf, hoursAfter, stamp } from '../calendar'
import { goods } from '../goods'
import { rewardFor, yuan } from '../money/amounts'
import { people, root, type Member } from '../people'
import { regions } from '../regions'
import type { Purchase } from '../sales/habits'
import { draft, type Draft } from './draft'
import { priceAt, type Prices } from './order'
import { parcelsFor } from './parcels'

export interface Sale {
  sellerId: number
  /** since it was saved */
  hours: number
  /** own: still with the submitter · new, checked: with the one who pays · late: lapsed there · the rest is paid */
  until: 'own' | 'new' | 'checked' | 'late' | 'paid' | 'refunded' | 'exported' | 'shipped'
  goodsId: number
  goodsPieces: number
  /** whoever paid, where that has changed since; a customer in the member's own shop has no number */
  payer?: Pick<Member, 'peopleId' | 'level' | 'nickName' | 'wallet'>
}

/** What follows an order that is paid, so many hours after it was saved. */
export const hoursUntil = { payment: 0.7, export: 9, departure: 14 }

export const batchOf = (exportTime: string) => exportTime && `P${exportTime.slice(0, 10).replaceAll('-', '')}01`

/** Whoever pays the platform for what a member sells. */
export const payerFor = (world: World, seller: Member) => (seller.payFlag ? seller : people(world).get(seller.parentId))

/** What they pay for an order, and what they save by it. */
export function paidBy(payer: Pick<Member, 'level'>, prices: Prices, goodsPieces: number, freight: number) {
  const cost = priceAt(prices, payer.level) * goodsPieces
  const discount = payer.level === 2 ? rewardFor(cost) : 0
  return { amount: yuan(cost + freight - discount), discount }
}

/** An order as it looks some time after it was saved for one of the seller's customers. */
export function pastSale(world: World, random: ReturnType<typeof dice>, { hours, ...sale }: Sale): Draft {
  const buyer = random.pick(buyers(world).of(sale.sellerId))
  return soldTo(world, random, buyer, hoursAfter(world.now(), -hours - random.int(0, 3500) / 3600), sale)
}

/** What was saved for a buyer at a moment, as far as it has come by now. */
export function soldTo(
  world: World, { int, next }: ReturnType<typeof dice>, buyer: Buyer, saved: Date,
  { sellerId, until, goodsId, goodsPieces, payer = payerFor(world, people(world).get(sellerId)) }: Omit<Sale, 'hours'>,
): Draft {
  const now = world.now().getTime()
  const later = (hours: number) => new Date(Math.min(saved.getTime() + 3600_000 * hours, now))
  const one = goods(world).get(goodsId)
  const line = { address: buyer.address, receiverName: buyer.name, receiverPhone: buyer.phone, goodsPieces }
  const order = draft(world, one, line, regions(world).pathTo(buyer.regionCode), sellerId, later(0))
  const note = (operateType: string, hours: number, operatorName: string) =>
    void order.operations.push({ operateType, operateTime: stamp(later(hours)), operatorName })
  if (until === 'own') return order

  const isAlone = !payer.peopleId || payer.peopleId === sellerId
  if (!isAlone) {
    order.chain.push(payer.peopleId)
    note('提交上家', 0.1, people(world).get(sellerId).nickName)
  }
  order.checked = until !== 'new'
  if (!isAlone && order.checked) note('对账', 0.4, payer.nickName)
  if (until === 'late') order.lapsed = 'late'
  if (until === 'new' || until === 'checked' || until === 'late') return order

  order.chain.push(root)
  order.stage = until
  const number = int(1e6, 9e6)
  const time = stamp(later(hoursUntil.payment))
  order.payment = {
    peopleId: payer.peopleId, time, outTradeNo: `T${time.replace(/\D/g, '')}${number}`, ...paidBy(payer, order, goodsPieces, order.freight), way: payer.wallet === 3 && number % 4 === 0 ? 'wallet' : 'messenger', couponAmount: 0, couponName: '', stars: 0,
  }
  note('在线支付', hoursUntil.payment, payer.nickName)
  if (until !== 'exported' && until !== 'shipped') return order

  order.exportTime = stamp(later(hoursUntil.export))
  order.exportBatchNo = batchOf(order.exportTime)
  if (until === 'exported') return order

  order.sendTime = stamp(later(hoursUntil.departure))
  // couriers count anew each day
  const [month = 0, day = 0] = order.sendTime.slice(5, 10).split('-').map(Number)
  order.parcels = parcelsFor({ id: (month * 31 + day) * 1e6 + (number % 1e6), goodsPieces, expressRemarks: '' }, one.supportExpress)
  const isKnown = next() < 0.6
  order.visited = isKnown && saved.getTime() + 3600_000 * (hoursUntil.departure + 72) < now
  if (one.goodsCategoryId === 5 && next() < 0.5) order.goodsManufactureData = dayOf(later(hoursUntil.departure))
  return order
}

/** The order that a purchase has become by now. */
export function orderOf(world: World, { buyer, at, random, ...sale }: Purchase, payer?: Sale['payer']): Draft {
  const hours = (world.now().getTime() - at.getTime()) / 3600_000
  return soldTo(world, random, buyer, at, { ...sale, payer, until: hours < 1 ? 'checked' : hours < 10 ? 'paid' : hours < 15 ? 'exported' : random.next() < 0.02 ? 'refunded' : 'shipped' })
}
