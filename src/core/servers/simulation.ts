import { afterAll, beforeAll, vi } from 'vitest'

/** A member's day in a small world: every lost answer, second tap and late look-up in every order, thousands of times. All times are seconds. */
export const never = Infinity
const morning = new Date(2025, 5, 18, 9).getTime()
export const now = () => (Date.now() - morning) / 1000
export const dateOf = (seconds: number) => new Date(morning + seconds * 1000)

let timers: { at: number; run: () => void }[] = []
/** Timers run one by one, each with all that follows from it. */
async function pass(seconds: number) {
  const end = now() + seconds
  const next = () => timers.sort((a, b) => a.at - b.at)[0]?.at ?? never
  const follow = () => new Promise(setImmediate)
  for (await follow(); next() <= end; await follow()) {
    vi.setSystemTime(dateOf(next()))
    timers.shift()!.run()
  }
  vi.setSystemTime(dateOf(end))
}

async function loadCore() {
  const core = { ...(await import('./settling')), ...(await import('./http')), ...(await import('./session')) }
  return { ...core, ...(await import('../screens/answers')), ...(await import('../screens/places')), ...(await import('../screens/tool')) }
}

/** A member taps, so long after the tap before: on another screen, or once the page was loaded anew. */
export interface Tap {
  after?: number
  isReloaded?: boolean
  /** what they say when they are asked about another one */
  agrees?: boolean
}
interface Tapped {
  name: string
  /** when the member last read something about it; `never` once it has ended */
  heard: number
  asked: number
}

/** The app as it starts, with `more` of it: of a page that is gone, only the phone's memory is left. */
export function useDays<More extends object>(more: () => Promise<More>) {
  type Page = Awaited<ReturnType<typeof loadCore>> & More
  let pages: Page[] = []
  const load = async () => {
    vi.resetModules()
    return { ...(await loadCore()), ...(await more()) }
  }
  beforeAll(async () => {
    pages = [await load(), await load()]
    vi.useFakeTimers({ toFake: ['Date'] })
    vi.stubGlobal('setTimeout', (run: () => void, ms = 0) => timers.push({ at: now() + ms / 1000, run }))
  })
  // other checks share these modules, and begin with their own
  afterAll(() => void vi.useRealTimers().unstubAllGlobals().resetModules())

  /**
   * The story of what goes wrong for a member whose taps are called A, B and C; "" where nothing does. `begin` makes what there is
   * on that day, and returns what a tap does; `silence`: for how long it may say nothing.
   */
  return async function live<T extends Tap>(day: T[], silence: number, begin: (world: World<T & Tapped, Page>) => (tap: T & Tapped) => Promise<void>): Promise<string> {
    timers = []
    vi.setSystemTime(morning)
    localStorage.clear()
    pages.forEach(({ endSession }) => endSession())
    const taps = day.map((tap, i): T & Tapped => ({ agrees: true, ...tap, name: 'ABC'[i]!, heard: 0, asked: 0 }))
    const story: string[] = []
    const world: World<T & Tapped, Page> = {
      page: pages[0]!,
      taps,
      front: taps[0]!,
      said: [],
      agreed: [],
      wait: (seconds) => world.page.awaited(new Promise((resolve) => seconds < never && setTimeout(resolve, seconds * 1000))),
      tell: (words) => void story.push(`${Math.round(now())} s: ${words}`),
      expected: (isSo, otherwise) => isSo || world.tell(`✗ ${otherwise}`),
      hear(words) {
        const tap = taps.find(({ name }) => words.includes(name) || world.page.ownScreen() === `${name} deed`) ?? world.front
        world.tell(words)
        world.said.push({ tap, words, at: now() })
        world.expected(tap !== world.front || now() - tap.heard <= silence, 'nothing was said for long')
        tap.heard = Math.max(tap.heard, now())
        return tap
      },
      question: (tap, words) => Boolean(tap.agrees) && (words.includes('一次吗') || tap.asked < 4),
    }
    const { hear } = world
    const loading = <R>(words: string, work: Promise<R>) => {
      hear(words)
      return world.page.awaited(work).finally(() => hear(`${words}: over`))
    }
    async function showConfirm(words: string) {
      const tap = hear(words)
      tap.asked++
      if (world.page.wasLeft()) return false
      await world.wait(3)
      const yes = tap === world.front && world.question(tap, words)
      if (yes && words.includes('一次吗')) world.agreed.push({ tap, words })
      hear(`${tap.name}: ${yes ? 'yes' : 'no'}`)
      return yes
    }
    pages.forEach(({ $tool, saveUser }) => {
      Object.assign($tool, { showMessage: hear, loading, showConfirm })
      saveUser({ peopleId: 1 } as never)
    })

    const does = begin(world)
    for (const tap of taps) {
      await pass(tap.after ?? 0)
      if (tap.isReloaded) [timers, world.page] = [[], pages[1]!]
      const route = { name: 'deed', fullPath: '/deed' }
      world.page.inFront.value = { id: tap.name, login: 0, position: 0, route, notes: {}, entries: new Set(), sending: 0 } as never
      world.page.forgetAsker()
      world.tell(`${tap.name} taps${tap.isReloaded ? ' after loading the page anew' : ''}`)
      world.front = Object.assign(tap, { heard: now() })
      void does(tap)
    }
    await pass(300)
    world.expected(world.front.heard === never, 'it never ends')
    return story.some((line) => line.includes('✗')) ? story.join('\n') : ''
  }
}

export interface World<T, Page> {
  page: Page
  taps: T[]
  /** whose screen the member looks at */
  front: T
  /** all that the member has read, and after which tap */
  said: { tap: T; words: string; at: number }[]
  /** the taps with which they said that another one is wanted beside one that there is */
  agreed: { tap: T; words: string }[]
  wait(seconds: number): Promise<unknown>
  tell(words: string): void
  expected(isSo: boolean, otherwise: string): void
  /** the member reads this; returns of which tap it speaks */
  hear(words: string): T
  question(tap: T, words: string): boolean
}

/** All that can be made of these choices. */
export const every = <T extends unknown[][]>(...choices: T) =>
  choices.reduce<unknown[][]>((made, values) => made.flatMap((one) => values.map((value) => [...one, value])), [[]]) as { [I in keyof T]: T[I][number] }[]
