import { dice, room, type World } from '..'
import { afterSales } from '../aftersale/store'
import type { Buyer } from '../buyers'
import { dayFrom, dayOf, hoursAfter, stamp, yearAfter } from '../calendar'
import { groupsBy } from '../orders/groups'
import { amountsFor, type Order } from '../orders/order'
import { refunds } from '../orders/refunds'
import { shopOrders } from '../orders/inShops'
import { orders } from '../orders/store'
import { mainDistributor, people, root } from '../people'
import { sum, withdrawalFee, yuan } from './amounts'
import { bookingsOf, type Account, type Booking, type Entry } from './bookings'
import { paidOut, rewardPayouts } from './tutoring'

/** What the platform had paid back to customers for a member before there was a record of it, and still waits for. */
const debtsAtFirst: Record<number, number> = { 10000301: 8.5 }
/** What a member owes the platform, and for which claim, where that is on record. Messages ask for it at every turn: only for whoever may owe anything the whole book is opened. */
export function debtTo(world: World, peopleId: number) {
  const claim = afterSales(world).all().find(({ isAdvanced, chain }) => isAdvanced && chain[0] === peopleId)
  return claim || debtsAtFirst[peopleId] ? { claim, amount: ledger(world).balance(peopleId, 'debt') } : { amount: 0 }
}

const starsAtFirst: Record<number, number> = { [mainDistributor]: 126, 10000003: 12, 10000004: 40 }
/** A member's points. Every screen asks for them, and the book takes all orders there are: what it begins with is known without it. */
export const starsOf = (world: World, peopleId: number) => (ledger.isMade(world) ? ledger(world).balance(peopleId, 'stars') : starsAtFirst[peopleId] ?? 0)
/** How many of a member's points a payment takes for a goods that costs them so much: whole ones, as far as it accepts them and they have any. */
export const starsFor = (world: World, peopleId: number, goods: { deductionPercentage: number } | undefined, cost: number) =>
  Math.max(0, Math.floor(Math.min(starsOf(world, peopleId), yuan(cost * (goods?.deductionPercentage ?? 0)))))

/** What imported goods cost somebody less by them: only whoever pays for the own orders can use them there. */
export const starsOffered = (world: World, peopleId: number, ...bought: [goods: Parameters<typeof starsFor>[2], cost: number]) =>
  people(world).find(peopleId)?.payFlag ? starsFor(world, peopleId, ...bought) : 0

