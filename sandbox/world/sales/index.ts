import { room, type World } from '..'
import { afterSales } from '../aftersale/store'
import { dayOf } from '../calendar'
import { sum } from '../money/amounts'
import { groupsBy } from '../orders/groups'
import { roleOf } from '../orders/order'
import { orders } from '../orders/store'
import { people } from '../people'
import { purchasesOn } from './habits'
import { lineOf, type SalesLine } from './line'
import { orderOf } from './orderOf'

export type { SalesLine }

/** Days "2025-06-18", both included; three years back there is something to find. */
export interface SalesQuery {
  from: string
  to: string
  /** what happened on those days; without it, the order was saved */
  by?: 'commitTime' | 'payTime' | 'sendTime'
  /** only what came by this member; everything for the platform's staff */
  peopleId?: number
  /** with it, also what these members sold past them */
  team?: Set<number>
}

export const nextDay = (day: string, days = 1) => {
  const [year = 0, month = 1, date = 1] = day.split('-').map(Number)
  return dayOf(new Date(year, month - 1, date + days))
}

/** What was sold before the orders on record begin: made day by day, when it is first asked for. */
const olderSales = room((world) => {
  const recordBegins = orders(world).all().reduce((first, { commitTime }) => (commitTime < first ? commitTime : first), '9').slice(0, 10)
  const made = new Map<string, SalesLine[]>()

  return (day: string): SalesLine[] => {
    if (day >= recordBegins) return []
    const lines = made.get(day) ?? purchasesOn(world, day).flatMap((purchase) => {
      const { random } = purchase
      const order = { ...orderOf(world, purchase), orderNo: '' as const }
      if (!order.payment) return []
      const isClaimed = order.stage === 'shipped' && random.next() < 0.04
      return lineOf(world, order, isClaimed ? [{ state: 'done', share: random.int(1, 4) / 12 }] : [])
    })
    // where the world stands on an early day, that day's orders are still on their way
    if (nextDay(day, 2) <= dayOf(world.now())) made.set(day, lines)
    return lines
  }
})

/** Everything that was sold and paid, line by line, the oldest first. What was refunded is among it, and says so. */
export function salesLines(world: World, { from, to, by = 'commitTime', peopleId, team }: SalesQuery): SalesLine[] {
  const cases = groupsBy(afterSales(world).all(), (one) => one.orderNo)
  const lines = orders(world).all().filter((one) => one.payment).reverse().map((one) => lineOf(world, one, cases.get(one.orderNo) ?? []))
  // parcels leave a day after the order, at the latest
  const older: SalesLine[] = []
  for (let day = nextDay(from, -2); day <= to; day = nextDay(day)) older.push(...olderSales(world)(day))

  const role = peopleId === undefined ? undefined : roleOf(people(world).get(peopleId))
  return [...older, ...lines]
    .filter((one) => one[by].slice(0, 10) >= from && one[by].slice(0, 10) <= to && (role === undefined || one.chain.includes(role) || team?.has(one.chain[0]!)))
    .sort((a, b) => (a[by] < b[by] ? -1 : 1))
}

/** What the goods of a line cost a member of its chain, and what the one below, or the buyer, owes them for it. */
export function amountsOf({ chain, costs, retailAmount }: SalesLine, role: number) {
  const at = chain.indexOf(role)
  return { cost: costs[at] ?? 0, receivable: costs[at - 1] ?? retailAmount }
}

export interface DaySales {
  day: string
  orderCount: number
  goodsPieces: number
  retailAmount: number
  freight: number
  paid: number
  refunded: number
  claimed: number
}

/** The same day by day, also those without any. */
export function dailySales(world: World, query: SalesQuery): DaySales[] {
  const byDay = groupsBy(salesLines(world, query), (one) => one[query.by ?? 'commitTime'].slice(0, 10))
  const days: DaySales[] = []
  for (let { from: day } = query; day <= query.to; day = nextDay(day)) {
    const lines = byDay.get(day) ?? []
    const total = (key: 'goodsPieces' | 'retailAmount' | 'freight' | 'paid' | 'refunded' | 'claimed') => sum(...lines.map((one) => one[key]))
    days.push({
      day, orderCount: lines.length, goodsPieces: total('goodsPieces'), retailAmount: total('retailAmount'), freight: total('freight'),
      paid: total('paid'), refunded: total('refunded'), claimed: total('claimed'),
    })
  }
  return days
}
