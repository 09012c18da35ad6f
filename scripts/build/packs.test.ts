import { expect, test } from 'vitest'
import { packed } from './packs'

test('small scripts that the same screens need share a file; nobody loads much in vain', () => {
  const screens = (...names: string[]) => new Set(names)
  const scripts = [
    { name: 'cell', size: 900, users: screens('orders', 'goods', 'wallet', 'team') },
    { name: 'popup', size: 1200, users: screens('orders', 'goods', 'wallet') },
    { name: 'wheel', size: 30_000, users: screens('orders', 'goods') },
    { name: 'rank', size: 900, users: screens('lottery', 'quiz') },
  ]
  expect(packed(scripts)).toEqual([['cell', 'popup']])
})
