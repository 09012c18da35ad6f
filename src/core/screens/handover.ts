import { reactive } from 'vue'

/** What screens have given each other in this login, by what makes it. */
export type Hands = Map<() => object, object>
let hands: Hands = new Map()

/**
 * What screens give each other: one record for all that ask for it, which follows its changes. It begins as `first` makes
 * it, and anew with each login; `reset()` empties it before.
 */
export function handover<T extends object>(first: () => T) {
  const use = () => {
    if (!hands.has(first)) hands.set(first, reactive(first()))
    return hands.get(first) as T
  }
  return Object.assign(use, { reset: () => void Object.assign(use(), first()) })
}

/** Empties all, also for screens that hold them still. */
export function emptyHands() {
  for (const [first, held] of hands) Object.assign(held, first())
}

/** Whoever asks from now on gets other ones: new ones, or those that were laid down before. Screens keep what they hold. */
export function changeHands(next: Hands = new Map()) {
  const held = hands
  hands = next
  return held
}
