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
const everybody = [...'甲乙丙']
const lineOf = (name: string) => `文三路1号，${name}，1380013800${everybody.indexOf(name)}，1`
const inText = (text: string) => everybody.filter((name) => text.includes(name))

/** The member opens the import of a goods, adds who is missing there, and taps "导入". */
const importing = (list: string, ...day: Import[]) => live(day, list === 'slow' ? 35 : 17, (world) => {
  const { tell, expected, wait } = world
  /** when the server has which orders */
  const made: { name: string; from: number }[] = []
  /** how often the member wanted another one for somebody */
  const agreed: string[] = []
  const usual = world.question
  world.question = (tap, words) => {
    const yes = !words.includes('成功导入') && usual(tap, words)
    const named = inText(words)
    if (yes && words.includes('一次吗')) agreed.push(...(named.length ? named : tap.people))
    return yes
  }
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
  const save = ({ name: by, fate: [done, heard, answer] }: Import & { name: string }) => async (sent: { orders: { receiverName: string }[] }) => {
    const names = sent.orders.map(({ receiverName }) => receiverName)
    tell(`${by} is sent, for ${names.join('')}`)
    for (const name of names) {
      const others = made.filter((one) => one.name === name && one.from < never && one.from > Math.min(world.told, now() - 120))
      expected(others.length <= agreed.filter((one) => one === name).length, `nobody was asked about ${name}`)
    }
    made.push(...names.map((name) => ({ name, from: now() + done })))
    await wait(heard)
    tell(`${by} is ${answer}`)
    if (answer !== 'done') throw new world.page.Failure(answer === 'lost' ? { noReply: true } : { code: 'E001', message: '库存不足' })
    return { data: { count: names.length } }
  }

  let screen = effectScope()
  return async (tap) => {
    const { $http, awaited, useEntry, useImporting } = world.page
    const answer = save(tap)
    Object.assign($http, {
      get: (path: string) => awaited(get(path)),
      post: async (path: string, sent: never) => (path.includes('order/save') ? awaited(answer(sent)) : { data: null }),
    })
    screen.stop()
    screen = effectScope()
    await screen.run(async () => {
      const entry = useEntry()
      const { text } = entry.batch
      const goods = { query: { id: '1001', goodsType: '1' }, record: ref({ goodsType: 1 }), goodsId: ref('1001'), load: async () => {} }
      const send = useImporting(goods as never, entry, ref(''))
      await wait(0)
      tell(`there stands ${inText(text.value).join('')}`)
      entry.batch.add(...[...tap.people].filter((name) => !text.value.includes(name)).map(lineOf))
      await send()
      tell(`${tap.name} is over, and leaves ${inText(text.value).join('')}`)
      tap.heard = never
      if (tap !== world.front) return
      for (const name of tap.people) expected(text.value.includes(name) || made.some((one) => one.name === name && one.from < never), `${name} is lost`)
    })
  }
})

test.each(['quick', 'slow', 'broken', 'without years'])('two imports, and a list that is %s: no customer gets anything twice unasked, and none is lost', async (list) => {
  const second: Import['fate'][] = [[2, 2, 'done'], [25, 1, 'lost'], [never, 1, 'lost']]
  const first: Import['fate'][] = [...second, [2, 1, 'lost'], [50, 50, 'done'], [2, never, 'lost'], [never, 2, 'refused']]
  for (const [fate, next, people, after, isReloaded, agrees] of every(first, second, ['甲乙丙', '丙'], [1, 30, 200], [false, true], [true, false]))
    expect(await importing(list, { people: '甲乙', fate, agrees }, { people, fate: next, after, isReloaded, agrees })).toBe('')
})
