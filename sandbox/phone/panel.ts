import type { PushMessage } from '../../src/core/phone/bridge'
import type { Phone } from '.'
import { china } from './clock'
import { button, make, show, whenBuilt } from './glass'
import { openMenu } from './messenger'
import { behindCode } from './miniProgram'
import { change, device, kept, settings, type Device, type PhoneSettings } from './state'

const servers = `${location.origin}/servers/sandbox/`
const tell = (call: string, body: object) =>
  fetch(servers + call, { method: 'POST', headers: { 'Content-Type': 'application/json', Authorization: localStorage.getItem('token') ?? '' }, body: JSON.stringify(body) })
    .then((reply) => reply.json() as Promise<{ data: { token: string; refreshToken: string } }>)

const picture = (address: string) => `${location.origin}/servers/pictures/${address}.png`
const pushes: Record<string, PushMessage> = {
  'a screen': { title: '订单有新进展', content: '点击查看您的订单', urlType: 1, linkUrl: '/order' },
  'a web page': { title: '葡萄怎么挑、怎么存、怎么讲', content: '一分钟看完', urlType: 2, linkUrl: `${location.origin}/servers/pictures/lessons/301.html?alone=1` },
  'the mini program': { title: '今日爆品', content: '今天的好果子都在这里', urlType: 3, linkUrl: 'pages/index/index/index' },
  'pictures': { title: '新品图集', content: '点击查看', urlType: 4, linkUrl: ['水蜜桃', '哈密瓜', '樱桃'].map((name) => picture(`goods/${name}`)).join() },
}

