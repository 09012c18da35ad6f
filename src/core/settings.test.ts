import { expect, test } from 'vitest'
import { secured } from './settings'

test.each([
  ['http://old.test/me.jpg', 'https://old.test/me.jpg'],
  ['https://new.test/me.jpg', 'https://new.test/me.jpg'],
  // the image server stands as it is set up
  ['http://image.test/me.jpg', 'http://image.test/me.jpg'],
  [null, ''],
])('%s is shared as %s', (address, shared) => expect(secured(address)).toBe(shared))
