/** One coherent world. Each kind of thing has its room: a store made when it is first needed. */
export interface World {
  /** the sandbox's clock: it starts at a settable day and goes on from there */
  now(): Date
  /** "2025-06-18 09:41:00" */
  setNow(text: string): void
}

const declared: ((world: World) => unknown)[] = []

/** Declares a room: `export const goods = room((world) => …)`, then `goods(world)` anywhere. */
export function room<T>(build: (world: World) => T) {
  const built = new WeakMap<World, T>()
  function enter(world: World): T {
    const known = built.get(world)
    if (known !== undefined) return known
    const made = build(world)
    built.set(world, made)
    return made
  }
  declared.push(enter)
  return Object.assign(enter, { isMade: (world: World) => built.has(world) })
}

/** What is only made when somebody looks at it has still begun with the rest: for whatever changes who somebody is, or what day it is, so that nobody gets another past by it. */
export function beginAll(world: World) {
  for (const enter of declared) enter(world)
}

/** Another day, later than the world's. */
export function passTo(world: World, now: string) {
  beginAll(world)
  world.setNow(now)
}

const firstMoment = '2025-06-18 09:41:00'

export function createWorld(): World {
  let ahead = 0
  const world: World = {
    now: () => new Date(Date.now() + ahead),
    setNow: (text) => void (ahead = new Date(text.replace(' ', 'T')).getTime() - Date.now()),
  }
  world.setNow(firstMoment)
  return world
}

/** Always the same picks for the same seed, so that a world looks alike every time. */
export function dice(seed: number) {
  let state = seed * 2654435761 + 1
  const next = () => {
    state = (state + 0x6d2b79f5) | 0
    let t = Math.imul(state ^ (state >>> 15), 1 | state)
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296
  }
  return {
    next,
    int: (from: number, to: number) => from + Math.floor(next() * (to - from + 1)),
    pick: <T>(list: readonly T[]): T => list[Math.floor(next() * list.length)]!,
  }
}
