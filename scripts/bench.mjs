// How fast the app is for somebody with an old phone, beside the least that such a page can be: npm run bench
//   npm run bench -- wallet    only from a tap to the finished screen, each screen whose name, path or folder holds this
// Processor 4 times slower, everything cold, medians of several runs. The figures are for people; only the size fails a build.
import { chromium } from '@playwright/test'
import { existsSync, readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import { extname } from 'node:path'
import { buffer } from 'node:stream/consumers'
import { gzipSync } from 'node:zlib'
import { build, runnerImport } from 'vite'
import { heapAfterRounds } from './bench/openScreens.mjs'
import { tapTimes } from './bench/taps.mjs'
import { launchOptions } from './browser.mjs'
import { buildGallery } from './gallery.mjs'
import { productSize, screenLimit, screenSizes, sizeLimit, startSize } from './size.mjs'

const cache = 'node_modules/.cache/bench'
/** round trip in ms, bytes a second down and up */
const slow4G = { offline: false, latency: 150, downloadThroughput: 1_600_000 / 8, uploadThroughput: 750_000 / 8 }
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

/** A web server as a product has one: everything compressed, nothing of the played phone. */
async function serve(dist) {
  const sandbox = createSandbox()
  const types = { '.html': 'text/html', '.js': 'text/javascript', '.css': 'text/css' }
  const packed = new Map()
  const pack = (key, content) => packed.get(key) ?? packed.set(key, gzipSync(content())).get(key)
  const server = createServer(async (req, res) => {
    const [path] = req.url.split('?')
    const origin = `http://${req.headers.host}`
    const send = (type, body) => res.writeHead(200, { 'Content-Type': type, 'Content-Encoding': 'gzip', 'Content-Length': body.length }).end(body)
    if (path.startsWith('/servers/pictures/')) return res.writeHead(200, { 'Content-Type': 'image/jpeg', 'Content-Length': photo.length }).end(photo)
    if (path.startsWith('/servers/')) {
      const body = req.method === 'POST' ? await buffer(req) : undefined
      const reply = await sandbox.app.fetch(new Request(origin + req.url, { method: req.method, headers: req.headers, body }))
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
  return { url: `http://127.0.0.1:${server.address().port}/`, sandbox }
}

/** A fresh phone that notes when the first goods were painted and how far things have moved. */
async function withPhone(network, work) {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 }, deviceScaleFactor: 2, hasTouch: true, isMobile: true, locale: 'zh-CN' })
  const page = await context.newPage()
  const tools = await context.newCDPSession(page)
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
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

/** Scrolls through 2,000 orders as a thumb does; the longest frame of each run. */
const scrollFrames = (url, runs) =>
  withPhone(undefined, async (page) => {
    await page.goto(`${url}#/gallery?piece=ListView`)
    await page.getByRole('button', { name: '2000行' }).click()
    const area = page.locator('.area')
    while (!(await page.getByText('已全部加载').count())) await area.evaluate((element) => element.scrollTo(0, element.scrollHeight))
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
  })

const report = (what, figure, limit, fine) => console.log(`${fine ? '  ' : '✗ '}${what.padEnd(52)}${figure.padStart(34)}   limit ${limit}`)
const compared = (what, { app, floor }) =>
  report(what, `${(app / floor).toFixed(2)} × the floor (${app.toFixed(0)} : ${floor.toFixed(0)} ms)`, '1.3 × the floor', app <= 1.3 * floor)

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
compared('first goods, cold, a visitor', near)
const far = await compare(app.url, floor.url, slow4G, 5)
compared('the same on slow 4G', far)
const shift = Math.max(near.shift, far.shift)
report('layout shift of the home page', shift.toFixed(3), '0.02', shift <= 0.02)

const checks = []
for (let i = 0; i < 5; i++) checks.push(await checkLines())
report('1,000 pasted lines, split and checked', `${median(checks).toFixed(0)} ms`, '100 ms', median(checks) <= 100)
const frame = median(await scrollFrames((await serve(await buildGallery())).url, 7))
report('2,000 orders: longest frame while scrolling', `${frame.toFixed(0)} ms`, '80 ms', frame <= 80)

const taps = (await tapTimes(browser, app)).filter(({ ms }) => ms).toSorted((a, b) => a.ms - b.ms)
const middle = median(taps.map(({ ms }) => ms))
const slowest = taps.at(-1)
report(`from a tap to the finished screen, ${taps.length} screens: median`, `${middle.toFixed(0)} ms`, '300 ms', middle <= 300)
report('the same: slowest', `${slowest.ms.toFixed(0)} ms (${slowest.name})`, '800 ms', slowest.ms <= 800)

const [, second, third] = await heapAfterRounds(browser)
report('memory after 40 screens, opened for the third time', `${(third / second).toFixed(2)} × the second (${(third / 1e6).toFixed(1)} MB)`, '1.1 × the second', third <= 1.1 * second)

await browser.close()
process.exit()
