import { nextTick } from 'vue'
import { firstWords, holderOf, letFocus } from './focus'

/** Reading goes on there; what still fades in takes no focus. */
export function readFrom(within: HTMLElement) {
  const words = firstWords(within)
  const start = words && holderOf(words)
  start?.focus({ preventScroll: true })
  if (start === document.activeElement) return
  letFocus(within)
  within.focus({ preventScroll: true })
}

/** `@click="readAdded(addRow)"`: reading goes on at the card that "添加…" brings to a form. It stands above the button. */
export async function readAdded(add: () => unknown) {
  const cards = () => [...document.querySelectorAll<HTMLElement>('main .van-cell-group, main .card')]
  const known = new Set(cards())
  add()
  await nextTick()
  const added = cards().find((one) => !known.has(one))
  if (added) readFrom(added)
}
