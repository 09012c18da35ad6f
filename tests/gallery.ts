import type { Page } from '@playwright/test'
import { existsSync, mkdirSync, writeFileSync } from 'node:fs'
import { runnerImport } from 'vite'
import { buildGallery } from '../scripts/gallery.mjs'
import { test as base } from './journey'

export { expect } from '@playwright/test'

type Open = (piece: string, options?: { as?: number }) => Promise<Page>

/** The first worker to need the gallery builds it for all. Each run finds test-results empty. */
async function galleryOfThisRun() {
  const folder = 'test-results/gallery'
  const built = `${folder}/built`
  if (mkdirSync(folder, { recursive: true })) {
    await buildGallery(folder)
    writeFileSync(built, '')
  }
  while (!existsSync(built)) await new Promise((resolve) => setTimeout(resolve, 200))
  return folder
}

/** Journeys through shared components: `gallery('ListView')` opens one live. */
export const test = base.extend<{ gallery: Open }>({
  served: [
    async ({}, use) => {
      const dist = await galleryOfThisRun()
      const { module } = await runnerImport<typeof import('../sandbox/serve')>('/sandbox/serve.ts')
      const served = await module.serve({ dist })
      await use(served)
      served.close()
    },
    { scope: 'worker', timeout: 120_000 },
  ],
  gallery: async ({ open }, use) => {
    await use((piece, options) => open(`/gallery?piece=${piece}`, options))
  },
})

/** Draws a finger down the screen, or up with a negative distance. */
export async function drag(page: Page, by: number, from = { x: 180, y: 300 }) {
  const touch = await page.context().newCDPSession(page)
  const at = (y: number) => [{ x: from.x, y }]
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(from.y) })
  for (let moved = 0; Math.abs(moved) < Math.abs(by); moved += Math.sign(by) * 20)
    await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(from.y + moved) })
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}
