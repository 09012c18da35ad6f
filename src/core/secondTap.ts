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

/**
 * What has just appeared doesn't take the second of two quick taps on one spot: it was meant for what was there before.
 * Only taps are held back; scrolling and typing start at once.
 */
export function ignoreSecondTaps() {
  let last = { at: -Infinity, x: 0, y: 0, surface: '' }
  addEventListener('click', (event) => {
    // no finger: a key, or what a label passes on
    if (!event.isTrusted || !event.detail) return
    const { timeStamp: at, clientX: x, clientY: y } = event
    const isSecond = at - last.at < quick && Math.hypot(x - last.x, y - last.y) < near
    const surface = surfaceOf(event.target)
    if (isSecond && surface !== last.surface) {
      event.preventDefault()
      event.stopImmediatePropagation()
      // whoever goes on drumming still means what is gone
      last.at = at
    } else last = { at, x, y, surface }
  }, true)
}
