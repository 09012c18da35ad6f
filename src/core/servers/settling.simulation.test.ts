import { expect, test } from 'vitest'
import { dateOf, every, never, now, useDays, type Tap } from './simulation'
import { formatDate } from '../values/time'

const live = useDays(async () => ({}))

/** How long the server needs, how long the phone waits, and for what. */
type Fate = [done: number, heard: number, answer: 'done' | 'refused' | 'lost']
interface Sent extends Tap {
  amount?: number
  fate: Fate
}

/** Taps become rows of a list, or a step that is taken once. */
const send = (kind: string, list: string, ...day: Sent[]) => live(day, { slow: 25, dead: 31 }[list] ?? 17, (world) => {
  const { taps, tell, hear, expected, wait } = world
  /** when the server has it */
  const made = new Map<string, number>()
  const isDone = (from = never) => from <= now()
  /** the server's list, with a row that stood there before */
  async function read() {
    const rows = [{ name: 'earlier', amount: 100 }, ...taps].map(({ name, amount = 100 }) => ({ name, amount, from: name === 'earlier' ? -9000 : made.get(name) ?? never }))
    const there = rows.filter(({ from }) => isDone(from))
    if (list === 'slow') await wait(6)
    if (list === 'dead') await wait(never)
    if (list === 'broken') throw new world.page.Failure({ noReply: true })
    const format = list === 'without years' ? 'MM-dd hh:mm' : 'yyyy-MM-dd hh:mm'
    return there.map(({ name, amount, from }) => ({ id: name, amount, time: formatDate(dateOf(from), format) }))
  }
  const look = kind === 'row' ? { find: async (sum: number) => (await read()).filter(({ amount }) => amount === sum) } : { isDone: async () => (await read()).length > 1 }
  const others = () => taps.flatMap((other) => ((made.get(other.name) ?? never) < never ? [{ other, from: made.get(other.name)! }] : []))
  return async (tap) => {
    const { name, amount = 100, fate: [done, heard, answer] } = tap
    const { useSettling, Failure } = world.page
    try {
      await useSettling<number, number>('deed', { word: name, keeps: (sum) => sum, ...look })(amount, async (_sum) => {
        tell(`${name} is sent`)
        // the member knows of all that was done until then
        const told = Math.max(0, ...world.said.filter(({ words }) => /\d 已经.*成功|succeeds/.test(words)).map(({ at }) => at))
        const isKnown = ({ from }: { from: number }) => from <= Math.min(told, kind === 'row' ? now() - 120 : never)
        const isWanted = ({ other }: { other: Sent & { name: string } }) => world.agreed.some((yes) => yes.tap.name > other.name || yes.tap.name > name)
        const unasked = others().find((one) => !isKnown(one) && !isWanted(one))
        expected(!unasked || (kind === 'step' && others().some(isKnown)), `nobody was asked, though there is ${unasked?.other.name}`)
        made.set(name, now() + done)
        await wait(heard)
        tell(`${name} is ${answer}`)
        const isTold = () => world.said.some(({ words }) => words.includes(name) && /succeeds|已经成功|余额不足/.test(words))
        if (answer !== 'lost') void wait(1).then(() => expected(isTold(), `nobody hears that it was ${answer}`))
        if (answer !== 'done') throw new Failure(answer === 'lost' ? { noReply: true } : { code: 'E001', message: '余额不足' })
      })
      hear(`${name} succeeds`)
      expected(kind === 'row' ? isDone(made.get(name)) : others().some(({ from }) => isDone(from)), 'it was not done')
    } catch (error) {
      if (!(error instanceof Failure)) throw error
      hear(`${name} fails: ${error.message}`)
      expected(!/刚才.*没有成功/.test(error.message) || (made.get(name) ?? never) === never, 'it was done, or will be')
      expected(made.has(name) || Boolean(tap.asked || error.message), 'it was never sent')
    }
    tap.heard = never
  }
})

const second: Fate[] = [[2, 2, 'done'], [25, 1, 'lost'], [never, 1, 'lost']]
const usual: Fate[] = [...second, [50, 50, 'done'], [never, 2, 'refused']]
const odd: Fate[] = [[2, 1, 'lost'], [8, 1, 'lost'], [12, 40, 'lost'], [50, 1, 'lost'], [2, never, 'lost'], [50, never, 'lost'], [never, never, 'lost'], [never, 25, 'refused'], [58, 1, 'lost']]

