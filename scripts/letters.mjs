// Every screen with large letters on small phones, and what is cut, covered or out of reach there:
//   node scripts/letters.mjs [WORD]     only screens whose path, name or feature holds WORD
// Phones enlarge each text and its lines, and leave boxes as they are; the browser's text-size-adjust does the same.
import { addressOf, memberOf } from './bench/taps.mjs'
import { openWorld } from './phone.mjs'
import { screens } from './screens.mjs'

const sizes = [375, 320].flatMap((wide) => [100, 130, 160].map((letters) => ({ wide, letters })))

/** Runs in the page: sentences about texts and buttons that can't be read or reached. */
function faults() {
  const found = []
  const wide = innerWidth
  const main = document.querySelector('#content')
  const style = (node) => getComputedStyle(node)
  const name = (node) => {
    const file = node.closest('[class]')
    return `${node.tagName.toLowerCase()}.${String(file?.getAttribute('class') ?? '').trim().split(/\s+/).slice(0, 2).join('.')}`
  }
  const above = (node) => {
    const line = []
    for (let one = node; one && one !== document.body; one = one.parentElement) line.push(one)
    return line
  }
  const texts = []
  const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT)
  for (let node = walker.nextNode(); node; node = walker.nextNode()) {
    const words = node.data.trim()
    const parent = node.parentElement
    if (!words || !parent.checkVisibility({ opacityProperty: true, visibilityProperty: true }) || parent.closest('script, style, svg, textarea, .van-picker, .van-calendar, .van-swipe, .van-swipe-cell__right, [aria-hidden=true]')) continue
    const range = document.createRange()
    range.selectNodeContents(node)
    const boxes = [...range.getClientRects()].filter((box) => box.width > 1 && box.height > 1)
    if (!boxes.length) continue
    const line = above(parent)
    const em = parseFloat(style(parent).fontSize)
    let state = ''
    let scrolls = false
    for (const box of boxes) {
      // the letters themselves, without the room above and below them
      const pad = Math.max(0, (box.height - em) / 2)
      const ink = { left: box.left, right: box.right, top: box.top + pad, bottom: box.bottom - pad }
      for (const one of line) {
        const css = style(one)
        const rect = one.getBoundingClientRect()
        if (rect.width < 2 || rect.height < 2) { if (css.overflow !== 'visible') { state = 'hidden'; break } continue }
        if (css.webkitLineClamp !== 'none') break
        if (css.overflowX !== 'visible' && ink.right > rect.right + 1.5 || css.overflowX !== 'visible' && ink.left < rect.left - 1.5) {
          if (/auto|scroll/.test(css.overflowX)) { if (one.scrollWidth > one.clientWidth + 1) { scrolls = true; break } }
          else if (css.textOverflow === 'ellipsis') { state ||= 'shortened'; break }
          else { state = 'cut'; break }
        }
        if (/hidden|clip/.test(css.overflowY) && (ink.bottom > rect.bottom + 1.5 || ink.top < rect.top - 1.5)) { state = 'cut below'; break }
        if (/auto|scroll/.test(css.overflowY)) { if (one.scrollHeight > one.clientHeight) break }
      }
      if (!state && !scrolls && (ink.right > wide + 1 || ink.left < -1)) state = 'off the screen'
      // out of the button or tag that it stands on
      const ground = line.find((one) => { const css = style(one); return css.display !== 'inline' && (css.backgroundColor !== 'rgba(0, 0, 0, 0)' || css.borderTopWidth !== '0px' || css.backgroundImage !== 'none') })
      if (!state && !scrolls && ground) {
        const rect = ground.getBoundingClientRect()
        if (rect.height > 4 && (ink.right > rect.right + 1.5 || ink.left < rect.left - 1.5 || ink.bottom > rect.bottom + 2 || ink.top < rect.top - 2)) state = 'sticks out'
      }
    }
    if (state === 'hidden') continue
    if (state) found.push(`${state}: ${words.slice(0, 16).replace(/\s+/g, ' ')} <${name(parent)}>`)
    const clamp = line.find((one) => style(one).webkitLineClamp !== 'none')?.getBoundingClientRect()
    for (const box of boxes) {
      const pad = Math.max(0, (box.height - em) / 2)
      if (clamp && box.bottom - pad > clamp.bottom + 2) continue
      texts.push({ words, parent, left: box.left, right: box.right, top: box.top + pad, bottom: box.bottom - pad, state })
    }
  }
  // texts on top of each other, where the upper one is no layer of its own
  const layer = (node) => above(node).find((one) => /fixed|sticky/.test(style(one).position) || /auto|scroll/.test(style(one).overflowY) || one.matches('.van-popup, .van-overlay, .van-swipe-item, footer, header'))
  const layers = new Map()
  const layerOf = (node) => { if (!layers.has(node)) layers.set(node, layer(node)); return layers.get(node) }
  texts.sort((one, other) => one.top - other.top)
  for (let i = 0; i < texts.length; i++)
    for (let j = i + 1; j < texts.length && texts[j].top < texts[i].bottom; j++) {
      const [a, b] = [texts[i], texts[j]]
      if (a.state === 'shortened' || b.state === 'shortened') continue
      if (Math.min(a.right, b.right) - Math.max(a.left, b.left) > 2 && Math.min(a.bottom, b.bottom) - b.top > 2 && a.parent !== b.parent && layerOf(a.parent) === layerOf(b.parent))
        found.push(`on each other: ${a.words.slice(0, 12)} | ${b.words.slice(0, 12)} <${name(b.parent)}>`)
    }
  // buttons out of reach
  for (const button of document.querySelectorAll('button, a, [role=button], [role=tab], [role=radio], [role=checkbox], input')) {
    if (!button.checkVisibility({ opacityProperty: true, visibilityProperty: true })) continue
    const rect = button.getBoundingClientRect()
    if (rect.width < 3 || rect.height < 3 || button.closest('.van-swipe-cell__right, .van-overlay')) continue
    const line = above(button)
    const label = (button.getAttribute('aria-label') || button.innerText || button.placeholder || '').trim().slice(0, 12)
    const scroller = line.find((one) => /auto|scroll/.test(style(one).overflowX) && one.scrollWidth > one.clientWidth + 1)
    const slides = button.closest('.van-swipe')
    if (!scroller && !slides && (rect.right > wide + 1 || rect.left < -1)) found.push(`button off the screen: ${label} <${name(button)}>`)
    if (scroller && rect.left < wide && rect.right > wide + 4) found.push(`half in a row that scrolls: ${label} <${name(button)}>`)
    const x = (rect.left + rect.right) / 2
    const y = (rect.top + rect.bottom) / 2
    if (x > 0 && x < wide && y > 0 && y < innerHeight) {
      const top = document.elementFromPoint(x, y)
      const panes = line.slice(1).filter((one) => /auto|scroll|hidden/.test(style(one).overflowY)).map((one) => one.getBoundingClientRect())
      const seen = panes.every((box) => y > box.top && y < box.bottom && x > box.left && x < box.right)
      if (top && seen && !top.closest('.van-overlay, .van-popup, .van-dialog') && !button.contains(top) && !top.contains(button) && !top.closest('label')?.contains(button)) found.push(`button under something: ${label} <${name(button)}> under ${name(top)}`)
    }
  }
  for (const one of [document.scrollingElement, ...main.querySelectorAll('*')]) {
    const css = style(one)
    if (one.scrollWidth > one.clientWidth + 1 && one.clientHeight > 300 && (one === document.scrollingElement || /auto|scroll/.test(css.overflowX)) && one.checkVisibility()) found.push(`sideways: ${name(one)} by ${one.scrollWidth - one.clientWidth}`)
  }
  return [...new Set(found)]
}

