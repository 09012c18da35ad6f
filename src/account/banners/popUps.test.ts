import { afterEach, expect, test, vi } from 'vitest'
import type { Banner } from './api'
import { closeForGood, duePopUps } from './popUps'

const popUp = (bannerId: number, popUpFrequency: number, closePopup = 0): Banner =>
  ({ name: '', url: '', hrefUrl: '', bannerId, popUpFrequency, closePopup })
const always = popUp(1, 0)
const once = popUp(2, 1)
const daily = popUp(3, 2)
const untilTapped = popUp(4, 1, 1)
const greeting: Banner = { name: '', url: 'greeting', hrefUrl: '' }
const all = [always, once, daily, untilTapped, greeting]

afterEach(() => void vi.useRealTimers())

test('a pop-up comes every time, once, once a day, or until it is tapped', () => {
  vi.useFakeTimers({ now: new Date(2025, 5, 18, 9), toFake: ['Date'] })
  expect(duePopUps('ucenter', all)).toEqual(all)
  expect(duePopUps('ucenter', all)).toEqual([always, untilTapped, greeting])

  vi.setSystemTime(new Date(2025, 5, 19, 0, 5))
  expect(duePopUps('ucenter', all)).toEqual([always, daily, untilTapped, greeting])

  closeForGood('ucenter', untilTapped)
  expect(duePopUps('ucenter', all)).toEqual([always, greeting])
  expect(duePopUps('homePage', all), 'the home page counts for itself, but knows what was closed').toEqual([always, once, daily, greeting])
})

test('one that was away comes once more', () => {
  const other = popUp(5, 1)
  duePopUps('homePage', [once])
  duePopUps('homePage', [other])
  expect(duePopUps('homePage', [once, other])).toEqual([once])
})
