import { expect, test } from 'vitest'
import { answerAfterTap } from './answers'

test.each([
  ['several, in the order of their keys', 3, 'CA', 'AC'],
  ['several, one taken back', 3, 'CAA', 'C'],
  ['several, all taken back', 3, 'BB', ''],
  ['one, the newest', 1, 'BD', 'D'],
  ['one, which stays when tapped again', 2, 'AA', 'A'],
])('%s', (_what, questionType, taps, answer) => {
  expect([...taps].reduce((so, key) => answerAfterTap({ questionType }, so, key), '')).toBe(answer)
})
