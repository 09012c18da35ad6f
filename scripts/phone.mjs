// A phone in the sandbox, for the scripts that look at screens. It shows what the code says now, and is used as people do:
//   const { open, close } = await openWorld()
//   const { page, me } = await open('/order', { as: 10000002 })
//   await me.taps('待处理')
import { chromium } from '@playwright/test'
import { readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { build, runnerImport } from 'vite'
import { launchOptions } from './browser.mjs'

const madeOf = ['index.html', 'package-lock.json', 'public', 'scripts/build', 'src', 'vite.config.ts']
const changedAt = (path) => {
  const it = statSync(path, { throwIfNoEntry: false })
  return Math.max(it?.mtimeMs ?? 0, ...(it?.isDirectory() ? readdirSync(path).map((name) => changedAt(join(path, name))) : []))
}
/** The app, built anew where something has changed; in a folder of its own, as journeys may be under way in dist/. */
async function buildApp(outDir = 'node_modules/.cache/phone') {
  if (changedAt(`${outDir}/index.html`) < Math.max(...madeOf.map(changedAt))) await build({ build: { outDir, emptyOutDir: true }, logLevel: 'error' })
  return outDir
}

/** A world with its servers, and the phones of those who live in it. */
export async function openWorld({ dist } = {}) {
  const [serving, people] = await Promise.all(['/sandbox/serve.ts', '/tests/person.ts'].map((file) => runnerImport(file)))
  const { url, sandbox, close } = await serving.module.serve({ dist: dist ?? (await buildApp()) })
  let browser
  return {
    url,
    sandbox,
    /** Opens an address on a new phone; `before` is run in each of its pages first, the rest are options of its browser. */
    async open(at, { as, before = [], ...options } = {}) {
      browser ??= await chromium.launch(launchOptions)
      const page = await browser.newPage({ viewport: { width: 375, height: 812 }, hasTouch: true, isMobile: true, locale: 'zh-CN', timezoneId: 'Asia/Shanghai', ...options })
      if (as) await page.addInitScript((login) => Object.assign(localStorage, login), sandbox.signIn(Number(as)))
      for (const script of before) await page.addInitScript(script)
      await page.goto(`${url}/#${at}`, { timeout: 120_000 })
      return { page, me: new people.module.Person(page) }
    },
    async close() {
      await browser?.close()
      close()
    },
  }
}
