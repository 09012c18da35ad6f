import { front } from './answers'
import { followPage, isScrolling } from './page'

/**
 * Whoever goes by what is read out is led back to where they were: after a layer, and on a screen that they return to. So the
 * app and each layer over it know what was last pressed or reached in them; some phones give no focus to what is pressed.
 */
const spots = new Map<Element, { spot: HTMLElement; screen: typeof front.value }>()
const areaOf = (one: Element) => one.closest('[aria-modal=true]') ?? document.querySelector('#app-box')
function remember({ target }: Event) {
  // what asks the phone for a file is pressed by the app, unseen
  const one = target instanceof Element ? target.closest<HTMLElement>('button, a, input:not([hidden]), textarea, [tabindex]') : undefined
  const area = one && areaOf(one)
  if (one && area && one !== area) spots.set(area, { spot: one, screen: front.value })
}
addEventListener('focusin', remember, true)
addEventListener('click', remember, true)

export const spotIn = (area: Element) => spots.get(area)?.spot
/** Whether nobody has gone elsewhere since it was pressed. */
export const isLastPressed = (one: Element) => spotIn(areaOf(one)!) === one

/** Lets something take the focus that takes none by itself: words, or a row that leads on only once its price is known. */
export function letFocus(one: HTMLElement) {
  if (!one.hasAttribute('tabindex') && one.tabIndex < 0) one.tabIndex = -1
}

/** Whether reading goes on there. A field would bring up the keyboard again. */
export function returnTo(spot?: HTMLElement) {
  if (!spot?.getClientRects().length || spot.matches('input, textarea')) return false
  letFocus(spot)
  spot.focus({ preventScroll: true })
  return document.activeElement === spot
}

/** What a button is called; two in a list may be called alike. */
const nameOf = (one: Element) => one.getAttribute('aria-label') ?? one.textContent
const alike = (within: Element, name: string | null) => [...within.querySelectorAll<HTMLElement>('button, a, [role=button]')].filter((one) => nameOf(one) === name)

/** Finds what was pressed in an area again once the area was built anew: `const find = findAgain(main, spot)` before, `find(main)` after. */
export function findAgain(within: Element, spot: HTMLElement) {
  const name = nameOf(spot)
  const nth = alike(within, name).indexOf(spot)
  return (anew: Element) => alike(anew, name)[Math.max(nth, 0)]
}

type Find = () => HTMLElement | undefined
let again = 0
let awaited: { find: Find; from?: Element; until: number } | undefined
/** Reading goes on there once it has come, unless somebody has gone on from where it rests by then. */
export const goOnAt = (find?: Find, from?: Element) => void (awaited = find && { find, from, until: Date.now() + 10_000 })
function goOnAtAwaited() {
  clearTimeout(again)
  if (!awaited) return
  if (isScrolling()) return void (again = window.setTimeout(goOnAtAwaited, 300))
  const { find, from, until } = awaited
  const isStill = Date.now() < until && (isAtStart() || document.activeElement === from)
  const spot = isStill ? find() : undefined
  if (!isStill || returnTo(spot)) awaited = undefined
  // rows are measured before they can be seen
  else if (spot) again = window.setTimeout(goOnAtAwaited, 50)
}

/** For layers within a screen: `const back = keepFocus()` before one opens, `back()` after. */
export function keepFocus() {
  const before = document.activeElement
  return () => {
    if (before instanceof HTMLElement && before !== document.body) returnTo(before)
  }
}

/** In this page, that is: what the browser knows of itself outlives a page that is loaded anew. */
let isTouched = false
for (const type of ['pointerdown', 'keydown']) addEventListener(type, () => (isTouched = true), { capture: true, once: true })

/** Browsers draw a ring around what is focused before anybody has touched the page: it would greet whoever opens the app. */
function hideRing(target: HTMLElement) {
  target.style.outline = 'none'
  target.addEventListener('blur', () => (target.style.outline = ''), { once: true })
}

/** From a field whose words are sent off, so that the keyboard goes; reading goes on beside it. */
export function leaveFieldTo(one: HTMLElement) {
  // a field's successor would be given the ring, though somebody typed with their fingers
  hideRing(one)
  one.focus({ preventScroll: true })
}

export function firstWords(within: Element, isMeant: (one: Element) => boolean = () => true) {
  const texts = document.createTreeWalker(within, NodeFilter.SHOW_TEXT)
  while (texts.nextNode()) {
    const one = texts.currentNode.parentElement
    if (texts.currentNode.textContent?.trim() && one?.getClientRects().length && !one.closest('[aria-hidden=true], [inert]') && isMeant(one)) return one
  }
  return undefined
}

