import { front } from './answers'

const quick = 400 // ms
const near = 30 // px

/**
 * The screen or layer under the finger. The kit gives each opening of a sheet, drawer or dialog a z-index of its own; what
 * is replaced in place, such as a region's rows by its cities', says in `data-contents` what it holds.
 */
function surfaceOf(target: EventTarget | null): string {
  let element = target instanceof Element ? target : null
  const contents = element?.closest<HTMLElement>('[data-contents]')?.dataset.contents ?? ''
  while (element && getComputedStyle(element).position !== 'fixed') element = element.parentElement
  return contents + (element ? getComputedStyle(element).zIndex : String(front.value))
}

const nameOf = (button: Element) => button.getAttribute('aria-label') ?? button.textContent
/** "删除标签2" as "删除标签1" */
const kindOf = (button: Element) => nameOf(button)?.replace(/\d+/g, '')

/** The button under the finger: what it is called, how many of its kind there are, and where it stands. */
function buttonOf(target: EventTarget | null) {
  const button = target instanceof Element && target.closest('button, [role="button"]')
  if (!button) return undefined
  const kind = kindOf(button)
  const like = [...document.querySelectorAll('button, [role="button"]')].filter((one) => kindOf(one) === kind).length
  // a heart that was given is taken back by the same button
  const name = `${nameOf(button)} ${button.getAttribute('aria-pressed') ?? ''}`
  return { button, name, like, box: button.getBoundingClientRect() }
}
type Button = ReturnType<typeof buttonOf>

/**
 * Another button stands there by now, or the same one does something else: "取消关注" for "重点关注", the "删除" of the row
 * that has moved up.
 */
const hasChanged = (before: Button, now: Button, x: number, y: number) =>
  before && now && (before.name !== now.name || before.like > now.like || !before.button.isConnected) &&
  x >= before.box.left && x <= before.box.right && y >= before.box.top && y <= before.box.bottom

/** A sheet or dialog on its way in, or out: nobody has read yet what the button under the finger says. */
const isMoving = (target: EventTarget | null) =>
  target instanceof Element && /-(enter|leave)-/.test(target.closest('.van-popup, .van-overlay')?.className ?? '')

/**
 * What has just appeared doesn't take the second of two quick taps on one spot: it was meant for what was there before.
 * While that still slides in, it takes none there at all. Only taps are held back; scrolling and typing start at once.
 */
export function ignoreSecondTaps() {
  let last = { at: -Infinity, x: 0, y: 0, surface: '', button: undefined as Button }
  addEventListener('click', (event) => {
    // no finger: a key, or what a label passes on
    if (!event.isTrusted || !event.detail) return
    const { timeStamp: at, clientX: x, clientY: y } = event
    const isSecond = Math.hypot(x - last.x, y - last.y) < near && (at - last.at < quick || isMoving(event.target))
    const surface = surfaceOf(event.target)
    const button = buttonOf(event.target)
    if (isSecond && (surface !== last.surface || hasChanged(last.button, button, x, y))) {
      event.preventDefault()
      event.stopImmediatePropagation()
      // whoever goes on drumming still means what is gone
      last.at = at
    } else last = { at, x, y, surface, button }
  }, true)
}
