/*
 * Pins down which pages a 2022 bill brings up, how long names are split, and where words land on
 * the posters. Widths come from simple formulas instead of a canvas, so expected positions can be
 * worked out by hand.
 */
import { expect, test } from 'vitest'
import type { Bill } from './api'
import { inTwo, storyOf } from './pages'
import { layOut, posterOf } from './poster'

const bill = (some: Partial<Bill>) => ({ mostOrderPeopleReceiverName: '', lateNightPlaceTime: '', ...some }) as Bill
const late = '2022-09-24 23:10:00'
/**
 * These pages depend on no value of the bill. The story has no page 7.
 */
const rest = [10, 11, 12, 13, 14, 15, 16, 17, 18, 19]

test.each([
  ['everything', { mostOrderPeopleReceiverName: '何春梅', lateNightPlaceTime: late }, [1, 2, 3, 4, 5, 6, 8, 9, ...rest]],
  ['no best customer', { lateNightPlaceTime: late }, [1, 2, 3, 4, 5, 8, 9, ...rest]],
  ['no order at night', { mostOrderPeopleReceiverName: '何春梅' }, [1, 2, 3, 4, 5, 6, ...rest]],
  ['neither', {}, [1, 2, 3, 4, 5, ...rest]],
])('the pages of a year with %s', (_, some, numbers) => {
  expect(storyOf(bill(some)).map(({ number }) => number)).toEqual(numbers)
})

test.each([
  ['果'.repeat(15), ['果'.repeat(15)]],
  ['果'.repeat(30), ['果'.repeat(15), '果'.repeat(15)]],
  ['果'.repeat(31), ['果'.repeat(15), `${'果'.repeat(14)}...`]],
  ['', []],
])('a long name of goods stands on two lines at most', (name, lines) => expect(inTwo(name)).toEqual(lines))

test('on a poster a large number pushes its neighbours, and nothing leaves the picture', () => {
  // At 20 pixels a character, "12345678位" runs from 160 to 340 and pushes its neighbour there. The
  // 180 pixels left before 520 hold nine characters: six kept and three dots.
  const measure = (words: string) => 20 * words.length
  const places = (pieces: string) =>
    layOut([206, [91, '也带领'], [160, pieces, 'red'], [200, '小伙伴走近Velmo']], measure).map((layer) => 'words' in layer && [layer.at[0], layer.words])
  expect(places('6位')).toEqual([[91, '也带领'], [160, '6位'], [200, '小伙伴走近Velmo']])
  expect(places('12345678位')).toEqual([[91, '也带领'], [160, '12345678位'], [340, '小伙伴走近V...']])
})

// Five and eight characters lie on either side of the limit of six, where the letters become
// smaller.
test.each(['稳稳的幸福', '岁岁年年都平安喜'])('the keyword %s stands whole on its card', (newYearKeywords) => {
  const measure = (words: string, font: string) =>
    [...words].reduce((wide, char) => wide + (char > '~' ? 1 : 0.55), 0) * Number(/(\d+)px/.exec(font)![1])
  const { layers } = posterOf(19, bill({ newYearKeywords }), undefined, '', measure)
  // A shortened keyword would no longer match, so finding two ends proves that both rows carry it
  // whole.
  const ends = layers.flatMap((layer) => ('words' in layer && layer.words.includes(newYearKeywords) ? [layer.at[0] + measure(layer.words, layer.font)] : []))
  expect(ends).toHaveLength(2)
  // The card starts at 32 and is 456 wide, so its right edge is at 488.
  expect(Math.max(...ends)).toBeLessThanOrEqual(488)
})
