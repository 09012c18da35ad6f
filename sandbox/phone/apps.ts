import { overlay } from './dialogs'
import { send } from './events'
import { button, make } from './glass'

let back: (() => void) | undefined

/** Another app takes the screen. The member returns by its button or the back key; the app hears of it as on a phone. */
export function leaveTo(title: string, text = '', ...content: HTMLElement[]) {
  back?.()
  const screen = make('section', 'other', make('h1', '', title), make('p', '', text), ...content)
  if (!content.length) screen.append(button('返回 Velmora', () => comeBack()))
  back = overlay(screen, () => {
    back = undefined
    send('resume', undefined)
    document.dispatchEvent(new Event('visibilitychange'))
  })
}

/** The words of a document of the played servers, which hold a few lines each. */
function paperAt(address: string) {
  const paper = make('p', 'paper', address)
  void fetch(address).then((reply) => reply.text()).then((file) => {
    paper.textContent = [...file.matchAll(/^\((.*)\) Tj/gm)].map(([, line]) => line).join('\n') || address
  }, () => undefined)
  return paper
}

/** What stands at a web address: a page or a document of the played servers, to be read and answered; of any other the address. */
export function pageAt(address: string, leave: () => void) {
  if (!address.startsWith(`${location.origin}/servers/`)) return make('p', '', `${address}（外部网站，沙盒里只有它的地址）`)
  if (new URL(address).pathname.endsWith('.pdf')) return paperAt(address)
  const frame = make('iframe', '')
  frame.src = address
  frame.onload = () => {
    const page = frame.contentDocument!
    frame.title = page.title
    // the institution's links lead back into the app, which is still there behind its page
    if (address.includes('/institution/')) page.onclick = async (event) => {
      const link = (event.target as Element).closest('a')
      if (!link) return
      event.preventDefault()
      await fetch(link.href, { redirect: 'manual' })
      leave()
    }
  }
  return frame
}

/** The dialler, at an address such as "tel:400". */
export const dial = (address: string) => leaveTo('电话', `正在呼叫 ${address.replace('tel:', '')}`)

/** The browser opens over the app. */
export const browse = (title: string, address: string) => leaveTo(title, '', pageAt(address, comeBack), button('返回 Velmora', comeBack))

/** The phone's home screen, with the app's icon on it. */
export function goHome() {
  const icon = button('Velmora', () => comeBack(), 'icon')
  icon.prepend(make('i', '', 'V'))
  leaveTo('', '', icon)
}

export function comeBack() {
  back?.()
}

export const isAway = () => Boolean(back)
