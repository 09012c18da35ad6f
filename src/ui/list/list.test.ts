import { expect, test, vi } from 'vitest'
import { tellChange } from '@/core/screens/changes'
import { Failure } from '@/core/servers/http'
import { $tool } from '@/core/screens/tool'
import { useList, type Page } from './list'

interface Row { id: number }

/** A server whose answers the test gives, call by call. */
function server() {
  const calls: { page: Page<Row>; query: unknown; answer: (rows: Row[] | null) => void; fail: (message: string, code?: string) => void }[] = []
  const load = (page: Page<Row>, query: object) =>
    new Promise<Row[] | null>((resolve, reject) => {
      calls.push({ page, query, answer: resolve, fail: (message, code) => reject(new Failure({ message, code })) })
    })
  return { calls, load }
}
const rows = (from: number, count: number) => Array.from({ length: count }, (_, i) => ({ id: from + i }))
const settled = () => new Promise((resolve) => setTimeout(resolve))

test('later pages repeat the first query and go on from the last row, until a short page ends the list', async () => {
  const { calls, load } = server()
  const filter = { keyword: '桃' }
  const list = useList(load, { query: () => filter, size: 3 })
  const first = list.refresh()
  calls[0]!.answer(rows(1, 3))
  expect(await first).toEqual(rows(1, 3))

  filter.keyword = '梨'
  const second = list.more()
  expect(calls[1]).toMatchObject({ page: { number: 2, size: 3, last: { id: 3 } }, query: { keyword: '桃' } })
  void list.more()
  expect(calls).toHaveLength(2)
  calls[1]!.answer(null)
  await second
  expect(list.complete).toBe(true)
  await list.more()
  expect(calls).toHaveLength(2)
  expect(list.rows).toEqual(rows(1, 3))
})

test.each([
  ['none', []],
  ['a few', [2, 7, 18]],
  ['a whole page and more', Array.from({ length: 23 }, (_, i) => i + 5)],
])('no row is skipped after %s went', async (_, taken) => {
  let stored = rows(1, 95)
  const list = useList(async ({ number, size }: Page<Row>) => stored.slice((number - 1) * size, number * size))
  await list.refresh()
  await list.more()
  stored = stored.filter(({ id }) => !taken.includes(id))
  taken.forEach(list.remove)
  while (!list.complete) await list.more()
  expect(list.rows).toEqual(stored)
})

test('rows that move while somebody reads are shown once, and reading goes on until there are new ones', async () => {
  let stored = rows(1, 9)
  const list = useList(async ({ number, size }: Page<Row>) => stored.slice((number - 1) * size, number * size), { size: 2 })
  await list.refresh()
  // two of the others come to the top: the next page holds what is shown
  stored = [{ id: 8 }, { id: 7 }, ...rows(1, 6), { id: 9 }]
  await list.more()
  expect(list.rows).toEqual(rows(1, 4))
})

test('a server that answers behind its last page with that page again has no more', async () => {
  const stored = rows(1, 6)
  const asked: number[] = []
  const list = useList(async ({ number, size }: Page<Row>) => {
    asked.push(number)
    const page = Math.min(number, stored.length / size)
    return stored.slice((page - 1) * size, page * size)
  }, { size: 3 })
  await list.refresh()
  while (!list.complete && asked.length < 20) await list.more()
  expect(list.rows).toEqual(stored)
  expect(asked).toEqual([1, 2, 3, 4])
})

test('a change is followed where the row stands; one that nobody can place makes the list load again', async () => {
  const stored = new Map(rows(1, 6).map(({ id }) => [id, { id, name: 'old' }]))
  const asked: number[] = []
  let summedUp: object[] | undefined
  const list = useList(async ({ number, size }: Page<{ id: number; name: string }>) => {
    asked.push(number)
    return [...stored.values()].slice((number - 1) * size, number * size).map((row) => ({ ...row }))
  }, { size: 2, of: 'goods', ended: ({ reply }) => void (summedUp = reply) })
  await list.refresh()
  await list.more()
  const names = () => list.rows.map(({ id, name }) => `${id} ${name}`)

  stored.get(3)!.name = 'new'
  tellChange('goods', '3')
  await settled()
  tellChange('goods', 1, { name: 'known' })
  tellChange('goods', 2, null)
  tellChange('order', 4, null)
  expect(names()).toEqual(['1 known', '3 new', '4 old'])
  expect(asked).toEqual([1, 2, 2])

  stored.delete(2)
  stored.set(0, { id: 0, name: 'added' })
  tellChange('goods')
  await settled()
  expect(names()).toEqual(['1 old', '3 new', '4 old', '5 old'])
  expect(summedUp).toEqual(list.rows.slice(2))
  expect(list.starts).toBe(1)
})

test('what stands in the rows is read again with whatever else it tells of, also once that is gone', async () => {
  const load = vi.fn(() => Promise.resolve([{ id: 4 }]))
  const list = useList(load, { of: ['person', 'order'] })
  await list.refresh()
  tellChange('person', 9, null)
  expect(load).toHaveBeenCalledTimes(1)
  tellChange('order', 4, null)
  await settled()
  expect(load).toHaveBeenCalledTimes(2)
  expect(list.rows).toEqual([{ id: 4 }])
})

