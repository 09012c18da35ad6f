import type { World } from '..'
import { sum } from './amounts'
import type { Entry, Trade } from './bookings'
import { ledger } from './ledger'

/** What a member earned by the orders of those below, or by the own customers; all of it where no trade is named. */
export const earnings = (world: World, peopleId: number, trade?: Trade): Entry[] =>
  ledger(world).of(peopleId, 'wallet').filter((one) => one.what === 'earning' && (!trade || one.trade === trade))

/** The same day by day, the newest first; days on which nothing moved are left out. */
export function earningDays(world: World, peopleId: number, trade?: Trade) {
  const days = new Map<string, Entry[]>()
  for (const one of earnings(world, peopleId, trade)) {
    const day = one.time.slice(0, 10)
    days.set(day, [...(days.get(day) ?? []), one])
  }
  return [...days].sort(([one], [other]) => (one < other ? 1 : -1)).map(([day, entries]) => {
    const amounts = entries.map((one) => one.amount)
    const [income, refundFee] = [amounts.filter((one) => one > 0), amounts.filter((one) => one < 0)].map((some) => Math.abs(sum(...some)))
    return {
      day, income: income!, refundFee: refundFee!, balance: sum(...amounts), entries,
      settleCompleted: entries.every((one) => ledger(world).isSettled(one)),
    }
  })
}
