// What somebody who can't see the screen, or can't hit small things, would stumble over: npm run access
//   npm run access -- wallet        only the screens whose name, path or folder holds this
//   npm run access -- --touch       also what takes a tap and is smaller than a finger
// Every screen opens in the sandbox; axe-core goes over it, and whatever answers a tap must be a button to a screen reader,
// or hold one whose tap reaches it. It looks at the build in dist/. Fails when anything is found.
import { chromium } from '@playwright/test'
import { existsSync, readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { build, runnerImport } from 'vite'
import { addressOf, memberOf } from './bench/taps.mjs'
import { launchOptions } from './browser.mjs'
import { screens } from './screens.mjs'

const words = process.argv.slice(2)
const isTouch = words.includes('--touch')
const wanted = screens(words.find((word) => !word.startsWith('--')))
  // the one that signs the member out comes last
  .toSorted((one, other) => Number(one.name === 'clearCache') - Number(other.name === 'clearCache'))

if (!existsSync('dist/index.html')) await build({ logLevel: 'warn' })
const { module } = await runnerImport('/sandbox/serve.ts')
const { url, sandbox, close } = await module.serve()
const browser = await chromium.launch(launchOptions)
const axe = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8')

/** Keeps which elements answer a tap: browsers don't tell. */
function noteTaps() {
  window.tapped = new WeakSet()
  const add = EventTarget.prototype.addEventListener
  EventTarget.prototype.addEventListener = function (type, ...rest) {
    if (type === 'click' && this instanceof Element) window.tapped.add(this)
    return add.call(this, type, ...rest)
  }
}

/** In the page: what is wrong, as [rule, place, note]. */
async function look(isTouch) {
  const control = 'button, input, textarea, select, a[href], summary, [role=button], [role=link], [role=tab], [role=checkbox], [role=radio], [role=switch], [role=option], [role=menuitem], wx-open-launch-weapp'
  const placeOf = (one) => {
    const name = (node) => node.tagName.toLowerCase() + [...node.classList].slice(0, 2).map((word) => `.${word}`).join('')
    return `${one.parentElement ? name(one.parentElement) : ''} > ${name(one)} "${(one.innerText ?? '').replace(/\s+/g, ' ').slice(0, 24)}"`
  }
  const inSight = (one) => one.getClientRects().length && getComputedStyle(one).visibility === 'visible'
  const { violations } = await window.axe.run(document, {
    // a screen is a part of the app, which has its own frame; two fingers don't zoom here
    rules: { 'meta-viewport': { enabled: false }, region: { enabled: false }, 'heading-order': { enabled: false }, 'page-has-heading-one': { enabled: false },
      // keys reach what scrolls without that
      'scrollable-region-focusable': { enabled: false } },
    resultTypes: ['violations'],
  })
  const found = violations.flatMap(({ id, nodes }) => nodes.flatMap(({ target, any, all, none }) => {
    const one = document.querySelector(target.flat().at(-1))
    const { fgColor, bgColor, contrastRatio } = any[0]?.data ?? {}
    if (one?.closest('[inert]')) return []
    return [[id, one ? placeOf(one) : String(target), contrastRatio ? `${fgColor} on ${bgColor}: ${contrastRatio}` : ([...any, ...all, ...none][0]?.message ?? '')]]
  }))

  const hears = (one) => window.tapped.has(one)
  for (const one of document.querySelectorAll('#content *, body > :not(#app-box) *')) {
    if (!hears(one) || !inSight(one) || one.matches(`${control}, label, .rich, .van-overlay, .van-cell:not(.van-cell--clickable), .van-swipe-cell, .van-index-bar__sidebar, .van-swipe-item, .pad, .search`) || one.closest('[aria-hidden=true], [data-silent]')) continue
    // what a button in it doesn't answer itself reaches it
    const says = [...one.querySelectorAll(control)].some((inner) => !hears(inner)) || one.closest(control)
    if (!says) found.push(['no-button', placeOf(one), ''])
  }
  if (isTouch) {
    for (const one of document.querySelectorAll(control)) {
      if (!inSight(one) || one.matches(':disabled')) continue
      const { left, top, width, height } = one.getBoundingClientRect()
      if (top < 0 || top + height > innerHeight || left < 0 || left + width > innerWidth || !width) continue
      const [x, y] = [left + width / 2, top + height / 2]
      const takes = (dy) => {
        const hit = document.elementFromPoint(x, y + dy)
        return hit && (one.contains(hit) || hit.contains(one) && (hears(hit) || hit.matches('label')) || hit.closest('label')?.contains(one))
      }
      if (!takes(0)) continue
      let [up, down] = [0, 0]
      while (up < 22 && takes(-up - 1)) up++
      while (down < 22 && takes(down + 1)) down++
      if (up + down < 42) found.push(['small', placeOf(one), `${up + down + 1} px high`])
    }
  }
  return found
}

const all = new Map()
let failures = 0
async function visit(left, member) {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 }, hasTouch: true, isMobile: true, locale: 'zh-CN', timezoneId: 'Asia/Shanghai', reducedMotion: 'reduce' })
  const page = await context.newPage()
  await page.addInitScript((login) => Object.assign(localStorage, login), sandbox.signIn(Number(member)))
  await page.addInitScript(noteTaps)
  await page.addInitScript(axe)
  await page.goto(url)
  for (let screen = left.shift(); screen; screen = left.shift()) {
    await page.evaluate((address) => void (location.hash = address), addressOf(screen)).catch(() => {})
    await page.waitForTimeout(100)
    await page.waitForLoadState('networkidle').catch(() => {})
    await page.waitForTimeout(400)
    const found = await page.evaluate(look, isTouch).catch((error) => [['not looked at', screen.name, error.message.split('\n')[0]]])
    for (const [rule, place, note] of found) {
      const key = `${rule}  ${place}  ${note}`
      all.set(key, (all.get(key) ?? new Set()).add(screen.name))
    }
    failures += found.length
  }
  await context.close()
}
for (const member of new Set(wanted.map(memberOf))) {
  const left = wanted.filter((one) => memberOf(one) === member)
  await Promise.all([visit(left, member), visit(left, member), visit(left, member)])
}
for (const [key, names] of [...all].toSorted(([one], [other]) => one.localeCompare(other)))
  console.log(`${key}  in ${[...names].slice(0, 4).join(' ')}${names.size > 4 ? ` and ${names.size - 4} more` : ''}`)
console.log(`${wanted.length} screens, ${failures} findings`)
await browser.close()
close()
process.exit(failures ? 1 : 0)