test('a new start outdates what is on its way: its reply and failure change, show and tell nothing', async () => {
  const { calls, load } = server()
  const say = vi.spyOn($tool, 'showMessage').mockImplementation(() => {})
  const ended = vi.fn()
  const list = useList(load, { size: 3, ended })
  void list.refresh()
  void list.refresh()
  void list.refresh()
  calls[2]!.answer(rows(7, 3))
  await settled()
  calls[0]!.answer(rows(1, 3))
  calls[1]!.fail('太忙了')
  await settled()
  expect(list.rows).toEqual(rows(7, 3))
  expect(list.failure).toBeUndefined()
  expect(ended).toHaveBeenCalledTimes(1)
  expect(say).not.toHaveBeenCalled()
  say.mockRestore()
})

test('after a failure the rows stay and the same page is asked for again', async () => {
  const { calls, load } = server()
  const say = vi.spyOn($tool, 'showMessage').mockImplementation(() => {})
  const list = useList(load, { size: 2, silent: ['E004'] })
  void list.refresh()
  calls[0]!.answer(rows(1, 2))
  await settled()
  void list.more()
  calls[1]!.fail('太忙了')
  await settled()
  expect(list.rows).toEqual(rows(1, 2))
  // said under the last row
  expect(list.failure?.message).toBe('太忙了')
  expect(say).not.toHaveBeenCalled()

  void list.more()
  expect(calls[2]!.page.number).toBe(2)
  void list.refresh()
  calls[3]!.fail('请输入验证码', 'E004')
  await settled()
  expect(say).not.toHaveBeenCalled()
  void list.refresh()
  calls[4]!.fail('太忙了')
  await settled()
  expect(list.rows).toEqual(rows(1, 2))
  expect(say).toHaveBeenCalledExactlyOnceWith('太忙了')
  say.mockRestore()

  void list.restart()
  expect(list.rows).toEqual([])
  expect(calls[3]!.page).toEqual({ number: 1, size: 2 })
})

test('whoever pulls down in vain, or while something changes, goes on reading where they were', async () => {
  const { calls, load } = server()
  const say = vi.spyOn($tool, 'showMessage').mockImplementation(() => {})
  const list = useList(load, { size: 2, of: 'goods' })
  const answer = async (...found: Row[]) => (calls.at(-1)!.answer(found), await settled())
  void list.refresh()
  await answer(...rows(1, 2))
  void list.more()
  await answer(...rows(3, 2))

  void list.more()
  void list.refresh()
  calls.at(-1)!.fail('太忙了')
  await settled()
  void list.more()
  expect(calls.at(-1)!.page).toMatchObject({ number: 3, last: { id: 4 } })

  // a change drops that page, and it is asked for again
  tellChange('goods')
  await answer(...rows(0, 2))
  await answer(...rows(2, 2))
  await answer({ id: 5 })
  expect(list.rows).toEqual([...rows(0, 4), { id: 5 }])

  // the new start was asked for before the change
  void list.refresh()
  tellChange('goods')
  await answer({ id: 9 })
  expect(list.rows).toEqual([{ id: 9 }])
  say.mockRestore()
})

test('whoever reads on while a change is read gets their page first, and the change after it', async () => {
  const { calls, load } = server()
  const list = useList(load, { size: 2, of: 'goods' })
  const answer = async (...found: Row[]) => (calls.at(-1)!.answer(found), await settled())
  void list.refresh()
  await answer(...rows(1, 2))
  tellChange('goods')
  void list.more()
  await answer({ id: 3 })
  expect(list.rows).toEqual(rows(1, 3))
  await answer(...rows(0, 2))
  await answer(...rows(2, 2))
  expect(list.rows).toEqual(rows(0, 4))
})

test.each([
  ['without a name', Array.from({ length: 5 }, (_, i) => ({ id: i % 2 ? '' : null, name: i }))],
  ['that are all alike', Array.from({ length: 5 }, () => ({ id: null, name: 'a line like others' }))],
  ['that share one', ['a', 'b', 'c', 'd', 'e'].map((name) => ({ id: 7, name }))],
])('rows %s are all shown', async (_, stored) => {
  const list = useList(async ({ number, size }: Page<unknown>) => stored.slice((number - 1) * size, number * size), { size: 2 })
  await list.refresh()
  while (!list.complete) await list.more()
  expect(list.rows).toEqual(stored)
  expect(new Set(list.rows.map(list.keyOf)).size).toBe(5)
})

test('a page that is read again tells what has moved up from what has changed', async () => {
  let stored = ['a', 'b', 'c', 'd', 'e'].map((name, i) => ({ id: i < 3 ? i : 1, name }))
  const list = useList(async ({ number, size }: Page<{ id: number; name: string }>) => stored.slice((number - 1) * size, number * size).map((row) => ({ ...row })), { size: 3 })
  await list.refresh()
  list.remove(0)
  // of the two that are called 1, one was there before
  stored = [{ id: 1, name: 'b' }, { id: 2, name: 'c, changed' }, ...stored.slice(3)]
  await list.more()
  expect(list.rows.map(({ name }) => name)).toEqual(['b', 'c', 'd', 'e'])
})
