import type { Page } from '@/ui/list/list'

interface Counted<T> {
  rows: T[]
  count: number
}

/**
 * Pages of a list from which rows go while it is shown. What then moves up to an earlier page would never be seen: `took()`
 * makes the next page begin that much earlier.
 */
export function withoutGaps<T, Q>(load: (page: Page<T>, query: Q) => Promise<Counted<T>>) {
  let gone = 0
  async function next(page: Page<T>, query: Q): Promise<Counted<T>> {
    const missed = page.number === 1 ? 0 : gone
    const start = (page.number - 1) * page.size - missed
    const first = Math.floor(start / page.size) + 1
    const numbers = Array.from({ length: page.number - first + 1 }, (_, i) => first + i)
    const pages = await Promise.all(numbers.map((number) => load({ ...page, number }, query)))
    gone = page.number === 1 ? 0 : gone - missed
    return { rows: pages.flatMap(({ rows }) => rows).slice(start % page.size), count: pages.at(-1)!.count }
  }
  return Object.assign(next, { took: () => void gone++ })
}
