// Runs in the page before the app: the phone around it.
import type { PushMessage } from '../../src/core/phone/bridge'
import { comeBack, goHome, isAway } from './apps'
import { showBand } from './band'
import { bridge } from './bridge'
import { playBrowser } from './browser'
import { pass, setClock } from './clock'
import { closeNewest } from './dialogs'
import { send } from './events'
import { mouseAsFinger } from './fingers'
import { continueHistory, limitHistory } from './history'
import { menu, openMenu, playMessenger } from './messenger'
import { openMiniProgram } from './miniProgram'
import { connect, playNetwork } from './network'
import { push } from './notifications'
import { showDesk, showPanel } from './panel'
import { allDeeds, change, deedsOf, device, isShell, isTest, type PhoneSettings } from './state'

/** The switches of the phone, for tests and for the panel. Deeds are listed oldest first. */
const phone = {
  /** the back key: closes what the phone shows, else the app hears of it */
  pressBack() {
    if (closeNewest()) return
    if (isShell) send('backKey', undefined)
    else history.back()
  },
  /** a push arrives; kinds as in `openLink` */
  push: (message: Partial<PushMessage>) => push({ title: 'Velmora', content: '您有一条新消息', ...message }),
  /** the member goes to the home screen */
  leave: goHome,
  /** … and returns */
  resume: comeBack,
  isAway,
  /** hours go by on its clock */
  pass,
  /** another app opens this one at an address */
  openedBy: (address: string) => send('newIntent', address),
  connect,
  /** how payments, shares and questions end from now on */
  set: (some: Partial<PhoneSettings>) => change(some),

  shared: () => deedsOf('shared'),
  launched: () => deedsOf('launched'),
  copied: () => deedsOf('copied'),
  saved: () => deedsOf('saved'),
  opened: () => deedsOf('opened'),
  paid: () => deedsOf('paid'),
  notified: () => deedsOf('notified'),
  /** all of these, in their order */
  deeds: allDeeds,
  /** the card that the messenger's own menu would share, and that menu */
  messengerCard: () => menu.card && { title: menu.card.title, link: menu.card.link },
  openMenu,
  openMiniProgram,
}

export type Phone = typeof phone

declare global {
  interface Window {
    phone: Phone
  }
}

const agents = {
  android: 'Mozilla/5.0 (Linux; Android 13; V2203A) AppleWebKit/537.36 (KHTML, like Gecko) Version/4.0 Chrome/120.0 Mobile Safari/537.36',
  ios: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_4 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148',
  messenger: 'Mozilla/5.0 (Linux; Android 13; V2203A) AppleWebKit/537.36 (KHTML, like Gecko) Version/4.0 Chrome/120.0 Mobile Safari/537.36 MicroMessenger/8.0.47',
  browser: 'Mozilla/5.0 (Linux; Android 13; V2203A) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/120.0 Mobile Safari/537.36',
}

function play() {
  window.phone = phone
  setClock()
  playNetwork()
  mouseAsFinger()
  continueHistory()
  limitHistory()
  Object.defineProperty(navigator, 'userAgent', { value: agents[device], configurable: true })
  if (isShell) {
    window.bridge = bridge
    showBand()
  } else playBrowser()
  if (device === 'messenger') playMessenger()
}

// a computer's window shows the phone in the middle and the panel beside it; tests want neither, unless they ask
const withPanel = !isTest || sessionStorage.getItem('sandboxPanel') === '1'
if (withPanel && self === top && innerWidth >= 700) showDesk()
else {
  play()
  if (withPanel && self === top) showPanel()
}
