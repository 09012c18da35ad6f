// The browser of the tests and pictures. The headless shell does the same work with half the processor time.
import { existsSync } from 'node:fs'

const known = ['/usr/bin/chromium-headless-shell', '/usr/bin/chromium']

/** undefined: the one that the test runner has installed itself */
export const executablePath = process.env.CHROMIUM_PATH ?? known.find((path) => existsSync(path))
export const launchOptions = { executablePath, args: ['--disable-gpu'] }
