import type { World } from '..'
import type { Draft } from '../orders/draft'
import { soldTo } from '../orders/pastSale'
import type { Purchase } from './habits'

/** The order that a purchase has become by now. */
export function orderOf(world: World, { buyer, at, random, ...sale }: Purchase): Draft {
  const hours = (world.now().getTime() - at.getTime()) / 3600_000
  const until = hours < 1 ? 'checked' : hours < 10 ? 'paid' : hours < 15 ? 'exported' : random.next() < 0.02 ? 'refunded' : 'shipped'
  return soldTo(world, random, buyer, at, { ...sale, until })
}
