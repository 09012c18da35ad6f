import { defineConfig } from '@playwright/test'
import { launchOptions } from './scripts/browser.mjs'

export default defineConfig({
  testDir: 'tests',
  testMatch: '*.journey.ts',
  fullyParallel: true,
  workers: process.env.WORKERS ? Number(process.env.WORKERS) : '100%',
  reporter: [['list']],
  // generous: machines that run the checks are often busy, and a pass takes no longer for it
  timeout: 120_000,
  expect: { timeout: 20_000 },
  // on a busy machine a message of two seconds may go unseen; what needed a second try is listed as flaky
  retries: 1,
  use: {
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    // recording costs a journey as much processor as running it
    trace: 'on-first-retry',
    // a fresh world each, and nothing left on the phone, but scripts that the browser has read before
    reuseContext: true,
    actionTimeout: 30_000,
    launchOptions,
  },
})
