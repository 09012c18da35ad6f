import { expect, test } from 'vitest'
import { posterRows } from './posterRows'

const players = (...rankings: (number | undefined)[]) =>
  rankings.map((ranking, i) => ({ peopleId: 101 + i, ranking, headImageUrl: '', nickName: '', usedTime: 60 }))

test.each([
  ['all of three', players(1, 2, 3), undefined, '1 2 3'],
  ['one more below a member among the first', players(1, 2, 3, 4, 5), 102, '1 2* 3 4'],
  ['the member below the first three, asked for by a text', players(1, 2, 3, 4, 5, 6, 7), '107', '1 2 3 7*'],
  ['the first three where the member is missing', players(1, 2, 3, 4), 999, '1 2 3'],
  ['no medal for who shares a place', players(1, 1, 3, undefined), 101, '1* 3'],
])('the poster shows %s', (_what, rows, memberId, shown) => {
  expect(posterRows(rows, memberId).map(({ player, own }) => `${player.ranking}${own ? '*' : ''}`).join(' ')).toBe(shown)
})
