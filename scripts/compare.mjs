// Opens screens in the iPhones' browser engine and in Chromium, each in a world of its own, and tells what differs:
//   npm run compare                                             every screen
//   npm run compare -- "/order > 筛选" /userInfo@10000003         texts to tap after it has opened; who looks
// Both pictures, side by side, go to test-results/compare/. Banners and clocks may differ: they go on.
// It needs Debian's webkit2gtk-driver and xvfb.
import { spawn } from 'node:child_process'
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join, resolve } from 'node:path'
import { openWorld } from './phone.mjs'

const iPhoneBrowser = ['x86_64', 'aarch64'].map((machine) => `/usr/lib/${machine}-linux-gnu/webkit2gtk-4.1/MiniBrowser`).find(existsSync)
if (!iPhoneBrowser || !existsSync('/usr/bin/Xvfb')) {
  console.error('This needs the Debian packages webkit2gtk-driver and xvfb.')
  process.exit(1)
}

const read = (folder, name) =>
  readdirSync(folder, { recursive: true }).filter((file) => name.test(file)).map((file) => readFileSync(join(folder, file), 'utf8')).join('\n')

/** Every screen, by the address and for the member with which a journey opens it. */
function allScreens() {
  const journeys = read('tests', /\.ts$/)
  return [...read('src', /(routes|tabs)\.ts$/).matchAll(/path: '([^']+)'[^\n]*?name: '/g)].map(([, path]) => {
    const at = path.startsWith('/') ? path : `/home/${path}`
    const [, query = '', member] = new RegExp(`open\\('${at}(\\?[^'$]+)?'(?:, \\{ as: (\\d+))?`).exec(journeys) ?? []
    return at + query + (member ? `@${member}` : '')
  })
}

const out = 'test-results/compare'
mkdirSync(`${out}/gtk-3.0`, { recursive: true })
// without margins the window can be as narrow as a phone
writeFileSync(`${out}/gtk-3.0/gtk.css`, '* { min-width: 0; min-height: 0; margin: 0; padding: 0; border-width: 0; }')

const worlds = [await openWorld(), await openWorld()]

const display = `:${100 + (process.pid % 900)}`
const port = 4500 + (process.pid % 1000)
const env = { ...process.env, DISPLAY: display, XDG_CONFIG_HOME: resolve(out), LANGUAGE: 'zh_CN', WEBKIT_DISABLE_COMPOSITING_MODE: '1', LIBGL_ALWAYS_SOFTWARE: '1' }
const helpers = [
  spawn('Xvfb', [display, '-screen', '0', '500x1000x24'], { stdio: 'ignore' }),
  spawn('WebKitWebDriver', [`--port=${port}`], { env, stdio: 'ignore' }),
]
process.on('exit', () => helpers.forEach((helper) => helper.kill()))
for (const end of ['SIGINT', 'SIGTERM']) process.on(end, () => process.exit(1))
await new Promise((ready) => setTimeout(ready, 1500))

async function drive(method, path, body) {
  const reply = await fetch(`http://127.0.0.1:${port}/session${path}`, { method, body: body && JSON.stringify(body) })
  const { value } = await reply.json()
  if (value?.error) throw new Error(`${value.error} ${value.message}`)
  return value
}
const options = { binary: iPhoneBrowser, args: ['--automation'] }
const { sessionId } = await drive('POST', '', { capabilities: { alwaysMatch: { 'webkitgtk:browserOptions': options } } })
await drive('POST', `/${sessionId}/window/rect`, { width: 375, height: 850 })
const webkit = {
  open: (url) => drive('POST', `/${sessionId}/url`, { url }),
  run: (work, given = null) =>
    drive('POST', `/${sessionId}/execute/async`, { script: `(${work})(arguments[0]).then(arguments[1])`, args: [given] }),
  picture: () => drive('GET', `/${sessionId}/screenshot`),
}
const [width, height] = await webkit.run('async () => [innerWidth, innerHeight]')

const [{ page }, { page: easel }] = await Promise.all([worlds[1].open('/404', { viewport: { width, height } }), worlds[1].open('/404')])
const chrome = {
  open: (url) => page.goto(url),
  run: (work, given = null) => page.evaluate(`(${work})(${JSON.stringify(given)})`),
  picture: async () => (await page.screenshot()).toString('base64'),
}
const both = (work) => Promise.all([webkit, chrome].map(work))

