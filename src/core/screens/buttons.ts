import { followPage } from './page'

const wordsIn = (nodes: NodeList) => [...nodes].find((one) => one instanceof Element && one.className === 'van-button__text')?.textContent

/** A button that sends shows a wheel in place of its words. To whoever can't see it, it is still called by them. */
export const keepButtonNames = () => followPage((changes) => {
  for (const { target, removedNodes, addedNodes } of changes) {
    if (!(target instanceof Element) || target.className !== 'van-button__content') continue
    const button = target.parentElement!
    const name = button.getAttribute('aria-label')
    const gone = wordsIn(removedNodes)
    if (gone && !name) button.setAttribute('aria-label', gone)
    else if (name && name === wordsIn(addedNodes)) button.removeAttribute('aria-label')
  }
})