const { open, close } = await openWorld()
const wanted = screens(process.argv[2]).filter(({ name }) => name !== 'clearCache')
await Promise.all([...new Set(wanted.map(memberOf))].map(async (member) => {
  const { page } = await open('/', { as: member })
  let underWay = 0
  page.on('request', () => underWay++)
  for (const end of ['requestfinished', 'requestfailed']) page.on(end, () => underWay--)
  const calm = async () => {
    for (let quiet = 0, rounds = 0; quiet < 3 && rounds < 80; quiet = underWay > 0 ? 0 : quiet + 1, rounds++) await page.waitForTimeout(50)
  }
  await page.waitForLoadState('networkidle')
  await page.evaluate(() => document.head.append(Object.assign(document.createElement('style'), { id: 'letters' })))
  for (const screen of wanted.filter((one) => memberOf(one) === member)) {
    await page.evaluate((address) => void (location.hash = address), addressOf(screen))
    await calm()
    const found = {}
    for (const { wide, letters } of sizes) {
      await page.evaluate((letters) => void (document.querySelector('#letters').textContent = `:root body { -webkit-text-size-adjust: ${letters}% !important }`), letters)
      await page.setViewportSize({ width: wide, height: wide === 320 ? 568 : 812 })
      // the app measures letters when the window changes
      await page.evaluate(() => dispatchEvent(new Event('resize')))
      await page.waitForTimeout(100)
      for (const fault of await page.evaluate(faults)) (found[fault] ??= []).push(`${wide}/${letters}`)
    }
    console.log([screen.path, ...Object.entries(found).map(([fault, at]) => `${fault}   ${at.join(' ')}`)].join('\n  '))
  }
  await page.close()
}))
await close()
process.exit()
