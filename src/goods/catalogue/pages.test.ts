import { expect, test } from 'vitest'
import { withoutGaps } from './pages'

test.each([
  ['none', []],
  ['a few', [2, 7, 18]],
  ['a whole page and more', Array.from({ length: 23 }, (_, i) => i + 5)],
])('no row is skipped after %s went', async (_, taken) => {
  let stored = Array.from({ length: 95 }, (_, i) => i)
  const load = withoutGaps(async ({ number, size }: { number: number; size: number }) =>
    ({ rows: stored.slice((number - 1) * size, number * size), count: stored.length }))

  const seen: number[] = []
  for (let number = 1; number <= 5; number++) {
    seen.push(...(await load({ number, size: 20 }, undefined)).rows)
    if (number !== 2) continue
    stored = stored.filter((one) => !taken.includes(one))
    taken.forEach(load.took)
  }
  expect(seen).toEqual(Array.from({ length: 95 }, (_, i) => i))
})
