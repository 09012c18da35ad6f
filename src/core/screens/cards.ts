/**
 * Each card of a list has the same buttons, "分享" or "申请售后", as each row of a form may have a photo to add. To whoever goes
 * from button to button without seeing the card or the row, its heading tells whose they are.
 */
export function tellCardsApart() {
  let count = 0
  let due: ReturnType<typeof setTimeout> | undefined
  function look() {
    due = undefined
    for (const card of document.querySelectorAll('#app-box :is(.van-swipe-cell, article, [role=article], .van-cell)')) {
      const heading = card.querySelector('h2, h3, h4, .van-cell__title') ?? card.querySelector('p, b')
      if (!heading) continue
      for (const button of card.querySelectorAll('button:not([aria-describedby])'))
        if (!heading.contains(button) && !button.contains(heading)) button.setAttribute('aria-describedby', (heading.id ||= `card-${++count}`))
    }
  }
  new MutationObserver(() => (due ??= setTimeout(look, 300))).observe(document.body, { childList: true, subtree: true })
}
