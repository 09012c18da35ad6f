import { expect, test } from 'vitest'
import { highlight } from './highlight'

test.each([
  ['端午(发货)安排', '(发货)', ['端午', '[(发货)]', '安排']],
  ['a.b.c', '.', ['a', '[.]', 'b', '[.]', 'c']],
  ['发货', '发货', ['[发货]']],
  ['<b>发货</b>', '', ['<b>发货</b>']],
  ['Velmo', 'v', ['Velmo']],
  ['Velmo VELMO', 'velmo', ['[Velmo]', ' ', '[VELMO]'], true],
])('%s with "%s"', (text, word, pieces, anyCase = false) => {
  expect(highlight(text, word, anyCase).map((piece) => (piece.found ? `[${piece.text}]` : piece.text))).toEqual(pieces)
})