test.each(every(['row', 'step'], ['quick', 'slow', 'broken', 'dead', 'without years']))('two taps for a %s, and a list that is %s: nothing goes out unasked, and only what is true is said', async (kind, list) => {
  for (const [first, fate, after, isReloaded, amount, agrees] of every([...usual, ...odd], second, [1, 30, 200], [false, true], kind === 'row' ? [100, 200] : [100], [true, false]))
    expect(await send(kind, list, { agrees, fate: first }, { after, isReloaded, amount, agrees, fate })).toBe('')
})

test('the same with three taps', async () => {
  for (const [kind, first, next, fate, after, later] of every(['row', 'step'], usual, usual, second, [1, 15], [1, 15, 100]))
    expect(await send(kind, 'quick', { fate: first }, { after, fate: next }, { after: later, fate })).toBe('')
})

/** Until the other app takes the money, until it says so, and until the server hears of it. What it never takes it calls cancelled. */
interface Payment extends Tap {
  app: [takes: number, says: number, reaches: number]
  end?: 'told' | 'untold'
}

/** Taps open another app, which takes money. */
const pay = (...day: Payment[]) => live(day, 17, (world) => {
  const { taps, tell, hear, expected, wait } = world
  const opened = new Map<string, number>()
  const givenUp = new Map<string, number>()
  const takenAt = ({ name, app: [takes] }: { name: string; app: Payment['app'] }) => {
    const at = (opened.get(name) ?? never) + takes
    return at < (givenUp.get(name) ?? never) ? at : never
  }
  const isTaken = () => taps.some((tap) => takenAt(tap) <= now())
  /** the server knows of it, and wants no more */
  const isHeard = () => taps.some((tap) => takenAt(tap) + tap.app[2] <= now())
  const usual = world.question
  // the member looks at the bill
  world.question = (tap, words) => (words.includes('账单') ? Boolean(tap.agrees) && !isTaken() : usual(tap, words))
  return async (tap) => {
    const { name, end = 'told', app: [takes, says] } = tap
    const { useSettling, Failure } = world.page
    const settle = useSettling<number>('payment', {
      word: name, isDone: async () => isHeard(), giveUp: async (trade) => void givenUp.set(trade, now()),
    })
    try {
      const trade = await settle.prepare(100, async () => {
        if (isHeard()) throw new Failure({ code: 'E001', message: '订单已支付' })
        return name
      })
      const work = async () => {
        tell(`${name} opens the other app`)
        for (const other of taps) expected(other === tap || takenAt(other) === never, `money goes out twice, with ${other.name}`)
        opened.set(name, now())
        await wait(end === 'told' ? says : 1)
        tap.heard = now()
        tell(`${name}: the other app ${end === 'told' ? `says ${takes <= says ? 'paid' : 'cancelled'}` : 'is open'}`)
        if (end === 'told' && takes > says) givenUp.set(name, now())
        return end === 'untold' || takes <= says
      }
      if (!trade || (await settle.elsewhere(100, trade, work(), end) && end === 'told')) {
        hear(`${name} succeeds`)
        expected(isTaken(), 'no money was taken')
      }
    } catch (error) {
      if (!(error instanceof Failure)) throw error
      hear(`${name} fails: ${error.message}`)
      expected(Boolean(tap.asked || error.message), 'nothing was said')
      expected(tap !== world.front || !tap.agrees || taps.some((one) => takenAt(one) < never), 'nobody can pay any more')
    }
    tap.heard = never
  }
})

test('two and three payments in another app: no money is taken twice, and whoever has paid nothing can pay', async () => {
  const apps: Payment['app'][] = [[5, 6, 1], [5, 6, 100], [5, 6, never], [5, never, 1], [5, never, 100], [5, never, never], [60, never, 1], [never, 6, never], [never, never, never], [5, 90, 1]]
  const ends: Payment['end'][] = ['told', 'untold']
  for (const [first, end, app, after, isReloaded, agrees] of every(apps, ends, apps.slice(0, 2), [1, 20, 90, 1000], [false, true], [true, false]))
    expect(await pay({ app: first, end, agrees }, { app, after, isReloaded, agrees })).toBe('')
  for (const [first, end, next, after, later] of every(apps, ends, apps, [1, 20], [1, 90]))
    expect(await pay({ app: first, end }, { app: next, end, after }, { app: apps[0]!, after: later })).toBe('')
})
