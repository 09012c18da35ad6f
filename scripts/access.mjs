// What somebody who can't see the screen, or can't hit small things, would stumble over: npm run access
//   npm run access -- wallet        only the screens whose name, path or folder holds this
//   npm run access -- --touch       also what takes a tap and is smaller than a finger
// Every screen opens in the sandbox; axe-core goes over it, and whatever answers a tap must be a button to a screen reader,
// or hold one whose tap reaches it. Fails when anything is found, or a screen doesn't open.
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { addressOf, go, memberOf } from './bench/taps.mjs'
import { openWorld } from './phone.mjs'
import { screens } from './screens.mjs'

/** Colours that this app was given: too pale, and not ours to change. Letters on their ground, and the screens that show them. */
const given = {
  '#ffffff on #ec262f': 'themeCenter',
  '#ffffff on #41b7fe': 'finalReport',
  '#ffffff on #13b29e': 'courseView',
  '#13b29e on #ffffff': 'courseList businessSchool course searchResult',
  '#ffbb17 on #ffffff': 'courseSelect courseSelect2',
  '#e37401 on #ffffff': 'courseSelect courseSelect2',
  '#539cf7 on #ffffff': 'courseSelect courseSelect2',
  '#fab349 on #ffffff': 'course',
  '#e62129 on #fff5f5': 'workbenchCuList',
  '#ff6700 on #fff2e8': 'workbenchCuList',
  '#999999 on #f3f3f3': 'workbenchCuList',
}
const isGiven = (rule, note, screen) => rule === 'color-contrast' && Boolean(given[note.split(':')[0]]?.split(' ').includes(screen))

/** Screens that open only from another one: where to begin, and what to tap. */
const ways = {
  memberDetail: ['/team', '.card [role=button]'],
  giveStars: ['/salesReward', 'text=送Velstar'],
}

const words = process.argv.slice(2)
const isTouch = words.includes('--touch')
const wanted = screens(words.find((word) => !word.startsWith('--')))
  .filter(({ isMoved }) => !isMoved)
  // the one that signs the member out comes last
  .toSorted((one, other) => Number(one.name === 'clearCache') - Number(other.name === 'clearCache'))

const { url, open, close } = await openWorld()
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
  const search = () => window.axe.run(document, {
    // what a frame shows is somebody else's page
    iframes: false,
    // a screen is a part of the app, which has its own frame; two fingers don't zoom here
    rules: { 'meta-viewport': { enabled: false }, region: { enabled: false }, 'heading-order': { enabled: false }, 'page-has-heading-one': { enabled: false },
      // keys reach what scrolls without that
      'scrollable-region-focusable': { enabled: false } },
    resultTypes: ['violations'],
  })
  /** [rule, place, note] of each */
  const told = ({ violations }) => violations.flatMap(({ id, nodes }) => nodes.flatMap(({ target, any, all, none }) => {
    const one = document.querySelector(target.flat().at(-1))
    const { fgColor, bgColor, contrastRatio } = any[0]?.data ?? {}
    if (one?.closest('[inert]')) return []
    return [[id, one ? placeOf(one) : String(target), contrastRatio ? `${fgColor} on ${bgColor}: ${contrastRatio}` : ([...any, ...all, ...none][0]?.message ?? '')]]
  }))
  /** until nothing has changed for a while: rows that have just arrived are measured before they are shown */
  const calm = () => new Promise((resolve) => {
    let quiet = setTimeout(resolve, 300)
    setTimeout(resolve, 5000)
    new MutationObserver(() => {
      clearTimeout(quiet)
      quiet = setTimeout(resolve, 300)
    }).observe(document, { attributes: true, childList: true, subtree: true })
  })
  // what fades in is pale for a moment: only what is found twice counts
  const times = new Map()
  for (let look = 0; look < 4 && (look < 2 || times.size); look++) {
    await calm()
    for (const one of new Map(told(await search()).map((found) => [String(found), found])).entries()) times.set(one[0], [one[1], (times.get(one[0])?.[1] ?? 0) + 1])
  }
  const found = [...times.values()].filter(([, count]) => count > 1).map(([one]) => one)

  const hears = (one) => window.tapped.has(one)
  for (const one of document.querySelectorAll('#content *, body > :not(#app-box) *')) {
    if (!hears(one) || !inSight(one) || one.matches(`${control}, label, .rich, .van-overlay, .van-cell:not(.van-cell--clickable), [class*=van-swipe-cell], .van-index-bar__sidebar, .van-swipe-item, .pad, .search`) || one.closest('[aria-hidden=true], [data-silent]')) continue
    // what a button in it doesn't answer itself reaches it
    const says = [...one.querySelectorAll(control)].some((inner) => !hears(inner)) || one.closest(control)
    if (!says) found.push(['no-button', placeOf(one), ''])
  }
  if (isTouch) {
    // what opens the mini program lies over a whole card, in its place; a text from the server answers for its links only
    const answers = (one) => (hears(one) && !one.matches('.cover, .rich')) || one.matches('a[href], input, textarea, select')
    /** what takes a tap on this place: a card's name leaves it to the card */
    const answererOf = (place) => {
      let one = place
      while (one && !answers(one)) one = one.parentElement
      return one
    }
    const finger = 44
    for (const one of document.querySelectorAll(control)) {
      if (!inSight(one) || one.matches(':disabled') || one.closest('[inert]')) continue
      const answerer = answererOf(one)
      if (!answerer) continue
      answerer.scrollIntoView({ block: 'center', inline: 'center', behavior: 'instant' })
      const { left, top, width, height } = answerer.getBoundingClientRect()
      const takes = (x, y) => {
        const hit = document.elementFromPoint(x, y)
        return hit && (answererOf(hit) === answerer || hit.closest('label')?.control === one)
      }
      /** how far it goes on through this place, in px */
      const reach = (x, y, dx, dy) => {
        let [back, on] = [0, 0]
        while (back < finger && takes(x - dx * (back + 1), y - dy * (back + 1))) back++
        while (on < finger && takes(x + dx * (on + 1), y + dy * (on + 1))) on++
        return back + on + 1
      }
      // other buttons may stand in it, also in its middle
      const places = [1 / 2, 1 / 6, 5 / 6].flatMap((across) => [1 / 2, 1 / 6, 5 / 6].map((down) => [left + width * across, top + height * down])).filter((at) => takes(...at))
      let size
      // edges lie between pixels
      const fits = ([x, y]) => (size = [reach(x, y, 1, 0), reach(x, y, 0, 1)]).every((px) => px >= finger - 1)
      if (places.length && !places.some(fits)) found.push(['small', placeOf(one), `${size.join(' x ')} px`])
    }
  }
  return found
}

