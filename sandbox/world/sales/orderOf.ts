import type { World } from '..'
import { stamp } from '../calendar'
import { contacts } from '../contacts'
import type { Draft } from '../orders/draft'
import { payerFor, soldTo } from '../orders/pastSale'
import { people } from '../people'
import { player } from '../player'
import type { Purchase } from './habits'

/** The order that a purchase has become by now. What came to the member who is played in the last hours waits for them. */
export function orderOf(world: World, { buyer: known, at, random, ...sale }: Purchase): Draft {
  const buyer = { ...known, ...contacts(world).movedTo(known) }
  const hours = (world.now().getTime() - at.getTime()) / 3600_000
  const seller = people(world).get(sale.sellerId)
  const { peopleId: played } = player(world)
  const waits = hours < 20 && (played === seller.peopleId ? 'own' : played === payerFor(world, seller, stamp(at)).peopleId && 'new')
  const until = waits ? waits : hours < 1 ? 'checked' : hours < 10 ? 'paid' : hours < 15 ? 'exported' : random.next() < 0.02 ? 'refunded' : 'shipped'
  return soldTo(world, random, buyer, at, { ...sale, until })
}
