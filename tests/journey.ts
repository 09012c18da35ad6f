import { test as base, type Locator, type Page } from '@playwright/test'
import { runnerImport } from 'vite'
import type { Phone } from '../sandbox/phone'
import type { Device } from '../sandbox/phone/state'
import type { Sandbox } from '../sandbox/server'

interface Served {
  url: string
  sandbox: Sandbox
  close(): void
}

/** The switches and the memory of the played phone, from outside the page: `await phone.pressBack()`. */
type PlayedPhone = {
  [K in keyof Phone]: (...given: Parameters<Phone[K]>) => Promise<ReturnType<Phone[K]>>
}

interface Journey {
  /** the played servers: what they got, their world, their unkind moments */
  sandbox: Sandbox
  /**
   * Opens the app at a route, signed in as a member where `as` names one; the phone is an Android one unless told.
   * Somebody else's phone is a page of its own: `open('/order', { as: 10000003, on: await browser.newPage() })`
   */
  open: (path?: string, options?: { as?: number; device?: Device; on?: Page }) => Promise<Page>
  phone: PlayedPhone
}

export { expect } from '@playwright/test'

/**
 * Nobody taps a spot again before they have seen what the first tap did, and the app ignores whoever does: taps wait for
 * that, where they follow each other on one spot.
 */
function tapLikePeople(page: Page) {
  const own = Object.getPrototypeOf(page.locator('html')) as { tap: Locator['tap'] & { paced?: true } }
  const { tap } = own
  if (tap.paced) return
  const last = new WeakMap<Page, { x: number; y: number; at: number }>()
  own.tap = Object.assign(async function (this: Locator, options: Parameters<Locator['tap']>[0]) {
    // where it stands once it has come to rest
    await this.scrollIntoViewIfNeeded({ timeout: options?.timeout }).catch(() => {})
    const box = await this.boundingBox({ timeout: options?.timeout })
    const [x, y] = box ? [box.x + box.width / 2, box.y + box.height / 2] : [0, 0]
    const before = last.get(this.page())
    const wait = before && Math.hypot(x - before.x, y - before.y) < 40 ? before.at + 420 - Date.now() : 0
    if (wait > 0) await this.page().waitForTimeout(wait)
    // one that never ends may have arrived all the same
    await tap.call(this, options).finally(() => last.set(this.page(), { x, y, at: Date.now() }))
  }, { paced: true as const })
}

/** All moves as it does for people, but four times as fast: drawing it would take a good part of a run. */
async function hurry(page: Page) {
  const tools = await page.context().newCDPSession(page)
  await tools.send('Animation.enable')
  await tools.send('Animation.setPlaybackRate', { playbackRate: 4 })
}

/** Journeys run the files that ship, in a fresh world each. */
export const test = base.extend<Journey, { served: Served }>({
  served: [
    async ({}, use) => {
      const { module } = await runnerImport<typeof import('../sandbox/serve')>('/sandbox/serve.ts')
      const served = await module.serve()
      served.sandbox.leavePicturesEmpty()
      await use(served)
      served.close()
    },
    { scope: 'worker' },
  ],
  sandbox: async ({ served }, use) => {
    served.sandbox.reset()
    await use(served.sandbox)
  },
  open: async ({ page: own, served, sandbox }, use) => {
    tapLikePeople(own)
    await hurry(own)
    await use(async (path = '/', { as, device, on: page = own } = {}) => {
      if (page !== own) await hurry(page)
      if (device) await page.addInitScript((name) => sessionStorage.setItem('sandboxDevice', name), device)
      if (as) {
        const { token, refreshToken } = sandbox.signIn(as)
        await page.addInitScript(([token, refreshToken]) => {
          if (sessionStorage.getItem('signedIn')) return
          sessionStorage.setItem('signedIn', '1')
          localStorage.setItem('token', token!)
          localStorage.setItem('refreshToken', refreshToken!)
        }, [token, refreshToken])
      }
      await page.goto(`${served.url}/#${path}`)
      return page
    })
    // the next journey goes on in this browser window, which may be offline, or still on its way somewhere
    await own.context().setOffline(false)
    const leave = () => own.goto('about:blank', { timeout: 5000 }).catch(() => {})
    await leave()
    if (own.url() !== 'about:blank') await leave()
    if (own.url() !== 'about:blank') await own.close()
  },
  phone: async ({ page }, use) => {
    const phone = new Proxy({}, {
      get: (_target, name) => (...given: unknown[]) =>
        page.evaluate(([name, given]) => (window.phone[name] as (...given: unknown[]) => unknown)(...given), [name as keyof Phone, given] as const),
    })
    await use(phone as PlayedPhone)
  },
})
