/**
 * What a sheet, drawer or dialog is to whoever can't see it: it has a name, takes the focus, and hides what lies below. The
 * kit puts them beside the app; this watches them come and go, whoever opens them. `keepFocus` gives the focus back.
 */
const isOpen = (one: HTMLElement) => one.style.display !== 'none' && !/-leave-/.test(one.className)

function nameOf(layer: Element) {
  const heading = layer.querySelector('h1, h2, h3, .van-picker__title, .van-action-sheet__header')?.textContent?.trim()
  return heading || layer.querySelector('img[alt]:not([alt=""])')?.getAttribute('alt') || (layer.textContent ?? '').trim().slice(0, 30)
}

export function watchLayers(app: HTMLElement) {
  let open: HTMLElement[] = []
  function look() {
    const before = open
    open = [...document.querySelectorAll<HTMLElement>('[aria-modal=true]')].filter((one) => isOpen(one) && !app.contains(one))
    app.inert = open.length > 0
    for (const layer of open.filter((one) => !before.includes(one))) {
      if (!layer.hasAttribute('aria-label')) layer.title = nameOf(layer)
      if (!layer.contains(document.activeElement)) layer.focus({ preventScroll: true })
    }
  }
  const each = new MutationObserver(look)
  new MutationObserver((changes) => {
    const added = changes.flatMap(({ addedNodes }) => [...addedNodes]).filter((one) => one instanceof Element)
    // some stand in an element of their own
    for (const one of added) each.observe(one, { attributes: true, attributeFilter: ['style', 'class'], childList: true, subtree: !one.matches('[aria-modal]') })
    if (added.length || open.some((one) => !one.isConnected)) look()
  }).observe(document.body, { childList: true })
}
