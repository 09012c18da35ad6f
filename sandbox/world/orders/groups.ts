import type { Order } from './order'

export const piecesOf = (all: Order[]) => all.reduce((count, one) => count + one.goodsPieces, 0)

/** Groups of orders with their pieces, the largest first; orders without a key stay out. */
export function piecesBy<K, G>(all: Order[], keyOf: (one: Order) => K | undefined, make: (key: K, pieces: number, first: Order) => G): G[] {
  const groups = new Map<K, Order[]>()
  for (const one of all) {
    const key = keyOf(one)
    if (key === undefined) continue
    const group = groups.get(key)
    if (group) group.push(one)
    else groups.set(key, [one])
  }
  return [...groups]
    .map(([key, list]) => ({ key, list, pieces: piecesOf(list) }))
    .sort((a, b) => b.pieces - a.pieces)
    .map(({ key, list, pieces }) => make(key, pieces, list[0]!))
}
