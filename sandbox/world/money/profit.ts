import type { World } from '..'
import { amountsFor, roleOf } from '../orders/order'
import { orders } from '../orders/store'
import { people } from '../people'
import { sum } from './amounts'
import { ledger } from './ledger'

/**
 * What a member gained in a month "2025-06" or on a day: on orders that came by them what they are owed less what they
 * cost, and their part of what members below paid alone.
 */
export function profit(world: World, peopleId: number, period: string): number {
  const role = roleOf(people(world).get(peopleId))
  const paid = orders(world).all().filter((one) => one.chain.includes(role) && one.payment?.time.startsWith(period) && one.stage !== 'refunded')
  const gains = paid.map((one) => amountsFor(world, one, role)).map(({ cost, receivable }) => receivable - cost)
  return sum(...gains, ledger(world).earned(peopleId, period))
}