const all = new Map()
let failures = 0
/** screens with given colours */
const pale = new Set()
async function visit(left, member) {
  const { page } = await open('/', { as: member, before: [noteTaps, axe], reducedMotion: 'reduce' })
  for (let screen = left.shift(); screen; screen = left.shift()) {
    const [address, tap] = ways[screen.name] ?? [addressOf(screen)]
    const isThere = () => page.evaluate((path) => decodeURIComponent(location.hash).startsWith(`#${path}`), screen.path)
    const settle = async () => {
      await page.waitForTimeout(100)
      await page.waitForLoadState('networkidle').catch(() => {})
    }
    await page.evaluate(go, { address, isResult: screen.isResult }).catch(() => {})
    await settle()
    if (tap) {
      await page.locator(tap).first().click({ timeout: 10_000 }).catch(() => {})
      await page.waitForURL(`**/#${screen.path}*`, { timeout: 10_000 }).catch(() => {})
      await settle()
    } else if (!(await isThere())) {
      // some open for whoever comes by a link, and for nobody else
      await page.goto('about:blank')
      await page.goto(`${url}/#${address}`, { timeout: 120_000 })
      await settle()
    }
    const found = (await isThere()) ? await page.evaluate(look, isTouch).catch((error) => [['not looked at', screen.name, error.message.split('\n')[0]]]) : [['not open', screen.name, '']]
    for (const [rule, place, note] of found) {
      if (isGiven(rule, note, screen.name)) {
        pale.add(screen.name)
        continue
      }
      failures++
      const key = `${rule}  ${place}  ${note}`
      all.set(key, (all.get(key) ?? new Set()).add(screen.name))
    }
  }
  await page.close()
}
for (const member of new Set(wanted.map(memberOf))) {
  const left = wanted.filter((one) => memberOf(one) === member)
  await Promise.all([visit(left, member), visit(left, member), visit(left, member)])
}
for (const [key, names] of [...all].toSorted(([one], [other]) => one.localeCompare(other)))
  console.log(`${key}  in ${[...names].slice(0, 4).join(' ')}${names.size > 4 ? ` and ${names.size - 4} more` : ''}`)
if (pale.size) console.log(`given colours, too pale  in ${[...pale].join(' ')}`)
console.log(`${wanted.length} screens, ${failures} findings`)
await close()
process.exit(failures ? 1 : 0)
