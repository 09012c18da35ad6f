import { expect, test } from 'vitest'
import { secured, sized } from './settings'

test.each([
  ['http://old.test/me.jpg', 'https://old.test/me.jpg'],
  ['https://new.test/me.jpg', 'https://new.test/me.jpg'],
  // the image server stands as it is set up
  ['http://image.test/me.jpg', 'http://image.test/me.jpg'],
  [null, ''],
])('%s is shared as %s', (address, shared) => expect(secured(address)).toBe(shared))

test.each([
  ['http://image.test/peach.jpg', 'http://image.test/peach.jpg?imageMogr2/auto-orient/thumbnail/240x'],
  ['http://image.test/peach.jpg!50p', 'http://image.test/peach.jpg!50p'],
  ['http://image.test/peach.jpg?imageMogr2/thumbnail/!50p', 'http://image.test/peach.jpg?imageMogr2/auto-orient/thumbnail/240x'],
  ['http://image.test/peach.jpg?v=2', 'http://image.test/peach.jpg?v=2'],
  ['http://elsewhere.test/peach.jpg', 'http://elsewhere.test/peach.jpg'],
  [undefined, ''],
])('%s, shown small, is asked for as %s', (address, asked) => expect(sized(address, 175)).toBe(asked))
