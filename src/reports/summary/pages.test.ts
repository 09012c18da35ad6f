/*
 * Checks which page numbers remain once a single figure is laid over an otherwise empty summary.
 */
import { expect, test } from 'vitest'
import { figures, type Summary } from './api'
import { pagesOf } from './pages'

/**
 * Alternates null and 0, so both kinds of empty are met; pages without gaps stay regardless.
 */
const empty: Summary = Object.fromEntries(figures.map((name, i) => [name, i % 2 ? 0 : null]))

test.each<[string, Summary, number[]]>([
  ['nothing', {}, [1, 3, 4, 5, 13, 14]],
  ['sales', { sales: 88 }, [1, 3, 4, 5, 12, 13, 14]],
  ['a zero written as text', { otherPieces: '0' }, [1, 3, 4, 5, 8, 13, 14]],
  ['a figure left out', { employedDays: undefined }, [1, 2, 3, 4, 5, 13, 14]],
])('with %s the summary has its pages', (_what, filled, numbers) => {
  expect(pagesOf({ ...empty, ...filled }).map(({ number }) => number)).toEqual(numbers)
})
