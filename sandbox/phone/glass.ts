import css from './phone.css?inline'

type Child = Node | string | false

/** Makes an element: `make('button', 'yes', 'Text')`. */
export function make<K extends keyof HTMLElementTagNameMap>(tag: K, name: string, ...children: Child[]) {
  const element = document.createElement(tag)
  element.className = name
  element.append(...children.filter((child) => child !== false))
  return element
}

export function button(text: string, tapped: () => void, name = '') {
  const element = make('button', name, text)
  element.onclick = tapped
  return element
}

const host = document.createElement('sandbox-phone')
const glass = host.attachShadow({ mode: 'open' })
glass.append(make('style', '', css))
document.documentElement.append(host)

/** Everything that the phone itself draws lies above the app, and its styles touch nothing there. */
export function show<E extends HTMLElement>(element: E): E {
  glass.append(element)
  return element
}

/** Runs once there is a page to act on. */
export function whenBuilt(work: () => void) {
  if (document.body) work()
  else addEventListener('DOMContentLoaded', work)
}
