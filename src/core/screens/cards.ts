import { lookAtRest } from './page'

/**
 * Each card of a list has the same buttons, "分享" or "申请售后", as each row of a form may have a photo to add. To whoever goes
 * from button to button without seeing the card or the row, its heading tells whose they are, together with what is marked
 * with the class `whose`: orders of one goods differ by who gets them.
 */
const cards = '.van-swipe-cell, article, [role=article], .van-cell'
const headings = 'h2, h3, h4, .van-cell__title'
/** a choice among radios is called as its row is */
const unnamed = 'button:not([aria-describedby]), [role=radiogroup]:not([aria-label], [aria-labelledby])'

let count = 0
function tell(button: Element) {
  const words = new Set<Element>()
  // buttons for photos say at their end which row they belong to
  const isToldBy = (one: Element) =>
    one.contains(button) || button.contains(one) || [...words].some((word) => word.contains(one)) || button.getAttribute('aria-label')?.endsWith(`，${one.textContent}`)
  for (let card = button.closest(cards); card; card = card.parentElement!.closest(cards)) {
    const marked = [...card.querySelectorAll('.whose')]
    const heading = card.querySelector(headings) ?? (marked.length ? null : card.querySelector('p, b'))
    for (const one of heading ? [heading, ...marked] : marked) if (!isToldBy(one)) words.add(one)
  }
  if (words.size) button.setAttribute(button.matches('button') ? 'aria-describedby' : 'aria-labelledby', [...words].map((one) => (one.id ||= `card-${++count}`)).join(' '))
}

/** A heading may arrive after its buttons: those without one are looked at again. Sheets stand beside the app, and hold cards, too. */
export const tellCardsApart = () => lookAtRest(() => document.querySelectorAll(unnamed).forEach(tell))
