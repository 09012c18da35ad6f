import { expect, test } from 'vitest'
import { courseOf } from './yearCard'

test.each([
  [0, 92, { filled: 0, said: '再下单15件，可成为正式掌柜', at: 0, countAt: undefined }],
  [3, 92, { filled: 20, said: '再下单12件，可成为正式掌柜', at: 1, countAt: 17 }],
  [12, 0, { filled: 80, said: '未满足免费续期条件', at: 61, countAt: 77 }],
  [13, 0, { said: '未满足免费续期条件', at: 64.5 }],
  [18, 0, { filled: 100, said: '已达标15件，可成为正式掌柜', at: 23.24, countAt: undefined }],
])('%i pieces, %i days left', (goodsPieces, remainingDays, course) =>
  expect(courseOf({ goodsPieces, remainingPieces: 15 - goodsPieces, remainingDays })).toMatchObject(course))
