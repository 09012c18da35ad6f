import type { World } from '..'
import { afterSales } from '../aftersale/store'
import { dayOf } from '../calendar'
import { groupsBy } from '../orders/groups'
import { allSold } from '../orders/inShops'
import { olderOrders } from '../orders/older'
import { roleOf, type Order } from '../orders/order'
import { people } from '../people'
import { lineOf, type SalesLine } from './line'

export type { SalesLine }
export { knownSince } from './habits'

/** Days "2025-06-18", both included; three years back there is something to find. */
export interface SalesQuery {
  from: string
  to: string
  /** what happened on those days; without it, the order was saved */
  by?: 'commitTime' | 'sendTime'
  /** only what came by this member; everything for the platform's staff */
  peopleId?: number
  /** also what those directly below sold past them */
  withTeam?: boolean
  /** only what these members sold themselves */
  sellers?: Set<number>
}

export const nextDay = (day: string, days = 1) => {
  const [year = 0, month = 1, date = 1] = day.split('-').map(Number)
  return dayOf(new Date(year, month - 1, date + days))
}

/** Who pays alone, and whose customers pay in their shop, sells past their distributor, who earns by it all the same: as if it had come by. */
export function asIfBy(line: SalesLine, role: number): SalesLine {
  const [[seller = 0, ...above], [cost = 0, ...costs]] = [line.chain, line.costs]
  if (line.chain.includes(role)) return line
  return { ...line, chain: [seller, role, ...above], costs: [cost, costs.at(-1) ?? 0, ...costs] }
}

/** Everything that was sold and paid, line by line, the oldest first. What was refunded is among it, and says so. */
export function salesLines(world: World, { from, to, by = 'commitTime', peopleId, withTeam, sellers }: SalesQuery): SalesLine[] {
  const role = peopleId === undefined ? undefined : roleOf(people(world).get(peopleId))
  const team = withTeam && new Set(people(world).below(peopleId!).map((one) => one.peopleId))
  const isWanted = (chain: number[]) =>
    sellers?.has(chain[0]!) !== false && (role === undefined || chain.includes(role) || Boolean(team && team.has(chain[0]!)))
  const cases = groupsBy(afterSales(world).all(), (one) => one.orderNo)
  const isOfTeam = ({ chain }: SalesLine) => !team || chain.includes(role!) || people(world).teamsOf(chain[0]!).some((one) => one.peopleId === peopleId)
  // parcels leave a day after the order, at the latest
  const older = olderOrders(world).lines(nextDay(from, -2), to, isWanted)
  const isThen = (one: SalesLine | Order) => one[by] >= from && one[by] <= `${to} 24`
  const onRecord = allSold(world).filter((one) => one.payment && isThen(one) && isWanted(one.chain))
  return [...older.filter(isThen), ...onRecord.map((one) => lineOf(world, one, cases.get(one.orderNo) ?? []))].filter(isOfTeam)
    .map((one) => (team ? asIfBy(one, role!) : one)).sort((a, b) => (a[by] < b[by] ? -1 : 1))
}

/** What the goods of a line cost a member of its chain, and what the one below, or the buyer, owes them for it. */
export function amountsOf({ chain, costs, retailAmount }: SalesLine, role: number) {
  const at = chain.indexOf(role)
  return { cost: costs[at] ?? 0, receivable: costs[at - 1] ?? retailAmount }
}
