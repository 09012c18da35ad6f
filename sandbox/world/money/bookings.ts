import type { World } from '..'
import { dayOf, hoursAfter } from '../calendar'
import { goods, priceFor } from '../goods'
import { amountsFor, priceAt, type Order } from '../orders/order'
import { people, root, type Member } from '../people'
import { cut, rewardFor, sum, yuan } from './amounts'
import type { ShopSale } from './shopSales'

/**
 * wallet: the balance wallet · outside: paid by messenger or Alipay, and paid back there · stars: Velstar points ·
 * due: what a member below owes for orders that were paid for them · debt: owed to the platform ·
 * tutoring: rewards for new members whom the member helps to sell
 */
export type Account = 'wallet' | 'outside' | 'stars' | 'due' | 'debt' | 'tutoring'

/** team: paid by a member below · retail: paid by one of the own customers */
export type Trade = 'team' | 'retail'

export interface Entry {
  id: number
  time: string
  peopleId: number
  account: Account
  /** yuan or points, negative when they leave */
  amount: number
  what: 'opening' | 'pay' | 'refund' | 'earning' | 'withdrawal' | 'fee' | 'reward' | 'transfer' | 'expiry'
  /** of what was earned, as profit or as reward */
  trade: Trade | null
  /** from then on it can be spent */
  settleTime: string
  orderNo: string
  outTradeNo: string
  /** who owes it, of what is due */
  fromId: number | null
  /** what a member wrote with it */
  remarks?: string
}

/** What most entries have nothing to say about may be left out. */
export type Booking = Pick<Entry, 'time' | 'peopleId' | 'account' | 'amount' | 'what'> & Partial<Entry>

/** Earnings settle at midnight: those by members below after a day, those by customers a week after the goods were sent. */
const midnightAfter = (time: string, days: number) => `${dayOf(hoursAfter(time, days * 24))} 00:00:00`

/** Who brought the seller in, within the last year; what a sub-account earns by it belongs to its main account. */
function tutorOf(world: World, order: Order, time: string) {
  const seller = people(world).get(order.chain[0])
  const isNew = seller.applyTime > `${Number(time.slice(0, 4)) - 1}${time.slice(4)}`
  const tutor = people(world).find(seller.referrerId ?? undefined)
  if (!isNew || !tutor || tutor.peopleId === root) return null
  return tutor.subId ? tutor.parentId : tutor.peopleId
}

/** Everything that a paid order moves: the payer's money, what those below now owe, what those above earn. */
export function bookingsOf(world: World, order: Order): Booking[] {
  const paid = order.payment
  if (!paid) return []
  const { time, outTradeNo } = paid
  const book = (peopleId: number, account: Account, amount: number, what: Entry['what'], { fromId, trade, settleTime }: Partial<Entry> = {}): Booking =>
    ({ time, peopleId, account, amount, what, orderNo: order.orderNo, outTradeNo, fromId, trade, settleTime })

  const list = [book(paid.peopleId, paid.way === 'wallet' ? 'wallet' : 'outside', -paid.amount, 'pay')]
  if (paid.stars) list.push(book(paid.peopleId, 'stars', -paid.stars, 'pay'))
  order.chain.forEach((above, i) => {
    const below = order.chain[i - 1]
    if (below === undefined || above === root) return
    list.push(book(above, 'due', sum(amountsFor(world, order, above).receivable, order.freight), 'pay', { fromId: below }))
  })
  const tutor = tutorOf(world, order, time)
  if (tutor) list.push(book(tutor, 'tutoring', cut(priceAt(order, 3) * order.goodsPieces * 0.02), 'reward', { settleTime: midnightAfter(time, 8) }))
  const [payer, ...uplines] = people(world).upwards(paid.peopleId)
  for (const one of uplines) {
    const gain = yuan((priceAt(order, payer!.level) - priceAt(order, one.level)) * order.goodsPieces)
    if (one.level !== 2 || gain <= 0) continue
    const earned = { trade: 'team', settleTime: midnightAfter(time, 1) } as const
    list.push(book(one.peopleId, 'wallet', gain, 'earning', earned))
    list.push(book(one.peopleId, 'wallet', rewardFor(priceAt(order, one.level) * order.goodsPieces), 'reward', earned))
  }
  return list
}

/** A sale in a member's own shop: the customer's money stays with the platform, the member gets the profit, and so does who supplies them. */
export function bookingsOfSale(world: World, { sellerId, orderNo, goodsId, goodsPieces, amount, profit, paidTime, sendTime, refundTime }: ShopSale): Booking[] {
  const [seller, ...uplines] = people(world).upwards(sellerId)
  const costOf = ({ level }: Pick<Member, 'level'>) => priceFor(goods(world).get(goodsId), level) * goodsPieces
  const gains = [{ one: seller!, trade: 'retail', gain: profit, cost: amount - profit } as const, ...uplines.map((one) => (
    { one, trade: 'team', gain: yuan(costOf(seller!) - costOf(one)), cost: costOf(one) } as const))].flatMap(({ one, trade, gain, cost }): Booking[] => {
    if (trade === 'team' && (one.level !== 2 || gain <= 0)) return []
    const earned = { peopleId: one.peopleId, account: 'wallet', trade, orderNo, settleTime: midnightAfter(sendTime, 7), time: paidTime } as const
    return [{ ...earned, what: 'earning', amount: gain }, ...(one.level === 2 ? [{ ...earned, what: 'reward', amount: rewardFor(cost) } as const] : [])]
  })
  return refundTime ? [...gains, ...gains.map((one) => ({ ...one, time: refundTime, amount: -one.amount }))] : gains
}
