import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { formatDate } from '../values/time'

/** How long the server needs, how long the phone waits, and for what. All times are seconds. */
type Fate = [done: number, heard: number, answer: 'done' | 'refused' | 'lost']
/** A member taps, so long after the tap before: on another screen, or once the page was loaded anew. */
type Tap = { after?: number; isReloaded?: boolean; amount?: number; agrees?: boolean; fate: Fate }

const never = Infinity
const morning = new Date(2025, 5, 18, 9).getTime()
const now = () => (Date.now() - morning) / 1000
let timers: { at: number; run: () => void }[] = []
/** Timers run one by one, each with all that follows from it. */
async function pass(seconds: number) {
  const end = now() + seconds
  const next = () => timers.sort((a, b) => a.at - b.at)[0]?.at ?? never
  const follow = () => new Promise(setImmediate)
  for (await follow(); next() <= end; await follow()) {
    vi.setSystemTime(morning + next() * 1000)
    timers.shift()!.run()
  }
  vi.setSystemTime(morning + end * 1000)
}

/** The app as it starts: of a page that is gone, only the phone's memory is left. */
async function load() {
  vi.resetModules()
  const core = { ...(await import('./settling')), ...(await import('./http')), ...(await import('./session')) }
  return { ...core, ...(await import('../screens/answers')), ...(await import('../screens/places')), ...(await import('../screens/tool')) }
}
let pages: Awaited<ReturnType<typeof load>>[]
beforeAll(async () => {
  pages = [await load(), await load()]
  vi.useFakeTimers({ toFake: ['Date'] })
  vi.stubGlobal('setTimeout', (run: () => void, ms = 0) => timers.push({ at: now() + ms / 1000, run }))
})
// other checks share these modules, and begin with their own
afterAll(() => void vi.useRealTimers().unstubAllGlobals().resetModules())

/**
 * The story of what goes wrong for a member whose taps, called A, B and C, become rows of a list, or a step that is taken once; ""
 * where nothing does.
 */