/** Switches for whoever tries the app. `app` is the window in which it runs. */
function panel(app: () => Window) {
  const phone = () => (app() as Window & { phone?: Phone }).phone
  /** what a scanned code opens is no page of the app */
  const isElsewhere = () => app().location.pathname !== location.pathname
  const restart = (hash = app().location.hash) => {
    if (isElsewhere()) return app().location.assign(`${location.pathname}#/`)
    app().location.hash = hash
    app().location.reload()
  }

  const row = (label: string, ...controls: HTMLElement[]) => make('label', 'row', make('span', '', label), ...controls)
  function select<T extends string>(choices: Record<T, string>, chosen: T | '', changed: (choice: T) => void) {
    const box = make('select', '')
    for (const [value, text] of Object.entries<string>(choices)) box.add(new Option(text, value, false, value === chosen))
    box.onchange = () => changed(box.value as T)
    return box
  }
  const setting = <K extends 'payment' | 'share' | 'access'>(key: K, choices: Record<PhoneSettings[K], string>) => {
    const box = select(choices, settings[key], (choice) => {
      change({ [key]: choice })
      phone()?.set({ [key]: choice })
    })
    // what the phone's owner answers or allows there shows here, too
    setInterval(() => (box.value = { ...settings, ...(JSON.parse(kept('sandboxPhone') ?? '{}') as Partial<PhoneSettings>) }[key]), 400)
    return box
  }

  const members = select<string>({ '': 'Visitor' }, '', async (id) => {
    localStorage.clear()
    if (id) {
      const { token, refreshToken } = (await tell('signIn', { peopleId: Number(id) })).data
      Object.assign(localStorage, { token, refreshToken })
    }
    restart('#/')
  })
  interface Somebody { id: number; name: string; special: string }
  const introduced = ({ id, name, special }: Somebody) => `${id} ${name}${special && ` · ${special}`}`
  const listMembers = () => fetch(`${servers}people`).then((reply) => reply.json()).then(({ data }: { data: Somebody[] }) => {
    members.length = 1
    for (const one of data) members.add(new Option(introduced(one), String(one.id)))
    signedIn = undefined
  })
  void listMembers()
  /** Whoever signs in inside the app, or takes another name, shows here, too. */
  let signedIn: string | undefined
  setInterval(async () => {
    const token = localStorage.getItem('token')
    const now = `${token} ${localStorage.getItem('user')}`
    if (now === signedIn || members.length < 2) return
    signedIn = now
    const { data } = (await fetch(`${servers}who`, { headers: token ? { Authorization: token } : {} }).then((reply) => reply.json())) as { data: Somebody | null }
    const id = data ? String(data.id) : ''
    const known = [...members.options].find((one) => one.value === id)
    if (data && known) known.text = introduced(data)
    else if (data) members.add(new Option(introduced(data), id))
    members.value = id
    if (!data) return
    // after signing out, the messenger still knows whose phone it is
    change({ owner: data.id })
    phone()?.set({ owner: data.id })
  }, 400)

  /** somebody else, who is no member, holds their phone over the code that the app shows */
  function scan() {
    const code = [...app().document.images].filter((one) => one.checkVisibility() && behindCode(one.src)).at(-1)
    if (!code) return alert('There is no code on the screen that this phone can read. Open a poster first: 我的 → 邀请入驻 → 去邀约')
    const found = behindCode(code.src)!
    // one that leads into the mini program leaves the app's own member where they are
    if ('page' in found) return phone()?.openMiniProgram(found.page)
    localStorage.clear()
    // who scans does so in the messenger, which opens the page in its own browser
    sessionStorage.setItem('sandboxDevice', 'messenger')
    phones.value = 'messenger'
    app().location.href = found.address
  }

  const phones = select<Device>({ android: 'Android', ios: 'iPhone', messenger: "Messenger's browser", browser: 'Browser' }, device, (name) => {
    sessionStorage.setItem('sandboxDevice', name)
    restart()
  })

  const day = make('input', '')
  day.type = 'date'
  const dayAt = (moment: number) => new Date(moment + china).toISOString().slice(0, 10)
  /** time runs on in the app, not on pages outside it, or while it loads */
  let now = window.sandboxNow
  function today() {
    if (phone()) now = (app() as Window & typeof globalThis).Date.now()
    return dayAt(now)
  }
  day.value = dayAt(window.sandboxNow)
  // a year that is typed passes by the years 2, 20 and 202, and the calendar can be cleared
  day.min = '2022-01-01'
  day.max = '2030-12-31'
  const isDay = () => Boolean(day.value) && day.checkValidity()
  function leap(to: string) {
    anew.hidden = true
    day.value = to
    day.disabled = true
    void tell('now', { now: `${to} 09:41:00` }).then(() => restart()).then(listMembers).finally(() => (day.disabled = false))
  }
  const anew = make('button', 'anew')
  anew.hidden = true
  // a day that is typed passes by others: it is meant once somebody goes on
  let isTyped = false
  function choose() {
    // the field loses the focus as time leaps
    if (day.disabled) return
    const to = day.value
    isTyped = false
    if (!isDay() || to >= today()) return isDay() && to > today() ? leap(to) : void (day.value = today())
    // all that was done would be gone
    day.value = today()
    anew.hidden = false
    anew.textContent = `Begin anew on ${to}: all that was done is lost`
    anew.onclick = () => leap(to)
  }
  day.onpointerdown = () => {
    isTyped = false
    anew.hidden = true
  }
  day.onkeydown = ({ key }) => (key === 'Enter' ? choose() : void (isTyped = key !== 'Tab'))
  day.onchange = () => void (isTyped || choose())
  day.onblur = choose

  const replies = select<'full' | 'sparse'>({ full: 'in full', sparse: 'sparse, saves slow' }, 'full', (kind) =>
    void tell('sparse', { on: kind === 'sparse' }).then(() => restart()))
  void fetch(`${servers}sparse`).then((reply) => reply.json()).then(({ data }) => (replies.value = data ? 'sparse' : 'full'))

  const push = select<string>(Object.fromEntries(Object.keys(pushes).map((name) => [name, name])), 'a screen', () => {})
  const log = make('ol', 'log')
  let seen = ''
  setInterval(() => {
    // the messenger hands its pages on to the browser
    phones.value = kept('sandboxDevice') ?? 'android'
    // known for when the phone leaves the app
    today()
    const deeds = phone()?.deeds().slice(-12).reverse() ?? []
    const text = JSON.stringify(deeds)
    if (text === seen) return
    seen = text
    log.replaceChildren(...deeds.map(({ kind, deed }) =>
      make('li', '', make('b', '', kind === 'paid' ? 'asked to pay' : kind), ` ${typeof deed === 'string' ? deed : JSON.stringify(deed)}`)))
  }, 400)

  return make('aside', 'panel',
    make('h2', '', 'Sandbox'),
    row('Member', members),
    row('Phone', phones),
    row('Today', day),
    anew,
    make('div', 'keys',
      button('Back key', () => (isElsewhere() ? app().history.back() : phone()?.pressBack())),
      button('Leave app', () => phone()?.leave()),
      button('Return', () => phone()?.resume()),
      button('Scan code', scan),
      app() === window && device === 'messenger' && button('···', openMenu),
    ),
    row('Push to', push, button('Send', () =>
      ['android', 'ios'].includes(phones.value) ? phone()?.push(pushes[push.value]!) : alert('Pushes reach the app itself, not its pages in a browser. Choose Android or iPhone as the phone.'))),
    row('Network', select({ wifi: 'Wi-Fi', '4g': '4G', slow: 'slow', none: 'none' }, settings.network, (network) => phone()?.connect(network))),
    row('Replies', replies),
    row('Payments', setting('payment', { paid: 'succeed', failed: 'fail', cancelled: 'are cancelled', absent: 'no payment app', silent: 'never answer' })),
    row('Sharing', setting('share', { sent: 'succeeds', cancelled: 'is cancelled', absent: 'no messenger' })),
    row('Album', setting('access', { ask: 'asks first', allowed: 'allowed', refused: 'refused' })),
    make('h3', '', 'What the phone did'),
    log,
  )
}

