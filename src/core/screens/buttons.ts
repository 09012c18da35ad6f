import { followPage } from './page'

/** Buttons at work, and whether they have their name from here. */
const named = new WeakMap<Element, boolean>()

/** A button that sends shows a wheel in place of its words. Whoever can't see it still hears them, and that it can't be pressed now. */
export const keepButtonNames = () => followPage((changes) => {
  for (const { target, removedNodes } of changes) {
    if (!(target instanceof Element) || target.className !== 'van-button__content') continue
    const button = target.parentElement!
    const gone = [...removedNodes].find((one) => one instanceof Element && one.className === 'van-button__text')?.textContent
    if (!target.querySelector('.van-button__text')) {
      if (!gone) continue
      named.set(button, !button.hasAttribute('aria-label'))
      if (named.get(button)) button.setAttribute('aria-label', gone)
      button.setAttribute('aria-disabled', 'true')
    } else if (named.has(button)) {
      if (named.get(button)) button.removeAttribute('aria-label')
      button.removeAttribute('aria-disabled')
      named.delete(button)
    }
  }
})
