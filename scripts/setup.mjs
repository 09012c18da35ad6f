// Prepares a fresh machine before `npm start` and `npm test`: packages, and with --browser a Chromium.
// Plain Node, because it runs before node_modules exists.
import { execFileSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'

const root = dirname(dirname(fileURLToPath(import.meta.url)))
const stampFile = join(root, 'node_modules/.cache/installed')
const stamp = createHash('sha256')
  .update(process.version)
  .update(readFileSync(join(root, 'package-lock.json')))
  .digest('hex')

const run = (command, args, options = {}) =>
  execFileSync(command, args, { cwd: root, stdio: 'inherit', ...options })

if (!existsSync(stampFile) || readFileSync(stampFile, 'utf8') !== stamp) {
  console.log('Installing packages …')
  const npm = process.env.npm_execpath
  const args = ['ci', '--no-audit', '--no-fund', '--loglevel=error']
  if (npm) run(process.execPath, [npm, ...args])
  else run('npm', args, { shell: process.platform === 'win32' })
  mkdirSync(dirname(stampFile), { recursive: true })
  writeFileSync(stampFile, stamp)
}

if (process.argv.includes('--browser') && !(await hasBrowser())) {
  console.log('Installing a browser for the tests …')
  if (process.getuid?.() === 0 && existsSync('/etc/debian_version')) {
    run('apt-get', ['update', '-qq'])
    run('apt-get', ['install', '-y', '-qq', '--no-install-recommends', 'chromium-headless-shell', 'fonts-noto-cjk'])
  } else {
    run(process.execPath, [join(root, 'node_modules/@playwright/test/cli.js'), 'install', 'chromium'])
  }
}

async function hasBrowser() {
  const { executablePath } = await import('./browser.mjs')
  if (executablePath) return existsSync(executablePath)
  const { chromium } = await import('@playwright/test')
  return existsSync(chromium.executablePath())
}
