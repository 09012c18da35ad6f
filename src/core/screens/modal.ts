import { followVanished, returnTo, spotIn, startAtFirstWords } from './focus'
import { followPage } from './page'

/**
 * What a sheet, drawer or dialog is to whoever can't see it: it has a name, takes the focus, hides what lies below, and gives
 * the focus back. The kit puts them beside the app; this watches them come and go, whoever opens them.
 */
const isOpen = (one: HTMLElement) => one.style.display !== 'none' && !/-leave-/.test(one.className)

function nameOf(layer: Element) {
  const heading = layer.querySelector('h1, h2, h3, .van-picker__title, .van-action-sheet__header, .van-dialog__header')?.textContent?.trim()
  if (heading) return heading
  if (layer.matches('.van-action-sheet')) return '请选择'
  return layer.querySelector('img[alt]:not([alt=""])')?.getAttribute('alt') || (layer.textContent ?? '').trim().slice(0, 30)
}

/** What a question says below its title, such as the sum to be paid, is read out with it. The kit uses one dialog for all. */
function describe(layer: Element) {
  const message = layer.querySelector('.van-dialog__message--has-title')
  if (message) layer.setAttribute('aria-describedby', (message.id = 'asked'))
  else if (layer.matches('.van-dialog')) layer.removeAttribute('aria-describedby')
}

export function watchLayers(app: HTMLElement) {
  followVanished()
  let open: HTMLElement[] = []
  function look() {
    const before = open
    const now = [...document.querySelectorAll<HTMLElement>('[aria-modal=true]')].filter((one) => isOpen(one) && !app.contains(one))
    const added = now.filter((one) => !before.includes(one))
    open = [...before.filter((one) => now.includes(one)), ...added]
    // what slides away can't be reached any more
    for (const one of before) if (!now.includes(one)) one.inert = true
    const top = open.at(-1) ?? app
    for (const one of [app, ...open]) {
      one.inert = !one.contains(top)
      const ground = one.previousElementSibling
      if (ground instanceof HTMLElement && ground.matches('.van-overlay')) ground.inert = one.inert
    }
    for (const layer of added) {
      if (!layer.hasAttribute('aria-label')) layer.title = nameOf(layer)
      describe(layer)
      // what was wrong in there isn't any more, as it opens anew
      for (const field of layer.querySelectorAll('[aria-description]')) for (const mark of ['aria-invalid', 'aria-description']) field.removeAttribute(mark)
    }
    if (top.contains(document.activeElement)) return
    if (added.length) top.focus({ preventScroll: true })
    else if (open.length < before.length && !returnTo(spotIn(top))) {
      if (top === app) startAtFirstWords(app)
      else top.focus({ preventScroll: true })
    }
  }
  const each = new MutationObserver(look)
  followPage((changes) => {
    const besideApp = changes.filter(({ target }) => target === document.body)
    if (!besideApp.length) return
    const added = besideApp.flatMap(({ addedNodes }) => [...addedNodes]).filter((one) => one instanceof Element)
    // some stand in an element of their own
    for (const one of added) each.observe(one, { attributes: true, attributeFilter: ['style', 'class'], childList: true, subtree: !one.matches('[aria-modal]') })
    if (added.length || open.some((one) => !one.isConnected)) look()
  })
}
