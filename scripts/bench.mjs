// How fast the app is for somebody with an old phone, beside the least that such a page can be: npm run bench
//   npm run bench -- wallet    only from a tap to the finished screen, each screen whose name, path or folder holds this
// Processor 4 times slower unless told, everything cold, medians of several runs. The figures are for people; only the size
// fails a build.
import { chromium } from '@playwright/test'
import { execFileSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import { createSecureServer } from 'node:http2'
import { extname } from 'node:path'
import { buffer } from 'node:stream/consumers'
import { gzipSync } from 'node:zlib'
import { build, runnerImport } from 'vite'
import { heapAfter } from './bench/openScreens.mjs'
import { tapTimes } from './bench/taps.mjs'
import { launchOptions } from './browser.mjs'
import { productSize, screenLimit, screenSizes, sizeLimit, startSize } from './size.mjs'

const cache = 'node_modules/.cache/bench'
/** round trip in ms, bytes a second down and up */
const slow4G = { offline: false, latency: 150, downloadThroughput: 1_600_000 / 8, uploadThroughput: 750_000 / 8 }
const distributor = 10000002
const firstGoods = '阳山水蜜桃 单果250克以上 12枚'

await build({ logLevel: 'error' })
await build({ root: 'scripts/bench', configFile: 'vite.config.ts', publicDir: false, logLevel: 'error', build: { outDir: `../../${cache}/floor`, emptyOutDir: true } })
const [{ module: { createSandbox } }, { module: { sandboxSettings } }] = await Promise.all([runnerImport('/sandbox/server/index.ts'), runnerImport('/sandbox/settings.ts')])

const browser = await chromium.launch(launchOptions)

/** A photo stands in for the sandbox's drawings, which cost a browser far more than the pictures that members see. */
async function takePhoto() {
  const page = await browser.newPage({ viewport: { width: 800, height: 334 } })
  const reply = await createSandbox().app.fetch(new Request(`http://127.0.0.1/servers/pictures/wide/${encodeURIComponent('水蜜桃')}-1.png`))
  await page.setContent(`<body style="margin: 0">${await reply.text()}`)
  const photo = await page.screenshot({ type: 'jpeg', quality: 70 })
  await page.close()
  return photo
}
const photo = await takePhoto()

/** What a browser needs to speak HTTP/2; nothing where this machine can't make it. */
function certificate() {
  try {
    const words = 'req -x509 -newkey rsa:2048 -nodes -days 2 -subj /CN=127.0.0.1 -keyout /dev/stdout -out /dev/stdout'
    const text = execFileSync('openssl', words.split(' '), { stdio: ['ignore', 'pipe', 'ignore'] }).toString()
    return { key: /-----BEGIN P[^]*?KEY-----[^]*?KEY-----/.exec(text)[0], cert: /-----BEGIN CERT[^]*/.exec(text)[0] }
  } catch {
    return undefined
  }
}

/** A member with 2,000 orders: those that there are, again and again. */
async function manyOrders(ask, address) {
  const page = Number(address.searchParams.get('pageNo') ?? 1)
  address.searchParams.set('pageNo', String(((page - 1) % 9) + 1))
  const reply = await (await ask(address)).json()
  if (Array.isArray(reply.data)) for (const row of reply.data) Object.assign(row, { id: row.id + page * 1e6, orderNo: `${row.orderNo}-${page}` })
  return new Response(JSON.stringify(page > 100 ? { ...reply, data: [] } : reply), { headers: { 'Content-Type': 'application/json' } })
}

/** A web server as a product has one: everything compressed, nothing of the played phone. */
async function serve(dist, secure) {
  const sandbox = createSandbox()
  const types = { '.html': 'text/html', '.js': 'text/javascript', '.css': 'text/css' }
  const packed = new Map()
  const pack = (key, content) => packed.get(key) ?? packed.set(key, gzipSync(content())).get(key)
  const server = (secure ? createSecureServer.bind(undefined, { ...secure, allowHTTP1: true }) : createServer)(async (req, res) => {
    const [path] = req.url.split('?')
    const origin = `${secure ? 'https' : 'http'}://${req.headers.host ?? req.headers[':authority']}`
    const send = (type, body) => res.writeHead(200, { 'Content-Type': type, 'Content-Encoding': 'gzip', 'Content-Length': body.length }).end(body)
    if (path.startsWith('/servers/pictures/')) return res.writeHead(200, { 'Content-Type': 'image/jpeg', 'Content-Length': photo.length }).end(photo)
    if (path.startsWith('/servers/')) {
      const body = req.method === 'POST' ? await buffer(req) : undefined
      const headers = Object.fromEntries(Object.entries(req.headers).filter(([name]) => !name.startsWith(':')))
      const ask = (address) => sandbox.app.fetch(new Request(address, { method: req.method, headers, body }))
      const reply = await (path.endsWith('/api/order/list') ? manyOrders(ask, new URL(origin + req.url)) : ask(origin + req.url))
      // the servers live in the world's time, its scripts in this machine's
      if (reply.headers.get('Date')) res.setHeader('Date', reply.headers.get('Date'))
      return send(reply.headers.get('Content-Type') ?? 'text/plain', gzipSync(await reply.text()))
    }
    if (path === '/settings.js') return send(types['.js'], gzipSync(`window.settings = ${JSON.stringify(sandboxSettings(origin))}`))
    const file = dist + (extname(path) ? path : '/index.html')
    if (!existsSync(file)) return res.writeHead(404).end()
    // as files whose names change with their contents may be kept
    if (path.startsWith('/assets/')) res.setHeader('Cache-Control', 'max-age=31536000')
    send(types[extname(file)] ?? 'application/octet-stream', pack(file, () => readFileSync(file)))
  })
  await new Promise((resolve) => server.listen(0, '127.0.0.1', resolve))
  return { url: `${secure ? 'https' : 'http'}://127.0.0.1:${server.address().port}/`, sandbox }
}

/** A fresh phone that notes when the first goods were painted and how far things have moved. */
async function withPhone(network, work, { slower = 4, login } = {}) {
  const context = await browser.newContext({ ignoreHTTPSErrors: true, viewport: { width: 375, height: 812 }, deviceScaleFactor: 2, hasTouch: true, isMobile: true, locale: 'zh-CN' })
  const page = await context.newPage()
  const tools = await context.newCDPSession(page)
  await tools.send('Emulation.setCPUThrottlingRate', { rate: slower })
  if (login) await page.addInitScript((tokens) => Object.assign(localStorage, tokens), login)
  if (network) await tools.send('Network.emulateNetworkConditions', network)
  await page.addInitScript((goods) => {
    window.shift = 0
    new PerformanceObserver((list) => {
      for (const entry of list.getEntries()) window.shift += entry.value
    }).observe({ type: 'layout-shift', buffered: true })
    const arrivals = new MutationObserver((changes) => {
      if (!changes.some(({ addedNodes }) => [...addedNodes].some((node) => node.textContent.includes(goods)))) return
      arrivals.disconnect()
      requestAnimationFrame(() => setTimeout(() => (window.goodsAt = performance.now())))
    })
    arrivals.observe(document, { childList: true, subtree: true })
  }, firstGoods)
  try {
    return await work(page)
  } finally {
    await context.close()
  }
}

const median = (numbers) => numbers.toSorted((a, b) => a - b)[numbers.length >> 1]
const open = (url, network) =>
  withPhone(network, async (page) => {
    await page.goto(url)
    const at = await (await page.waitForFunction(() => window.goodsAt)).jsonValue()
    await page.waitForLoadState('networkidle')
    return { at, shift: await page.evaluate(() => window.shift) }
  })

/** App and floor in turn, so that a busy moment of this machine meets both. */
async function compare(app, floor, network, runs) {
  const all = { app: [], floor: [] }
  for (let i = 0; i < runs; i++) {
    all.floor.push(await open(floor, network))
    all.app.push(await open(app, network))
  }
  const at = (list) => median(list.map((one) => one.at))
  return { app: at(all.app), floor: at(all.floor), shift: Math.max(...all.app.map((one) => one.shift)) }
}

/** Splits and checks the lines of a thousand customers, just pasted. */
async function checkLines() {
  const lib = { entry: 'src/import/lines/lines.ts', formats: ['iife'], name: 'lines' }
  const [{ output }] = await build({ configFile: false, publicDir: false, logLevel: 'error', build: { write: false, lib } })
  return withPhone(undefined, async (page) => {
    await page.addScriptTag({ content: output[0].code })
    return page.evaluate(() => {
      const text = Array.from({ length: 1000 }, (_, i) => `浙江省杭州市余杭区良渚街道玉鸟路${i + 1}号，陈桂芳，${13800000000 + i}，1`).join('\n')
      const start = performance.now()
      const { items } = window.lines.checkLines(window.lines.splitLines(text), { most: 300 })
      return items.length === 1000 ? performance.now() - start : Infinity
    })
  })
}

/** Scrolls through 2,000 orders as a thumb does, on a processor 6 times slower; the longest frame of each run. */
const scrollFrames = ({ url, sandbox }, runs) =>
  withPhone(undefined, async (page) => {
    await page.goto(`${url}#/order`)
    const area = page.locator('.area').last()
    await page.locator('article').first().waitFor()
    for (let rows = 0; rows < 100; rows++) await area.evaluate((element) => element.scrollTo(0, element.scrollHeight)).then(() => page.waitForTimeout(60))
    const frames = []
    for (let i = 0; i < runs; i++)
      frames.push(await area.evaluate(async (element, by) => {
        let longest = 0
        let last = await new Promise(requestAnimationFrame)
        for (let frame = 0; frame < 200; frame++) {
          element.scrollBy(0, by)
          const now = await new Promise(requestAnimationFrame)
          longest = Math.max(longest, now - last)
          last = now
        }
        return longest
      }, i % 2 ? 60 : -60))
    return frames
  }, { slower: 6, login: sandbox.signIn(distributor) })

/** From a tap on the home page to the finished list of orders, whose scripts the phone has never had. */
const firstOrders = ({ url, sandbox }) =>
  withPhone(slow4G, async (page) => {
    await page.goto(url)
    await page.waitForLoadState('networkidle')
    return page.evaluate(async () => {
      const from = performance.now()
      location.hash = '/order'
      while (!document.querySelector('main article .who')) await new Promise(requestAnimationFrame)
      await new Promise((painted) => requestAnimationFrame(() => setTimeout(painted)))
      return performance.now() - from
    })
  }, { login: sandbox.signIn(distributor) })

const report = (what, figure, limit, fine) => console.log(`${fine ? '  ' : '✗ '}${what.padEnd(52)}${figure.padStart(34)}   limit ${limit}`)
const compared = (what, { app, floor }, limit) =>
  report(what, `${(app / floor).toFixed(2)} × the floor (${app.toFixed(0)} : ${floor.toFixed(0)} ms)`, `${limit} × the floor`, app <= limit * floor)

const only = process.argv[2]
const app = await serve('dist')
if (only) {
  for (const { name, ms, at } of await tapTimes(browser, app, only)) console.log(name.padEnd(30), ms === undefined ? `leads to ${at}` : `${ms.toFixed(0)} ms`)
  process.exit()
}

const size = startSize()
report('scripts and styles before the first goods', `${size.toFixed(1)} KB`, `${sizeLimit} KB`, size <= sizeLimit)
const [largest] = screenSizes()
report('the most that one screen loads', `${largest.size.toFixed(1)} KB (${largest.name})`, `${screenLimit} KB`, largest.size <= screenLimit)
console.log(`  an installation ships ${productSize().toFixed(1)} MB`)

const floor = await serve(`${cache}/floor`)
const near = await compare(app.url, floor.url, undefined, 9)
compared('first goods, cold, a visitor', near, 0.7)
const far = await compare(app.url, floor.url, slow4G, 5)
compared('the same on slow 4G', far, 0.75)
const shift = Math.max(near.shift, far.shift)
report('layout shift of the home page', shift.toFixed(3), '0.02', shift <= 0.02)

const checks = []
for (let i = 0; i < 5; i++) checks.push(await checkLines())
report('1,000 pasted lines, split and checked', `${median(checks).toFixed(0)} ms`, '100 ms', median(checks) <= 100)
const frame = median(await scrollFrames(app, 7))
report('2,000 orders, processor 6 × slower: longest frame', `${frame.toFixed(0)} ms`, '100 ms', frame <= 100)

const secure = certificate()
if (secure) {
  const modern = await serve('dist', secure)
  const orders = []
  for (let i = 0; i < 5; i++) orders.push(await firstOrders(modern))
  report('first opening of orders, slow 4G, HTTP/2', `${median(orders).toFixed(0)} ms`, '1500 ms', median(orders) <= 1500)
} else console.log('  first opening of orders: not measured, as openssl is missing')

const taps = (await tapTimes(browser, app)).filter(({ ms }) => ms).toSorted((a, b) => a.ms - b.ms)
const middle = median(taps.map(({ ms }) => ms))
const slowest = taps.at(-1)
report(`from a tap to the finished screen, ${taps.length} screens: median`, `${middle.toFixed(0)} ms`, '90 ms', middle <= 90)
report('the same: slowest', `${slowest.ms.toFixed(0)} ms (${slowest.name})`, '500 ms', slowest.ms <= 500)

const [early, late] = await heapAfter(browser, [20, 100])
report('memory after 100 screens', `${(late / early).toFixed(2)} × that after 20 (${(late / 1e6).toFixed(1)} MB)`, '1.1 × that after 20', late <= 1.1 * early)

await browser.close()
process.exit()