/** The one book of all money and points. Balances, earnings and debts are sums of its entries. */
export const ledger = room((world) => {
  let count = 0
  const byOwner = new Map<string, Entry[]>()
  const byOrder = new Map<string, Entry[]>()
  const among = (some: Map<string, Entry[]>, key: string) => some.get(key) ?? some.set(key, []).get(key)!
  function add({ time, peopleId, account, amount, what, orderNo = '', outTradeNo = '', fromId = null, trade = null, settleTime = time, remarks }: Booking) {
    const entry: Entry = { id: ++count, time, peopleId, account, amount, what, orderNo, outTradeNo, fromId, trade, settleTime, remarks }
    among(byOwner, `${peopleId} ${account}`).push(entry)
    if (orderNo) among(byOrder, orderNo).push(entry)
  }
  const isSettled = ({ settleTime }: Entry) => settleTime <= stamp(world.now())
  const total = (some: Entry[]) => sum(...some.map((one) => one.amount))
  /** Points last a year, and the oldest are spent first: what is left of them, by the last day on which they count. */
  function unspent(own: Entry[]) {
    let spent = -total(own.filter((one) => one.amount < 0))
    return own.filter((one) => one.amount > 0).sort((one, other) => (one.time < other.time ? -1 : 1)).flatMap(({ time, amount }) => {
      const left = sum(amount, -spent)
      spent = Math.max(0, -left)
      return left > 0 ? { day: yearAfter(time), amount: left } : []
    })
  }
  function of(peopleId: number, account: Account): Entry[] {
    const own = [...among(byOwner, `${peopleId} ${account}`)]
    const over = account === 'stars' ? unspent(own).filter(({ day }) => day < dayOf(world.now())) : []
    for (const { day, amount } of over) add({ time: `${day} 23:59:59`, peopleId, account, amount: -amount, what: 'expiry' })
    return over.length ? [...among(byOwner, `${peopleId} ${account}`)] : own
  }
  const settled = (some: Entry[], now = stamp(world.now())) => some.filter((one) => one.settleTime <= now)
  const balance = (peopleId: number, account: Account) => total(settled(of(peopleId, account)))

  const isGain = ({ what }: Entry) => what === 'earning' || what === 'reward'
  /**
   * Part of an order's money goes back the way it came, to the payer and from those who earned. What a member below had
   * to pay is a matter between the two: name the `creditor`. Returns how many points came back: whole ones, and no more than were used.
   */
  function payBack(order: Order, { share = 1, creditor, time = stamp(world.now()) }: { share?: number; creditor?: number; time?: string } = {}): number {
    const entries = [...among(byOrder, order.orderNo)]
    let points = 0
    for (const one of entries.filter((entry) => entry.what === 'pay' || (isGain(entry) && entry.amount > 0))) {
      if (creditor ? one.account !== 'due' || one.peopleId !== creditor : one.account === 'due') continue
      let back = yuan(Math.abs(one.amount) * share)
      if (one.account === 'stars') points = back = Math.min(Math.round(back), 0 - total(entries.filter(({ account }) => account === 'stars')))
      add({ ...one, time, settleTime: one.settleTime > time ? one.settleTime : time, amount: 0 - Math.sign(one.amount) * back, what: isGain(one) ? one.what : 'refund' })
    }
    return points
  }

  /** to the payer and, by those above them, to everybody who had it back by now */
  function payBackAll({ orderNo, paidBack, share }: { orderNo: string; paidBack: Record<number, string>; share: number }) {
    const order = orders(world).find(orderNo)!
    for (const [peopleId, time] of Object.entries(paidBack)) {
      const above = order.chain[order.chain.indexOf(Number(peopleId)) + 1]
      payBack(order, { share, time, creditor: above === root ? undefined : above })
    }
  }

  for (const order of orders(world).all().reverse()) bookingsOf(world, order).forEach(add)
  for (const order of shopOrders(world).all()) {
    bookingsOf(world, order).forEach(add)
    if (order.stage === 'refunded') payBack(order, { time: order.operations.at(-1)!.operateTime })
  }
  const over = [
    ...refunds(world).all().map(({ orderNo, paidBack }) => ({ orderNo, paidBack, share: 1 })),
    ...afterSales(world).all(),
  ]
  over.forEach(payBackAll)

  // what lies before the oldest order makes the balances of today
  const { int } = dice(5)
  const long = stamp(dayFrom(world, -101, '09:00'))
  /** the least that an account ever had so far */
  const lowest = (peopleId: number, account: Account) => {
    let [now, least] = [0, 0]
    for (const one of of(peopleId, account).sort((a, b) => (a.settleTime < b.settleTime ? -1 : 1))) least = Math.min(least, (now = sum(now, one.amount)))
    return least
  }
  const open = (peopleId: number, account: Account, wanted: number) => {
    const time = stamp(dayFrom(world, -1, '19:15'))
    // what has come in since the last withdrawal is still there
    const today = account === 'wallet' ? Math.max(wanted, total(of(peopleId, account).filter((one) => one.settleTime > time && isSettled(one)))) : wanted
    const missing = sum(today, -balance(peopleId, account))
    const before = Math.max(missing, -lowest(peopleId, account))
    const joined = people(world).get(peopleId).applyTime
    if (before) add({ time: joined > long ? stamp(hoursAfter(joined, 1)) : long, peopleId, account, amount: before, what: 'opening' })
    const left = sum(before, -missing)
    if (left <= 0) return
    const fee = account === 'wallet' ? withdrawalFee : 0
    add({ time, peopleId, account, amount: sum(fee, -left), what: 'withdrawal' })
    if (fee) add({ time, peopleId, account, amount: -fee, what: 'fee' })
    if (account === 'tutoring') rewardPayouts(world).unshift(paidOut(peopleId, left, time))
  }
  const balances: Record<number, number> = { [mainDistributor]: 3207.8, 10000003: 86.4, 10000004: 512, 10000008: 1890.5, 10000029: 36 }
  for (const { peopleId, wallet, applyTime } of people(world).all())
    if (balances[peopleId] || (wallet === 3 && !people(world).isNewcomer(peopleId))) open(peopleId, 'wallet', balances[peopleId] ?? int(0, 40000) / 100 * Number(applyTime < long))
  // a gift nearly a year ago, and won in the contest of last month
  add({ time: stamp(dayFrom(world, -350, '10:00')), peopleId: mainDistributor, account: 'stars', amount: 60, what: 'opening' })
  add({ time: `${stamp(world.now()).slice(0, 8)}01 00:10:00`, peopleId: mainDistributor, account: 'stars', amount: 18, what: 'reward' })
  for (const [peopleId, points] of Object.entries(starsAtFirst)) open(Number(peopleId), 'stars', points)
  for (const [peopleId, amount] of Object.entries(debtsAtFirst)) open(Number(peopleId), 'debt', amount)
  for (const { isAdvanced, orderNo, chain: [seller = 0], endTime: time } of afterSales(world).all()) {
    const order = orders(world).find(orderNo)!
    if (isAdvanced) add({ time, peopleId: seller, account: 'debt', amount: sum(amountsFor(world, order, seller).receivable, order.freight), what: 'opening', orderNo })
  }
  // what refunds took from earlier days and no later one had earned back, paid the day after
  const lacking = (peopleId: number, day: string) =>
    -[...groupsBy(of(peopleId, 'wallet').filter((one) => one.what === 'earning' && one.trade === 'team' && one.time.slice(0, 10) <= day), (one) => one.time.slice(0, 10))]
      .sort(([one], [other]) => (one < other ? -1 : 1)).reduce((carried, [, some]) => sum(Math.min(0, carried), total(some)), 0)
  for (const peopleId of [mainDistributor, 10000301]) {
    const paid = { time: stamp(dayFrom(world, -16, '10:20')), peopleId, outTradeNo: `T${stamp(dayFrom(world, -16, '10:20')).replace(/\D/g, '')}0001` }
    const amount = lacking(peopleId, dayOf(dayFrom(world, -17)))
    if (amount <= 0) continue
    add({ ...paid, time: stamp(dayFrom(world, -17, '23:30')), account: 'debt', amount, what: 'refund', outTradeNo: '' })
    add({ ...paid, account: 'debt', amount: -amount, what: 'pay' })
    add({ ...paid, account: 'outside', amount: -amount, what: 'pay' })
  }
  for (const { peopleId, amount, status, createDate: time } of rewardPayouts(world))
    if (status !== 3) add({ time, peopleId, account: 'tutoring', amount: -amount, what: 'withdrawal' })
  open(mainDistributor, 'tutoring', 36.5)

  return {
    add,
    of,
    unspent,
    /** what can be spent now */
    balance,
    isSettled,
    settled,
    /** what the wallet will get later, as it stands */
    unsettled: (peopleId: number) => total(of(peopleId, 'wallet').filter((one) => !isSettled(one))),
    /** somebody buys in a member's own shop, and pays there */
    sellInShop: (sellerId: number, buyer: Buyer, goodsId: number, goodsPieces: number) =>
      bookingsOf(world, shopOrders(world).sell(sellerId, buyer, goodsId, goodsPieces)).forEach(add),
    /** an order was just paid */
    book: (order: Order) => bookingsOf(world, order).forEach(add),
    payBack,
    /** what one member owes another */
    owed: (peopleId: number, fromId: number) => total(of(peopleId, 'due').filter((one) => one.fromId === fromId)),
  }
})
