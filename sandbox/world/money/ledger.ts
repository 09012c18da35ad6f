import { dice, room, type World } from '..'
import { dayFrom, stamp } from '../calendar'
import { mainDistributor, people, root, type Level } from '../people'
import { priceAt, type Order } from '../orders/order'
import { orders } from '../orders/store'
import { sum, yuan } from './amounts'

/**
 * wallet: the balance wallet · outside: paid by messenger or Alipay, and paid back there · stars: Velstar points ·
 * due: what a member below owes for orders that were paid for them · debt: owed to the platform
 */
export type Account = 'wallet' | 'outside' | 'stars' | 'due' | 'debt'

export interface Entry {
  id: number
  time: string
  peopleId: number
  account: Account
  /** yuan or points, negative when they leave */
  amount: number
  what: 'opening' | 'pay' | 'refund' | 'earning' | 'withdrawal' | 'reward'
  orderNo: string
  outTradeNo: string
  /** who owes it, of what is due */
  fromId: number | null
}

type Booking = Omit<Entry, 'id'>

/** Everything that a paid order moves: the payer's money, what those below now owe, what those above earn. */
function bookingsOf(world: World, order: Order): Booking[] {
  const paid = order.payment
  if (!paid) return []
  const levelOf = (peopleId: number): Level | null => people(world).find(peopleId)?.level ?? null
  const { time, outTradeNo } = paid
  const book = (peopleId: number, account: Account, amount: number, what: Entry['what'], fromId: number | null = null): Booking =>
    ({ time, peopleId, account, amount, what, orderNo: order.orderNo, outTradeNo, fromId })

  const list = [book(paid.peopleId, paid.way === 'wallet' ? 'wallet' : 'outside', -paid.amount, 'pay')]
  if (paid.stars) list.push(book(paid.peopleId, 'stars', -paid.stars, 'pay'))
  order.chain.forEach((above, i) => {
    const below = order.chain[i - 1]
    if (below === undefined || above === root) return
    list.push(book(above, 'due', sum(priceAt(order, levelOf(below)) * order.goodsPieces, order.freight), 'pay', below))
  })
  for (const one of people(world).upwards(paid.peopleId).slice(1)) {
    const gain = yuan((priceAt(order, levelOf(paid.peopleId)) - priceAt(order, one.level)) * order.goodsPieces)
    if (one.level === 2 && gain > 0) list.push(book(one.peopleId, 'wallet', gain, 'earning'))
  }
  return list
}

/** The one book of all money and points. Balances, earnings and debts are sums of its entries. */
export const ledger = room((world) => {
  const entries: Entry[] = []
  const add = (one: Booking) => void entries.push({ ...one, id: entries.length + 1 })
  const of = (peopleId: number, account: Account) => entries.filter((one) => one.peopleId === peopleId && one.account === account)
  const balance = (peopleId: number, account: Account) => sum(...of(peopleId, account).map((one) => one.amount))

  for (const order of orders(world).all().reverse()) bookingsOf(world, order).forEach(add)

  // what lies before the oldest order makes the balances of today
  const { int } = dice(5)
  const long = stamp(dayFrom(world, -101, '09:00'))
  const open = (peopleId: number, account: Account, today: number) => {
    const amount = sum(today, -balance(peopleId, account))
    const what = amount < 0 ? 'withdrawal' : 'opening'
    add({ time: what === 'opening' ? long : stamp(dayFrom(world, -1, '20:15')), peopleId, account, amount, what, orderNo: '', outTradeNo: '', fromId: null })
  }
  const balances: Record<number, number> = { [mainDistributor]: 3207.8, 10000003: 86.4, 10000004: 512, 10000008: 1890.5 }
  for (const { peopleId, wallet } of people(world).all())
    if (wallet === 3 || balances[peopleId]) open(peopleId, 'wallet', balances[peopleId] ?? int(0, 40000) / 100)
  open(mainDistributor, 'stars', 126)
  open(10000003, 'stars', 12)
  open(10000004, 'stars', 40)
  open(10000020, 'debt', 86.5)

  return {
    add,
    of,
    balance,
    /** an order was just paid */
    book: (order: Order) => bookingsOf(world, order).forEach(add),
    /**
     * The order's money goes back the way it came, to the payer and from those who earned. What a member below had to
     * pay is a matter between the two: `reverse(order, creditor)`.
     */
    reverse(order: Order, creditorId?: number) {
      const undone = entries.filter((one) =>
        one.orderNo === order.orderNo && (creditorId ? one.account === 'due' && one.peopleId === creditorId : one.account !== 'due'))
      for (const one of undone) add({ ...one, time: stamp(world.now()), amount: -one.amount, what: one.what === 'earning' ? 'earning' : 'refund' })
    },
    /** what one member owes another */
    owed: (peopleId: number, fromId: number) => sum(...of(peopleId, 'due').filter((one) => one.fromId === fromId).map((one) => one.amount)),
    /** what the orders of members below brought in a month "2025-06" or on a day */
    earned: (peopleId: number, period: string) =>
      sum(...of(peopleId, 'wallet').filter((one) => one.what === 'earning' && one.time.startsWith(period)).map((one) => one.amount)),
  }
})
