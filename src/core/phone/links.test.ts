/*
 * Checks how addresses are read, opened and named, with the router and the window's opener
 * replaced by spies. The tables pair an address with what must come out, and one longer test
 * follows the return from another tab. The spies are restored after each test, but listeners that
 * opened tabs leave on the document are not.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { getUrlParams, openUrl, strangerAt } from './links'
import { listen } from '../screens/events'
import { addScreens, router } from '../screens/router'

// A path on an own site counts as a route only if the router resolves it to something other than
// "unknown", so "/answering" has to exist here. "/import" needs no screen, because what follows
// "#" is taken unresolved.
addScreens({ path: '/answering', component: {} }, async () => [])

afterEach(() => vi.restoreAllMocks())

test.each([
  ['velmo://order/?code=a%2Bb&x=1=2', { code: 'a+b', x: '1=2' }],
  ['/userInfo?name=100%&empty=&flag', { name: '100%', empty: '', flag: '' }],
  ['velmo://order/', {}],
])('the query of %s', (address, params) => expect(getUrlParams(address)).toEqual(params))

test.each([
  // the platform's own sites open inside, by whatever form of address
  ['https://m.velmora.example/answering?id=5', '/answering?id=5', undefined],
  ['https://m.velmora.example/#/import?id=5', '/import?id=5', undefined],
  ['https://m.velmora.example', undefined, undefined],
  // unless it is a page beside the app
  ['https://m.velmora.example/gift.html?id=5', undefined, 'https://m.velmora.example/gift.html?id=5'],
  // addresses that only look like them, and all others, open outside
  ['http://m.velmora.example/answering', undefined, 'http://m.velmora.example/answering'],
  ['https://m.velmora.example.evil.test/x', undefined, 'https://m.velmora.example.evil.test/x'],
  ['https://evil.test/?to=https://m.velmora.example/x', undefined, 'https://evil.test/?to=https://m.velmora.example/x'],
  ['javascript:alert(1)', undefined, undefined],
])('%s opens inside %s, outside %s', async (address, inside, outside) => {
  const push = vi.spyOn(router, 'push').mockResolvedValue(undefined)
  // A truthy window keeps `openTab` from falling back to `location.assign`.
  const open = vi.spyOn(window, 'open').mockReturnValue({} as Window)
  await openUrl(address)
  // An undefined in the table means the spy was not called at all.
  expect(push.mock.calls[0]?.[0]).toBe(inside)
  expect(open.mock.calls[0]?.[0]).toBe(outside)
})

test('whoever comes back from a page in another tab finds what was done there', async () => {
  const turn = () => document.dispatchEvent(new Event('visibilitychange'))
  // back from the tabs of earlier checks
  turn()
  vi.spyOn(window, 'open').mockReturnValue({} as Window)
  const returned = vi.fn()
  listen('fromApp', returned)
  await openUrl('https://pay.example/contract')
  const hidden = vi.spyOn(document, 'hidden', 'get')
  // The first true is ignored, the first false emits and removes the listener, so the second round
  // finds none.
  for (const isHidden of [true, false, true, false]) {
    hidden.mockReturnValue(isHidden)
    turn()
  }
  expect(returned).toHaveBeenCalledOnce()
})

// The host of the second address has 34 characters; the last 22 stay and the 12 before them become
// "…".
test.each([
  ['https://evil.test/login', 'evil.test'],
  // the end tells whose it is
  ['https://m.velmora.example.signin.evil.test/', '…ample.signin.evil.test'],
  ['https://m.velmora.example@evil.test/', 'evil.test'],
  ['https://m.velmora.example/gift.html', undefined],
])('the page at %s bears the name %s', (address, name) => expect(strangerAt(address)).toBe(name))
