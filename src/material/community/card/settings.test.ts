import { expect, test } from 'vitest'
import { sharesText } from './settings'

test.each([[0, ''], [326, '326次'], [10000, '10000次'], [12345, '1.23万次'], [123456, '12.35万次']])('shared %i times', (times, words) => {
  expect(sharesText(times)).toBe(words)
})
