import { button, make, show } from './glass'
import { isTest } from './state'

/** What the phone shows over the app and the back key closes, newest last. */
const open: (() => void)[] = []

/** Shows something until it is closed: by what it returns, or by the back key, which `closed` hears about. */
export function overlay(element: HTMLElement, closed: () => void = () => {}) {
  const before = document.activeElement
  element.tabIndex = -1
  element.onkeydown = (event) => {
    if (event.key !== 'Escape') return
    // the app below would go back, too
    event.stopPropagation()
    close()
  }
  show(element)
  // as on a phone, the app below can't be read meanwhile
  document.body.inert = true
  element.focus()
  const close = () => {
    if (!element.isConnected) return
    element.remove()
    open.splice(open.indexOf(close), 1)
    document.body.inert = open.length > 0
    if (before instanceof HTMLElement) before.focus({ preventScroll: true })
    closed()
  }
  open.push(close)
  return close
}

/** The back key closes what lies on top; false when nothing does. */
export function closeNewest() {
  const close = open.at(-1)
  close?.()
  return Boolean(close)
}

/** Pictures or a video over the whole phone, with a way out for whoever doesn't see them or has no finger. */
export function viewer(name: string, contents: HTMLElement[], closed: () => void) {
  const screen = make('div', 'viewer', button('关闭', () => close()), ...contents)
  screen.setAttribute('role', 'dialog')
  screen.ariaLabel = name
  const close = overlay(screen, closed)
  return close
}

/** A native dialog; index of the button, -1 when the back key closed it. */
export function ask(text: string, buttons: string[], title = ''): Promise<number> {
  return new Promise((resolve) => {
    const tapped = (i: number) => () => {
      resolve(i)
      close()
    }
    const box = make('div', 'dialog',
      title && make('b', '', title),
      make('p', '', text),
      make('footer', '', ...buttons.map((name, i) => button(name, tapped(i)))),
    )
    box.setAttribute('role', 'dialog')
    const close = overlay(make('div', 'veil', box), () => resolve(-1))
  })
}

/** A native sheet of buttons; -1 when it is closed. */
export function choose(buttons: string[], cancel?: string): Promise<number> {
  return new Promise((resolve) => {
    const tapped = (i: number) => () => {
      resolve(i)
      close()
    }
    const sheet = make('div', 'sheet', ...buttons.map((name, i) => button(name, tapped(i))), !!cancel && button(cancel, tapped(-1), 'cancel'))
    const veil = make('div', 'veil', sheet)
    veil.onclick = (event) => event.target === veil && close()
    const close = overlay(veil, () => resolve(-1))
  })
}

let said: HTMLElement | undefined
export function toast(text: string) {
  said?.remove()
  const mine = (said = make('div', 'toast', text))
  mine.setAttribute('role', 'alert')
  show(mine)
  // a busy machine that runs tests looks late
  setTimeout(() => mine.remove(), isTest ? 8000 : 2500)
}

let waiting: HTMLElement | undefined
export function showWaiting(text = '') {
  hideWaiting()
  waiting = show(make('div', 'veil clear', make('div', 'waiting', make('i', 'spinner'), text)))
}
export const hideWaiting = () => waiting?.remove()