/** In the page: goes to an address, taps, waits until nothing changes any more, and tells what stands where. */
async function visit({ at, taps }) {
  const pause = (ms) => new Promise((done) => setTimeout(done, ms))
  async function calm() {
    for (let i = 0, same = 0, before; i < 40 && same < 4; i++) {
      await pause(150)
      const now = [document.body.innerText, location.hash, [...document.images].filter((one) => !one.complete && one.loading !== 'lazy').length].join()
      same = now === before ? same + 1 : 0
      before = now
    }
  }
  const shown = () => [...document.querySelectorAll('body *:not(style, script)')].filter((one) => one.getClientRects().length)
  const wordsOf = (one) => [...one.childNodes].filter((node) => node.nodeType === 3).map((node) => node.data.trim()).join(' ').trim() || String(one.value ?? '')

  if (!window.faults) {
    window.faults = []
    addEventListener('error', ({ message }) => message && !/ResizeObserver/.test(message) && window.faults.push(message))
    addEventListener('unhandledrejection', ({ reason }) => window.faults.push(String(reason)))
  }
  if (at) {
    window.faults.length = 0
    location.hash = at
  }
  await calm()
  for (const text of taps) {
    let target
    for (let i = 0; i < 10 && !target; i++) {
      await pause(450)
      target = shown().find((one) => [wordsOf(one), one.getAttribute('aria-label'), one.placeholder, one.alt].includes(text))
    }
    if (!target) window.faults.push(`nothing to tap: ${text}`)
    target?.click()
    await calm()
  }
  const words = shown().filter(wordsOf).map((one) => {
    const { left, top, width, height } = one.getBoundingClientRect()
    return { text: wordsOf(one).slice(0, 60).replace(/(\d\d:\d\d):\d\d/g, '$1'), box: [left, top, width, height].map(Math.round) }
  })
  return { words, hash: location.hash, wide: document.documentElement.scrollWidth, faults: [...window.faults], isSignedIn: Boolean(localStorage.token) }
}

/** In a page: joins two pictures, and tells how many per cent of them differ. */
async function join2(pictures) {
  const images = await Promise.all(pictures.map(async (data) => {
    const image = Object.assign(new Image(), { src: `data:image/png;base64,${data}` })
    await image.decode()
    return image
  }))
  const { width, height } = images[1]
  const paint = (wide, high, draw) => {
    const canvas = Object.assign(document.createElement('canvas'), { width: wide, height: high })
    draw(canvas.getContext('2d'))
    return canvas
  }
  const [one, other] = images.map((image) => {
    const [wide, high] = [Math.ceil(width / 12), Math.ceil(height / 12)]
    return paint(wide, high, (pen) => pen.drawImage(image, 0, 0, wide, high)).getContext('2d').getImageData(0, 0, wide, high).data
  })
  const different = one.filter((value, i) => Math.abs(value - other[i]) > 40).length / one.length
  const joined = paint(width * 2 + 10, height, (pen) => images.forEach((image, i) => pen.drawImage(image, i * (width + 10), 0)))
  return { different: Math.round(different * 100), picture: joined.toDataURL('image/png').split(',')[1] }
}

const without = (words, others) => {
  const left = others.map(({ text }) => text)
  return words.map(({ text }) => text).filter((text) => !left.includes(text) || !left.splice(left.indexOf(text), 1))
}
async function differences(where, file) {
  const [one, other] = await both((engine) => engine.run(visit, where))
  if (!one.isSignedIn || !other.isSignedIn) member = undefined
  const { different, picture } = await easel.evaluate(join2, await both((engine) => engine.picture()))
  writeFileSync(file, Buffer.from(picture, 'base64'))

  const [more, less] = [without(one.words, other.words), without(other.words, one.words)]
  const moved = more.length + less.length ? [] : one.words.filter(({ box }, i) => box.some((n, side) => Math.abs(n - other.words[i].box[side]) > 12))
  return [
    one.hash !== other.hash && `leads to ${one.hash}, not ${other.hash}`,
    more.length && `says ${more.slice(0, 6).join(' · ')}`,
    less.length && `lacks ${less.slice(0, 6).join(' · ')}`,
    moved.length && `${moved.length} texts stand elsewhere: ${moved.slice(0, 3).map(({ text }) => text).join(' · ')}`,
    one.wide > width && `is ${one.wide} px wide`,
    one.faults.length && `fails: ${one.faults.join(' | ')}`,
    different > 3 && `looks different by ${different} %`,
  ].filter(Boolean)
}

let member
async function signIn(next) {
  if (next === member) return
  await both(async (engine, i) => {
    const { url, sandbox } = worlds[i]
    const { token, refreshToken } = sandbox.signIn(next)
    await engine.open(`${url}/settings.js`)
    await engine.run("async (login) => { localStorage.clear(); Object.assign(localStorage, login); sessionStorage.sandboxDevice = 'ios' }", { token, refreshToken })
    await engine.open(`${url}/#/404`)
    await engine.run(visit, { taps: [] })
  })
  member = next
}

const given = process.argv.slice(2)
for (const screen of given.length ? given : allScreens()) {
  const [address, ...taps] = screen.split(' > ')
  const [at, who = '10000002'] = address.split('@')
  const file = `${out}/${screen.replace(/[^\w\u4e00-\u9fff]+/g, '-').slice(1, 80)}.png`
  try {
    await signIn(Number(who))
    let found = await differences({ at, taps }, file)
    // one may only have been slower than the other
    if (found.length) found = await differences({ taps: [] }, file)
    console.log(`${found.length ? '✗' : '✓'} ${screen}${found.map((one) => `\n    ${one}`).join('')}`)
  } catch (error) {
    console.log(`✗ ${screen}\n    ${error.message}`)
    member = undefined
  }
}
await drive('DELETE', `/${sessionId}`).catch(() => {})
await Promise.all(worlds.map(({ close }) => close()))
process.exit()
