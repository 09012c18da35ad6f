import { effectScope, ref } from 'vue'
import { expect, test } from 'vitest'
import { formatDate } from '@/core/values/time'
import { dateOf, every, never, now, useDays, type Tap } from '@/core/servers/simulation'

const live = useDays(async () => ({ ...(await import('./useEntry')), ...(await import('./useImporting')) }))

interface Import extends Tap {
  /** whom it is for, each by one character */
  people: string
  /** how long the server needs, how long the phone waits, and for what */
  fate: [done: number, heard: number, answer: 'done' | 'refused' | 'lost']
}
interface Order {
  name: string
  /** with which tap it was sent */
  by: string
  /** when the server has it */
  from: number
}
const everybody = [...'甲乙丙']
const lineOf = (name: string) => `文三路1号，${name}，1380013800${everybody.indexOf(name)}，1`
const inText = (text: string) => everybody.filter((name) => text.includes(name))

/** The member opens the import of a goods, adds who is missing there, and taps "导入". */
const importing = (list: string, ...day: Import[]) => live(day, list === 'slow' ? 35 : 17, (world) => {
  const { taps, tell, expected, wait } = world
  const usual = world.question
  world.question = (tap, words) => !words.includes('成功导入') && usual(tap, words)
  /** where only one was sent, nobody is named */
  const isAbout = (name: string) => ({ tap, words }: { tap: Import; words: string }) => (inText(words).length ? words : tap.people).includes(name)

  const made: Order[] = []
  const isTold = ({ name, by, from }: Order) => world.said.some((one) =>
    one.at >= from && (/成功导入|刚才导入已经成功/.test(one.words) ? one.tap.name === by : one.words.includes('已经导入成功') && isAbout(name)(one)))
  /** after that tap, the member said that another one is wanted for somebody */
  const isWanted = (name: string, after: string) => world.agreed.filter(isAbout(name)).some(({ tap }) => tap.name > after)
  async function get(path: string) {
    if (path.includes('getSysDateTime')) return { data: formatDate(dateOf(now()), 'yyyy-MM-dd hh:mm:ss') }
    const there = made.filter(({ from }) => from <= now())
    if (list === 'slow') await wait(6)
    if (list === 'broken') throw new world.page.Failure({ noReply: true })
    const format = list === 'without years' ? 'MM-dd hh:mm' : 'yyyy-MM-dd hh:mm:ss'
    return { data: there.map(({ name, from }, id) => ({
      id, goodsId: '1001', receiverName: name, receiverPhone: lineOf(name).split('，')[2], goodsPieces: 1, commitTime: formatDate(dateOf(from), format),
    })).reverse() }
  }
  async function save(sent: { orders: { receiverName: string }[] }) {
    const { name: by, fate: [done, heard, answer] } = taps.find(({ name }) => world.page.ownScreen() === `${name} deed`)!
    const names = sent.orders.map(({ receiverName }) => receiverName)
    tell(`${by} is sent, for ${names.join('')}`)
    for (const name of names) {
      const others = made.filter((one) => one.name === name && one.from < never && !(isTold(one) && one.from <= now() - 120))
      expected(others.every((one) => isWanted(name, one.by < by ? one.by : by)), `nobody was asked about ${name}`)
    }
    made.push(...names.map((name) => ({ name, by, from: now() + done })))
    await wait(heard)
    tell(`${by} is ${answer}`)
    if (answer !== 'done') throw new world.page.Failure(answer === 'lost' ? { noReply: true } : { code: 'E001', message: '库存不足' })
    return { data: { count: names.length } }
  }

  let screen = effectScope()
  return async (tap) => {
    const { $http, awaited, useEntry, useImporting } = world.page
    Object.assign($http, {
      get: (path: string) => awaited(get(path)),
      post: async (path: string, sent: never) => (path.includes('order/save') ? awaited(save(sent)) : { data: null }),
    })
    screen.stop()
    screen = effectScope()
    await screen.run(async () => {
      const entry = useEntry()
      const { text } = entry.batch
      const goods = { query: { id: '1001', goodsType: '1' }, record: ref({ goodsType: 1 }), goodsId: ref('1001'), load: async () => {} }
      const send = useImporting(goods as never, entry, ref(''))
      await wait(0)
      const back = inText(text.value)
      tell(`there stands ${back.join('')}`)
      for (const name of back) expected(made.some((one) => one.name === name && !isTold(one) && !isWanted(name, one.by)), `${name} comes back, though that is settled`)
      entry.batch.add(...[...tap.people].filter((name) => !text.value.includes(name)).map(lineOf))
      await send()
      tell(`${tap.name} is over, and leaves ${inText(text.value).join('')}`)
      const isDone = world.said.some((one) => one.tap === tap && one.words.includes('成功导入'))
      expected(!isDone || made.every((one) => one.by !== tap.name || one.from <= now()), 'it was not done')
      tap.heard = never
      if (tap !== world.front) return
      for (const name of tap.people) expected(text.value.includes(name) || made.some((one) => one.name === name && one.from < never), `${name} is lost`)
    })
  }
})

test.each(['quick', 'slow', 'broken', 'without years'])('two imports, and a list that is %s: no customer gets anything twice unasked, and none is lost', async (list) => {
  const second: Import['fate'][] = [[2, 2, 'done'], [25, 1, 'lost'], [never, 1, 'lost']]
  const first: Import['fate'][] = [...second, [2, 1, 'lost'], [50, 50, 'done'], [2, never, 'lost'], [never, 2, 'refused']]
  for (const [fate, next, people, after, isReloaded, agrees] of every(first, second, list === 'quick' ? ['甲乙丙', '甲'] : ['甲乙丙'], [1, 30, 200], [false, true], [true, false]))
    expect(await importing(list, { people: '甲乙', fate, agrees }, { people, fate: next, after, isReloaded, agrees })).toBe('')
})

test('the same with three imports', async () => {
  const fates: Import['fate'][] = [[2, 2, 'done'], [2, 1, 'lost'], [25, 1, 'lost'], [never, 1, 'lost']]
  for (const [first, next, people, after, later, isReloaded] of every(fates, fates, ['甲', '丙'], [1, 30], [30, 200], [false, true]))
    expect(await importing('quick', { people: '甲乙', fate: first }, { people, fate: next, after }, { people: '丙', fate: [2, 2, 'done'], after: later, isReloaded })).toBe('')
})
