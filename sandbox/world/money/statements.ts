import type { World } from '..'
import { groupsBy } from '../orders/groups'
import { sum } from './amounts'
import type { Entry, Trade } from './bookings'
import { ledger } from './ledger'
import { debtOf } from './payouts'

const earned = (world: World, peopleId: number, what: Entry['what'], trade?: Trade): Entry[] =>
  ledger(world).of(peopleId, 'wallet').filter((one) => one.what === what && one.trade && (!trade || one.trade === trade))

/** What a member earned by the orders of those below, or by the own customers; all of it where no trade is named. */
export const earnings = (world: World, peopleId: number, trade?: Trade) => earned(world, peopleId, 'earning', trade)
/** What the platform gave on top for orders that were paid through it. */
export const rewards = (world: World, peopleId: number, trade?: Trade) => earned(world, peopleId, 'reward', trade)

/** What came in, what went back again, and what is left. */
export function totalsOf(entries: Entry[]) {
  const amounts = entries.map((one) => one.amount)
  const [income, refund] = [amounts.filter((one) => one > 0), amounts.filter((one) => one < 0)].map((some) => Math.abs(sum(...some)))
  return { income: income!, refund: refund!, total: sum(...amounts) }
}

export const dayOfEntry = ({ time }: Pick<Entry, 'time'>) => time.slice(0, 10)
const newestFirst = (one: { day: string }, other: { day: string }) => (one.day < other.day ? 1 : -1)

/** Earnings day by day, the newest first; days on which nothing moved are left out. */
export const earningDays = (world: World, peopleId: number, trade?: Trade) =>
  [...groupsBy(earnings(world, peopleId, trade), dayOfEntry)].map(([day, entries]) => {
    const { income, refund: refundFee, total: balance } = totalsOf(entries)
    return { day, income, refundFee, balance, entries, settleCompleted: entries.every(ledger(world).isSettled) }
  }).sort(newestFirst)

/** Debts to the platform that the member has paid. */
export const debtsPaid = (world: World, peopleId: number) => ledger(world).of(peopleId, 'debt').filter((one) => one.what === 'pay')

/** The same for orders of members below: what a day lacked is taken off the next one, unless it is paid as a debt. */
export function teamDays(world: World, peopleId: number) {
  const paid = groupsBy(debtsPaid(world, peopleId), dayOfEntry)
  const days = earningDays(world, peopleId, 'team')
  for (const day of paid.keys())
    if (!days.some((one) => one.day === day)) days.push({ day, income: 0, refundFee: 0, balance: 0, entries: [], settleCompleted: true })
  // whoever has earned nothing since began with what they owed
  let carried = days.some(({ entries }) => entries.length) ? 0 : -sum(...ledger(world).of(peopleId, 'debt').filter((one) => one.what === 'opening').map(({ amount }) => amount))
  return days.sort(newestFirst).reverse().map((one) => {
    const balanceYesterday = Math.min(0, carried)
    const arrearsPaid = -sum(...(paid.get(one.day) ?? []).map(({ amount }) => amount))
    carried = sum(one.balance, balanceYesterday, arrearsPaid)
    return { ...one, balanceYesterday, arrearsPaid, balance: carried }
  }).reverse()
}

/** Everything that a member earned on the days from one to another, both included. */
export function billOf(world: World, peopleId: number, from: string, to: string) {
  const within = (entries: Entry[]) => entries.filter((one) => dayOfEntry(one) >= from && dayOfEntry(one) <= to)
  const [team, retail] = (['team', 'retail'] as const).map((trade) => ({
    ...totalsOf(within(earnings(world, peopleId, trade))),
    reward: totalsOf(within(rewards(world, peopleId, trade))).total,
  }))
  const discount = sum(team!.reward, retail!.reward)
  const toBePaid = debtOf(world, peopleId).paymentAmount
  // refunds that later earnings will bear
  const waiting = earnings(world, peopleId).filter((one) => one.amount < 0 && !ledger(world).isSettled(one))
  return {
    team: team!, retail: retail!, discount, total: sum(team!.total, retail!.total, discount),
    toBePaid, toBeRefund: sum(toBePaid, totalsOf(waiting).refund),
  }
}
