interface Counted {
  goodsPieces: number
}

export const piecesOf = (all: Counted[]) => all.reduce((count, one) => count + one.goodsPieces, 0)

/** Rows by what they have in common; what has no key stays out. */
export function groupsBy<T, K>(all: T[], keyOf: (one: T) => K | undefined): Map<K, T[]> {
  const groups = new Map<K, T[]>()
  for (const one of all) {
    const key = keyOf(one)
    if (key === undefined) continue
    const group = groups.get(key)
    if (group) group.push(one)
    else groups.set(key, [one])
  }
  return groups
}

/** Groups with their pieces, the largest first; what has no key stays out. */
export function piecesBy<T extends Counted, K, G>(all: T[], keyOf: (one: T) => K | undefined, make: (key: K, pieces: number, first: T) => G): G[] {
  return [...groupsBy(all, keyOf)]
    .map(([key, list]) => ({ key, list, pieces: piecesOf(list) }))
    .sort((a, b) => b.pieces - a.pieces)
    .map(({ key, list, pieces }) => make(key, pieces, list[0]!))
}
