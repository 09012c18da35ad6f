import { expect, test } from 'vitest'
import { plainMobile, typedMobile } from './text'

test.each([
  ['138 1000 0002', '13810000002'],
  ['+86 138-1000-0002', '13810000002'],
  ['008613810000002', '13810000002'],
  ['１３８１００００００２', '13810000002'],
  ['\u202d13810000002\u202c', '13810000002'],
  // on the way to a whole number, and past it
  ['+86138', '86138'],
  ['138100000021', '138100000021'],
])('a phone field makes "%s" %s', (typed, kept) => expect(typedMobile(typed)).toBe(kept))

test('where other things may be typed, only a mobile number changes', () => {
  const typed = ['+86 13810000002', '林 13810000002', 'YT13810000002', '73010016211250', '南京路 8']
  expect(typed.map(plainMobile)).toEqual(['13810000002', ...typed.slice(1)])
})
