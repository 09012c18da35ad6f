import type { World } from '..'
import { dayOf, hoursAfter, leftBy, stamp } from '../calendar'
import { amountsFor, priceAt, type Order } from '../orders/order'
import { people, root, type Level, type Member } from '../people'
import { cut, rewardFor, sum, yuan } from './amounts'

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

/** Everything that a paid order moves: the payer's money, what those below now owe, what those above earn. What a customer has paid in a member's shop stays with the platform: the member gets the profit. */
export function bookingsOf(world: World, order: Order): Booking[] {
  const paid = order.payment
  if (!paid) return []
  const { time, outTradeNo } = paid
  const list: Booking[] = []
  const book = (peopleId: number, account: Account, amount: number, what: Entry['what'], { fromId, trade, settleTime }: Partial<Entry> = {}) =>
    void list.push({ time, peopleId, account, amount, what, orderNo: order.orderNo, outTradeNo, fromId, trade, settleTime })

  const [seller = 0] = order.chain
  const [payer, ...uplines] = people(world).upwards(paid.peopleId || seller)
  const gainOf = (level: Level | null, above: Level | null) => yuan((priceAt(order, level) - priceAt(order, above)) * order.goodsPieces)
  function earn(one: Member, trade: Trade, gain: number) {
    const earned = { trade, settleTime: paid!.peopleId ? midnightAfter(time, 1) : midnightAfter(stamp(leftBy(time)), 7) }
    book(one.peopleId, 'wallet', gain, 'earning', earned)
    if (one.level === 2) book(one.peopleId, 'wallet', rewardFor(priceAt(order, one.level) * order.goodsPieces), 'reward', earned)
  }

  if (paid.peopleId) {
    book(paid.peopleId, paid.way === 'wallet' ? 'wallet' : 'outside', -paid.amount, 'pay')
    if (paid.stars) book(paid.peopleId, 'stars', -paid.stars, 'pay')
    order.chain.forEach((above, i) => {
      const below = order.chain[i - 1]
      if (below === undefined || above === root) return
      book(above, 'due', sum(amountsFor(world, order, above).receivable, order.freight), 'pay', { fromId: below })
    })
    const tutor = tutorOf(world, order, time)
    if (tutor) book(tutor, 'tutoring', cut(priceAt(order, 3) * order.goodsPieces * 0.02), 'reward', { settleTime: midnightAfter(time, 8) })
  } else earn(payer!, 'retail', gainOf(null, payer!.level))
  for (const one of uplines) {
    const gain = gainOf(payer!.level, one.level)
    if (one.level === 2 && gain > 0) earn(one, 'team', gain)
  }
  return list
}
