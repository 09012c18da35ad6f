/**
 * Each card of a list has the same buttons, "分享" or "申请售后", as each row of a form may have a photo to add. To whoever goes
 * from button to button without seeing the card or the row, its heading tells whose they are, together with what is marked
 * with the class `whose`: orders of one goods differ by who gets them.
 */
const cards = '.van-swipe-cell, article, [role=article], .van-cell'
const headings = 'h2, h3, h4, .van-cell__title'
const unnamed = 'button:not([aria-describedby])'

let count = 0
function tell(button: Element) {
  const words = new Set<Element>()
  const isToldBy = (one: Element) => one.contains(button) || button.contains(one) || [...words].some((word) => word.contains(one))
  for (let card = button.closest(cards); card; card = card.parentElement!.closest(cards)) {
    const marked = [...card.querySelectorAll('.whose')]
    const heading = card.querySelector(headings) ?? (marked.length ? null : card.querySelector('p, b'))
    for (const one of heading ? [heading, ...marked] : marked) if (!isToldBy(one)) words.add(one)
  }
  if (words.size) button.setAttribute('aria-describedby', [...words].map((one) => (one.id ||= `card-${++count}`)).join(' '))
}

/** Old phones show long lists and clocks: only what is new is looked at, once there is time. */
const whenIdle = (look: () => void) => ('requestIdleCallback' in window ? requestIdleCallback(look, { timeout: 2000 }) : setTimeout(look, 300))

export function tellCardsApart() {
  let added: Element[] = []
  function look() {
    // a heading may arrive after its buttons
    const places = new Set(added.map((one) => (one.isConnected ? (one.closest(cards) ?? one) : undefined)))
    added = []
    for (const place of places) {
      if (place?.matches(unnamed)) tell(place)
      place?.querySelectorAll(unnamed).forEach(tell)
    }
  }
  // sheets stand beside the app, and hold cards, too
  new MutationObserver((changes) => {
    const waits = added.length > 0
    for (const { addedNodes } of changes) for (const one of addedNodes) if (one instanceof Element) added.push(one)
    if (!waits && added.length) whenIdle(look)
  }).observe(document.body, { childList: true, subtree: true })
}