/** What takes the focus for some words: the button or title that they stand in; among tabs the chosen one. */
export function holderOf(words: HTMLElement) {
  const holder = words.closest('[role=tablist]')?.querySelector<HTMLElement>('[aria-selected=true]') ?? words.closest<HTMLElement>('button, a, [role=button], h1') ?? words
  letFocus(holder)
  return holder
}

/**
 * What stands behind something that has vanished, else before it, else around it. Never a button that has come in its place:
 * after "取消订单" that is "删除", and whoever presses once more means neither.
 */
function heirOf({ target, nextSibling }: MutationRecord, changes: MutationRecord[]) {
  const added = new Set(changes.flatMap(({ addedNodes }) => [...addedNodes]))
  const isMeant = (one: Element) => !added.has(one.closest('button')!)
  const next = nextSibling?.parentNode === target ? nextSibling : null
  const wordsOf = (one: Node) => (one instanceof HTMLElement ? firstWords(one, isMeant) : undefined)
  for (let one: Node | null = next; one; one = one.nextSibling) if (wordsOf(one)) return wordsOf(one)
  for (let one = next ? next.previousSibling : target.lastChild; one; one = one.previousSibling) if (wordsOf(one)) return wordsOf(one)
  for (let one = target.parentElement; one; one = one.parentElement) if (wordsOf(one)) return wordsOf(one)
  return undefined
}

/** Finds what was pressed once the part that has vanished with it is there again: "重试" comes back where that has failed, too. Another row's button is another one. */
function findReturned(target: Element, { removedNodes }: MutationRecord, spot: HTMLElement): Find {
  const gone = [...removedNodes].find((one) => one.contains(spot))!.textContent
  const others = new Set(target.children)
  const isBack = (part: Element) => part.textContent === gone && !others.has(part)
  return () => alike(target, nameOf(spot)).find((one) => [...target.children].some((part) => part.contains(one) && isBack(part)))
}

/** A row may vanish with what was pressed in it: it was deleted, or belongs under another tab now. Reading goes on beside it. */
export function followVanished() {
  followPage((changes) => {
    goOnAtAwaited()
    for (const [area, { spot, screen }] of spots) {
      if (!area.isConnected) spots.delete(area)
      // another screen has its own beginning, and lists take away what was scrolled far out of sight
      if (spot.isConnected || !area.isConnected || screen !== front.value || isScrolling()) continue
      const change = changes.find(({ removedNodes }) => [...removedNodes].some((one) => one.contains(spot)))
      const target = change?.target as Element | undefined
      if (!change || !target?.isConnected) continue
      const findSame = findReturned(target, change, spot)
      // the whole screen was loaded anew, or nothing else stands there
      const words = target.matches('main') ? undefined : heirOf(change, changes)
      if (!words) {
        if (document.activeElement === document.body) startAtFirstWords(area)
        goOnAt(findSame)
        continue
      }
      if (!area.contains(words)) continue
      const heir = holderOf(words)
      spots.set(area, { spot: heir, screen })
      if (document.activeElement !== document.body) continue
      heir.focus({ preventScroll: true })
      goOnAt(findSame, heir)
    }
  })
}

let beginning: Element | undefined
/** Nobody has gone on from where reading began, which may have vanished with the grey lines of what was loading. */
export const isAtStart = () => [beginning, document.body].includes(document.activeElement ?? undefined)

/**
 * A new screen is read out from its first words on: its title, or what stands first where it has none. Some arrive late;
 * whoever has gone somewhere by then stays there. Returns what gives up waiting.
 */
export function startAtFirstWords(within: Element) {
  const begun = document.activeElement
  const waiting = new MutationObserver(lookSoon)
  let frame = 0
  // what is in sight is known for nothing once it is painted; asked for earlier, an unfinished screen is laid out for it
  function lookSoon() {
    frame ||= requestAnimationFrame(() => setTimeout(look))
  }
  function look() {
    if (!frame) return
    frame = 0
    // a sheet from which the screen was opened takes what was pressed in it along
    const isStill = [begun, document.body].includes(document.activeElement!)
    // without a title, the bar's first words are those of a button
    const begins = within.querySelector('header > h1[aria-hidden]') ? within.querySelector('main') : within
    const words = isStill && begins ? firstWords(begins) : undefined
    if (!words && isStill) return
    stop()
    const target = words && holderOf(words)
    beginning = target
    // the title that stood there may have had it already: of the new words nothing would be heard
    if (target === begun) target?.blur()
    target?.focus({ preventScroll: true })
    if (target && !isTouched) hideRing(target)
  }
  function stop() {
    waiting.disconnect()
    cancelAnimationFrame(frame)
    frame = 0
  }
  waiting.observe(within, { childList: true, subtree: true, characterData: true })
  lookSoon()
  return stop
}
