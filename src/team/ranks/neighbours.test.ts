import { expect, test } from 'vitest'
import type { Ranked } from './api'
import { onlyNeighbours } from './neighbours'

const rows = [11, 12, 13, 14, 15].map((peopleId, i): Ranked =>
  ({ peopleId, rank: i + 1, headImageUrl: '', nickName: '', score: 50 - i, shareFlagPieces: 0 }))

const hidden = undefined
test.each([
  ['the first', 11, [50, 49, hidden, hidden, hidden]],
  ['in the middle, the id as text', '13', [hidden, 49, 48, 47, hidden]],
  ['the last', 15, [hidden, hidden, hidden, 47, 46]],
  ['not among them', 99, [50, 49, 48, 47, 46]],
  ['nobody signed in', undefined, [50, 49, 48, 47, 46]],
])('figures for a member who is %s', (_who, peopleId, told) => {
  expect(onlyNeighbours(rows, peopleId).map((row) => row.score)).toEqual(told)
})
