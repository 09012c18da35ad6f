import { expect, test } from 'vitest'
import { readOn } from './readOn'

const rows = (...ids: number[]) => ids.map((id) => ({ id }))
test.each([
  ['nothing has moved', rows(1, 2, 3, 4, 5), 1, [3, 4], 2],
  ['somebody has come to the top', rows(9, 1, 2, 3, 4, 5), 1, [3, 4, 5], 3],
  ['one of the shown was deleted', rows(1, 3, 4, 5), 0, [3, 4, 5], 2],
  ['there is no more', rows(1, 2), 1, [], 2],
])('%s: every other record comes once', async (_what, server, after, fresh, read) => {
  const ask = (page: number) => Promise.resolve({ count: '', rows: server.slice(2 * page - 2, 2 * page) })
  expect(await readOn(ask, after, rows(1, 2), 2)).toEqual({ count: '', read, rows: rows(...fresh) })
})