/** The phone in the middle of a computer's window, the panel beside it. */
export function showDesk() {
  // what follows in the page is the app, which runs in the frame only: in a template nothing loads, runs or is read out
  document.write('<template>')
  const frame = make('iframe', '')
  frame.src = location.href
  frame.title = 'Velmora'
  if (history.state) frame.name = JSON.stringify(history.state)
  // the browser has fetched the app's script for this window, too, and would complain that nothing here uses it
  addEventListener('DOMContentLoaded', () => {
    const fetched = document.querySelector('template')?.content.querySelector<HTMLLinkElement>('link[rel=preload]')
    if (!fetched) return
    Object.assign(window, { System: { register() {} } })
    document.head.append(Object.assign(document.createElement('script'), { src: fetched.getAttribute('href') }))
  })
  // the messenger's bar above its pages, to which they point
  const more = button('···', () => void (frame.contentWindow as Window & { phone?: Phone }).phone?.openMenu())
  more.ariaLabel = '更多'
  const bar = make('header', 'bar', make('b', '', 'Velmora'), more)
  setInterval(() => {
    bar.hidden = kept('sandboxDevice') !== 'messenger'
    // so that loading the window anew shows the same screen
    const app = frame.contentWindow
    history.replaceState(app?.history.state, '', app?.location.hash || '#/')
  }, 400)
  // what is typed behind the "#" opens on the phone
  addEventListener('hashchange', ({ newURL }) => (frame.contentWindow!.location.hash = new URL(newURL).hash))
  document.title = 'Velmora'
  show(make('main', 'desk', make('div', 'case', bar, frame), panel(() => frame.contentWindow!)))
}

/** On a small screen, the panel behind a handle at its edge. */
export function showPanel() {
  whenBuilt(() => {
    const drawer = show(make('div', 'drawer'))
    const handle = button('', () => drawer.classList.toggle('open'), 'handle')
    handle.ariaLabel = 'Sandbox'
    drawer.append(handle, panel(() => window))
  })
}