async function live(kind: string, list: string, ...day: Tap[]): Promise<string> {
  timers = []
  vi.setSystemTime(morning)
  localStorage.clear()
  pages.forEach(({ endSession }) => endSession())
  let page = pages[0]!
  page.saveUser({ peopleId: 1 } as never)
  const wait = (seconds: number) => page.awaited(new Promise((resolve) => seconds < never && setTimeout(resolve, seconds * 1000)))

  /** `from`: when the server has it; `heard`: when the member last read something about it, `never` once it has ended */
  const taps = day.map((tap, i) => ({ after: 0, amount: 100, agrees: true, ...tap, name: 'ABC'[i]!, from: undefined as number | undefined, heard: 0, asked: 0, hasAgreed: false }))
  let front = taps[0]!
  /** the member knows of all that was done until then */
  let told = 0
  const story: string[] = []
  const tell = (words: string) => story.push(`${Math.round(now())} s: ${words}`)
  const expected = (isSo: boolean, otherwise: string) => isSo || tell(`✗ ${otherwise}`)
  function hear(words: string) {
    const tap = taps.find(({ name }) => words.includes(name)) ?? front
    tell(words)
    if (/(?<!可能)已经.*成功|succeeds/.test(words)) told = now()
    expected(tap !== front || now() - tap.heard <= (list === 'slow' ? 25 : 17), 'nothing was said for long')
    tap.heard = Math.max(tap.heard, now())
    return tap
  }
  const loading = <T>(words: string, work: Promise<T>) => {
    hear(words)
    return page.awaited(work).finally(() => hear(`${words}: over`))
  }
  async function showConfirm(words: string) {
    const tap = hear(words)
    const isAgain = words.includes('一次吗')
    tap.asked++
    if (page.wasLeft()) return false
    await wait(3)
    const yes = tap === front && tap.agrees && (isAgain || tap.asked < 4)
    if (isAgain) tap.hasAgreed = yes
    hear(`${tap.name}: ${yes ? 'yes' : 'no'}`)
    return yes
  }
  pages.forEach(({ $tool }) => Object.assign($tool, { showMessage: hear, loading, showConfirm }))

  const isDone = ({ from = never }) => from <= now()
  /** the server's list, with a row that stood there before */
  async function read() {
    const rows = [{ name: 'earlier', amount: 100, from: -9000 }, ...taps].filter(isDone)
    if (list === 'slow') await wait(6)
    if (list === 'broken') throw new page.Failure({ noReply: true })
    const format = list === 'without years' ? 'MM-dd hh:mm' : 'yyyy-MM-dd hh:mm'
    return rows.map(({ name, amount, from }) => ({ id: name, amount, time: formatDate(new Date(morning + from! * 1000), format) }))
  }
  const look = kind === 'row' ? { find: async (sum: number) => (await read()).filter(({ amount }) => amount === sum) } : { isDone: async () => (await read()).length > 1 }
  async function send(tap: typeof front) {
    const { name, fate: [done, heard, answer] } = tap
    const { useSettling, Failure } = page
    try {
      await useSettling<number, number>('deed', { word: name, keeps: (sum) => sum, ...look })(tap.amount, async (_sum) => {
        tell(`${name} is sent`)
        for (const other of taps.filter(({ from = never }) => from < never)) {
          const isKnown = kind === 'row' ? other.from! <= Math.min(told, now() - 120) : taps.some(({ from = never }) => from <= told)
          expected(isKnown || (other.name > name ? other : tap).hasAgreed, `nobody was asked, though there is ${other.name}`)
        }
        tap.from = now() + done
        await wait(heard)
        tell(`${name} is ${answer}`)
        if (answer !== 'done') throw new Failure(answer === 'lost' ? { noReply: true } : { code: 'E001', message: '余额不足' })
      })
      hear(`${name} succeeds`)
      expected(kind === 'row' ? isDone(tap) : taps.some(isDone), 'it was not done')
    } catch (error) {
      if (!(error instanceof Failure)) throw error
      hear(`${name} fails: ${error.message}`)
      expected(!/刚才.*没有成功/.test(error.message) || (tap.from ?? never) === never, 'it was done, or will be')
      expected(tap.from !== undefined || (!tap.hasAgreed && Boolean(tap.asked || error.message)), 'it was never sent')
    }
    tap.heard = never
  }

  for (const tap of taps) {
    await pass(tap.after)
    if (tap.isReloaded) [timers, page] = [[], pages[1]!]
    page.inFront.value = { id: tap.name, route: { name: 'deed' }, sending: 0 } as never
    page.forgetAsker()
    tell(`${tap.name} taps ${tap.amount}${tap.isReloaded ? ' after loading the page anew' : ''}`)
    front = Object.assign(tap, { heard: now() })
    void send(tap)
  }
  await pass(300)
  expected(front.heard === never, 'it never ends')
  return story.some((line) => line.includes('✗')) ? story.join('\n') : ''
}

/** All that can be made of these choices. */
const every = <T extends unknown[][]>(...choices: T) =>
  choices.reduce<unknown[][]>((made, values) => made.flatMap((one) => values.map((value) => [...one, value])), [[]]) as { [I in keyof T]: T[I][number] }[]
const second: Fate[] = [[2, 2, 'done'], [25, 1, 'lost'], [never, 1, 'lost']]
const usual: Fate[] = [...second, [50, 50, 'done'], [never, 2, 'refused']]
const odd: Fate[] = [[2, 1, 'lost'], [8, 1, 'lost'], [12, 40, 'lost'], [50, 1, 'lost'], [2, never, 'lost'], [50, never, 'lost'], [never, never, 'lost'], [never, 25, 'refused']]

test.each(every(['row', 'step'], ['quick', 'slow', 'broken', 'without years']))('two taps for a %s, and a list that is %s: nothing goes out unasked, and only what is true is said', async (kind, list) => {
  for (const [first, fate, after, isReloaded, amount, agrees] of every([...usual, ...odd], second, [1, 30, 200], [false, true], kind === 'row' ? [100, 200] : [100], [true, false]))
    expect(await live(kind, list, { agrees, fate: first }, { after, isReloaded, amount, agrees, fate })).toBe('')
})

test('the same with three taps', async () => {
  for (const [kind, first, next, fate, after, later] of every(['row', 'step'], usual, usual, second, [1, 15], [1, 15, 100]))
    expect(await live(kind, 'quick', { fate: first }, { after, fate: next }, { after: later, fate })).toBe('')
})
