import { expect, test } from 'vitest'
import { afterTap, answerOf } from './choice'
import { formatSeconds } from './time'

test.each([[0, '0秒'], [60, '60秒'], [61, '1分1秒'], [3600, '60分0秒'], [3661, '1时1分1秒'], [7200, '2时0秒'], [75.9, '1分15秒']])('%d seconds read %s', (time, words) => {
  expect(formatSeconds(time)).toBe(words)
})

test.each([
  [2, 'CA', 'A,C'],
  [2, 'AAC', 'C'],
  [1, 'ABB', 'B'],
  [2, 'AA', ''],
])('a question of type %d, tapped %s, is answered %s', (questionType, taps, answer) => {
  const chosen = [...taps].reduce((letters, tap) => afterTap({ questionType }, letters, tap), [] as string[])
  expect(answerOf([{ optionName: 'A' }, { optionName: 'B' }, { optionName: 'C' }], chosen)).toBe(answer)
})
