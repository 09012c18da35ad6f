import type { World } from '..'
import { dayOf, hoursAfter } from '../calendar'
import { amountsFor, priceAt, type Order } from '../orders/order'
import { people, root } from '../people'
import { sum, yuan } from './amounts'
import type { ShopSale } from './shopSales'

/**
 * wallet: the balance wallet · outside: paid by messenger or Alipay, and paid back there · stars: Velstar points ·
 * due: what a member below owes for orders that were paid for them · debt: owed to the platform
 */
export type Account = 'wallet' | 'outside' | 'stars' | 'due' | 'debt'

/** team: paid by a member below · retail: paid by one of the own customers */
export type Trade = 'team' | 'retail'

export interface Entry {
  id: number
  time: string
  peopleId: number
  account: Account
  /** yuan or points, negative when they leave */
  amount: number
  what: 'opening' | 'pay' | 'refund' | 'earning' | 'withdrawal' | 'fee' | 'reward'
  /** of an earning */
  trade: Trade | null
  /** from then on it can be spent */
  settleTime: string
  orderNo: string
  outTradeNo: string
  /** who owes it, of what is due */
  fromId: number | null
}

/** What most entries have nothing to say about may be left out. */
export type Booking = Pick<Entry, 'time' | 'peopleId' | 'account' | 'amount' | 'what'> & Partial<Entry>

/** Earnings settle at midnight: those by members below after a day, those by customers a week after the goods were sent. */
const midnightAfter = (time: string, days: number) => `${dayOf(hoursAfter(time, days * 24))} 00:00:00`

/** Everything that a paid order moves: the payer's money, what those below now owe, what those above earn. */
export function bookingsOf(world: World, order: Order): Booking[] {
  const paid = order.payment
  if (!paid) return []
  const { time, outTradeNo } = paid
  const book = (peopleId: number, account: Account, amount: number, what: Entry['what'], fromId: number | null = null): Booking =>
    ({ time, peopleId, account, amount, what, orderNo: order.orderNo, outTradeNo, fromId })

  const list = [book(paid.peopleId, paid.way === 'wallet' ? 'wallet' : 'outside', -paid.amount, 'pay')]
  if (paid.stars) list.push(book(paid.peopleId, 'stars', -paid.stars, 'pay'))
  order.chain.forEach((above, i) => {
    const below = order.chain[i - 1]
    if (below === undefined || above === root) return
    list.push(book(above, 'due', sum(amountsFor(world, order, above).receivable, order.freight), 'pay', below))
  })
  const [payer, ...uplines] = people(world).upwards(paid.peopleId)
  for (const one of uplines) {
    const gain = yuan((priceAt(order, payer!.level) - priceAt(order, one.level)) * order.goodsPieces)
    if (one.level === 2 && gain > 0) list.push({ ...book(one.peopleId, 'wallet', gain, 'earning'), trade: 'team', settleTime: midnightAfter(time, 1) })
  }
  return list
}

/** A sale in a member's own shop: the customer's money stays with the platform, the member gets the profit. */
export function bookingsOfSale({ sellerId: peopleId, orderNo, profit, paidTime, sendTime, refundTime }: ShopSale): Booking[] {
  const settleTime = midnightAfter(sendTime, 7)
  const earned = { peopleId, account: 'wallet', what: 'earning', trade: 'retail', orderNo, settleTime } as const
  return [
    { ...earned, time: paidTime, amount: profit },
    ...(refundTime ? [{ ...earned, time: refundTime, amount: -profit }] : []),
  ]
}
