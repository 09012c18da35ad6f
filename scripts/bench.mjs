// How fast the app is for somebody with an old phone, beside the least that such a page can be: npm run bench
//   npm run bench -- scrolling filter    only these figures, by their names below
//   npm run bench -- wallet              only from a tap to the finished screen, each screen whose name, path or folder holds this
//   npm run bench -- scrolling --beside ../before/dist    the same for another build, in turns
//   npm run bench -- scrolling --built   as dist/ is, without building it anew
// Everything cold, medians of several runs. Figures are worth comparing within one run only: what else this machine does
// changes them several times over. They are for people; only the size fails a build.
import { chromium } from '@playwright/test'
import { cpus, loadavg } from 'node:os'
import * as vite from 'vite'
import { heapAfter } from './bench/openScreens.mjs'
import { slow4G, withPhone } from './bench/phone.mjs'
import { certificate, serve } from './bench/server.mjs'
import { tapTimes } from './bench/taps.mjs'
import { launchOptions } from './browser.mjs'
import { productSize, screenLimit, screenSizes, sizeLimit, startSize } from './size.mjs'

const floorFolder = 'node_modules/.cache/bench/floor'
const distributor = 10000002

const given = process.argv.slice(2)
const beside = given.includes('--beside') ? given[given.indexOf('--beside') + 1] : undefined
const words = given.filter((word) => !word.startsWith('--') && word !== beside)

/** As it ships: loading the played servers has told this process that it is for developing. */
function build(more) {
  process.env.NODE_ENV = 'production'
  return vite.build({ logLevel: 'error', ...more })
}

if (!given.includes('--built')) await build()
const browser = await chromium.launch(launchOptions)
const apps = []
for (const dist of ['dist', beside].filter(Boolean)) apps.push({ dist, ...(await serve(browser, dist)) })
const [app] = apps

const median = (numbers) => numbers.toSorted((a, b) => a - b)[numbers.length >> 1]
const report = (what, figure, limit, fine) => console.log(`${fine ? '  ' : '✗ '}${what.padEnd(52)}${figure.padStart(34)}   limit ${limit}`)

/** Each build in turn, so that a busy moment of this machine meets all of them. */
async function inTurns(builds, runs, measure) {
  const all = builds.map(() => [])
  for (let i = 0; i < runs; i++) for (const [at, one] of builds.entries()) all[at].push(await measure(one))
  return all
}
async function time(what, limit, runs, measure) {
  const [now, before] = (await inTurns(apps, runs, measure)).map(median)
  report(what, `${now.toFixed(0)} ms${before === undefined ? '' : ` (the other: ${before.toFixed(0)} ms)`}`, `${limit} ms`, now <= limit)
}

/** First goods for a visitor, and how far things have moved. */
const open = (network) => ({ url }) =>
  withPhone(browser, { network }, async (page) => {
    await page.goto(url)
    const at = await (await page.waitForFunction(() => window.goodsAt)).jsonValue()
    await page.waitForLoadState('networkidle')
    return { at, shift: await page.evaluate(() => window.shift) }
  })
let floor
/** The faster the machine, the nearer to the floor, which weighs less there: the build before tells more. */
const toFloor = 0.8
/** medians of one build differ by so much */
const noise = 1.05
async function firstGoods(what, network, runs) {
  if (!floor) {
    await build({ root: 'scripts/bench', configFile: 'vite.config.ts', publicDir: false, build: { outDir: `../../${floorFolder}`, emptyOutDir: true } })
    floor = await serve(browser, floorFolder)
  }
  const all = await inTurns([floor, ...apps], runs, open(network))
  const [least, now, before] = all.map((list) => median(list.map(({ at }) => at)))
  const others = before === undefined ? '' : `; the other ${before.toFixed(0)}`
  report(what, `${(now / least).toFixed(2)} × the floor (${now.toFixed(0)} : ${least.toFixed(0)} ms${others})`, `${toFloor} × the floor${before === undefined ? '' : ', and the other'}`, now <= toFloor * least && now <= (before ?? now) * noise)
  const shift = Math.max(...all[1].map((one) => one.shift))
  report('how far things move meanwhile', shift.toFixed(3), '0.02', shift <= 0.02)
}

/** Splits and checks the lines of a thousand customers, just pasted. */
async function checkLines() {
  const lib = { entry: 'src/import/lines/lines.ts', formats: ['iife'], name: 'lines' }
  const [{ output }] = await build({ configFile: false, publicDir: false, build: { write: false, lib } })
  return withPhone(browser, {}, async (page) => {
    await page.addScriptTag({ content: output[0].code })
    return page.evaluate(() => {
      const text = Array.from({ length: 1000 }, (_, i) => `浙江省杭州市余杭区良渚街道玉鸟路${i + 1}号，陈桂芳，${13800000000 + i}，1`).join('\n')
      const start = performance.now()
      const { items } = window.lines.checkLines(window.lines.splitLines(text), { most: 300 })
      return items.length === 1000 ? performance.now() - start : Infinity
    })
  })
}

const signedIn = ({ sandbox }, more) => ({ login: sandbox.signIn(distributor), ...more })

/** Scrolls as a thumb does; the longest frame. First through all of it, as `pages` arrive. */
const scrollFrame = (screen, row, pages) => (one) =>
  withPhone(browser, signedIn(one, { slower: 6 }), async (page) => {
    await page.goto(`${one.url}#/${screen}`)
    await page.locator(row).first().waitFor()
    const area = page.locator('.area').last()
    for (let i = 0; i < pages; i++) await area.evaluate((element) => element.scrollTo(0, element.scrollHeight)).then(() => page.waitForTimeout(60))
    await page.waitForTimeout(1000)
    return area.evaluate(async (element) => {
      let longest = 0
      let last = await new Promise(requestAnimationFrame)
      for (let frame = 0; frame < 200; frame++) {
        element.scrollBy(0, frame < 100 ? -60 : 60)
        const now = await new Promise(requestAnimationFrame)
        longest = Math.max(longest, now - last)
        last = now
      }
      return longest
    })
  })

/** From doing something to the paint after `there` can be found. */
const until = (page, act, there) =>
  page.evaluate(async ([act, there]) => {
    const from = performance.now()
    if (act.startsWith('#')) location.hash = act
    else [...document.querySelectorAll('button')].find((button) => button.textContent === act).click()
    while (!document.querySelector(there)) await new Promise(requestAnimationFrame)
    await new Promise((painted) => requestAnimationFrame(() => setTimeout(painted)))
    return performance.now() - from
  }, [act, there])

const openFilter = (one) =>
  withPhone(browser, signedIn(one), async (page) => {
    await page.goto(`${one.url}#/order`)
    await page.locator('article').first().waitFor()
    await page.waitForLoadState('networkidle')
    return until(page, '筛选', '.drawer .chip')
  })

/** The home tab, after a look at another one. */
const comeHome = (one) =>
  withPhone(browser, signedIn(one, { network: slow4G }), async (page) => {
    await page.goto(`${one.url}#/home/homePage`)
    await page.waitForFunction(() => window.goodsAt)
    await page.waitForLoadState('networkidle')
    await until(page, '#/home/ucenter', 'main')
    await page.waitForLoadState('networkidle')
    return until(page, '#/home/homePage', 'main article')
  })

/** From a tap on the home page, once that is quiet, to the finished list of orders, on a phone that has never had the app. */
const firstOrders = (one) =>
  withPhone(browser, signedIn(one, { network: slow4G }), async (page) => {
    await page.goto(one.url)
    await page.waitForLoadState('networkidle')
    return until(page, '#/order', 'main article .who')
  })

const figures = {
  size() {
    const size = startSize()
    report('scripts and styles before the first goods', `${size.toFixed(1)} KB`, `${sizeLimit} KB`, size <= sizeLimit)
    const [largest] = screenSizes()
    report('the most that one screen loads', `${largest.size.toFixed(1)} KB (${largest.name})`, `${screenLimit} KB`, largest.size <= screenLimit)
    console.log(`  an installation ships ${productSize().toFixed(1)} MB`)
  },
  goods: () => firstGoods('first goods, a visitor', undefined, 9),
  goods4G: () => firstGoods('the same on slow 4G', slow4G, 5),
  home: () => time('back on the home tab, slow 4G', 300, 5, comeHome),
  async lines() {
    const checks = []
    for (let i = 0; i < 5; i++) checks.push(await checkLines())
    report('1,000 pasted lines, split and checked', `${median(checks).toFixed(0)} ms`, '100 ms', median(checks) <= 100)
  },
  scrolling: () => time('2,000 orders, processor 6 × slower: longest frame', 100, 5, scrollFrame('order', 'article', 100)),
  categories: () => time('goods by category, the same', 100, 5, scrollFrame('home/homeGoods', '.list img', 5)),
  filter: () => time('the filters of the orders open', 350, 5, openFilter),
  async orders() {
    const secure = certificate()
    if (!secure) return console.log('  first opening of orders: not measured, as openssl is missing')
    const modern = new Map()
    for (const one of apps) modern.set(one, await serve(browser, one.dist, secure))
    await time('first opening of orders, slow 4G, HTTP/2', 1500, 5, (one) => firstOrders(modern.get(one)))
  },
  async taps() {
    const taps = (await tapTimes(browser, app)).filter(({ ms }) => ms).toSorted((a, b) => a.ms - b.ms)
    const middle = median(taps.map(({ ms }) => ms))
    const slowest = taps.at(-1)
    report(`from a tap to the finished screen, ${taps.length} screens: median`, `${middle.toFixed(0)} ms`, '90 ms', middle <= 90)
    report('the same: slowest', `${slowest.ms.toFixed(0)} ms (${slowest.name})`, '500 ms', slowest.ms <= 500)
  },
  async memory() {
    const [early, late] = await heapAfter(browser, [20, 100])
    report('memory after 100 screens', `${(late / early).toFixed(2)} × that after 20 (${(late / 1e6).toFixed(1)} MB)`, '1.1 × that after 20', late <= 1.1 * early)
  },
}

const [screen] = words.filter((word) => !(word in figures))
if (screen) for (const { name, ms, at } of await tapTimes(browser, app, screen)) console.log(name.padEnd(30), ms === undefined ? `leads to ${at}` : `${ms.toFixed(0)} ms`)
else for (const [name, measure] of Object.entries(figures)) if (!words.length || words.includes(name)) await measure()

const [load] = loadavg()
if (load > cpus().length) console.log(`  This machine had other work (load ${load.toFixed(0)} on ${cpus().length} processors): ms are too many, what is compared holds.`)
await browser.close()
process.exit()
