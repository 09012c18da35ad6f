import type { Bridge } from '../../src/core/phone/bridge'
import { browse, comeBack, dial, goHome, leaveTo, pageAt } from './apps'
import { setInk } from './band'
import { ask, choose, hideWaiting, overlay, showWaiting, toast } from './dialogs'
import { on, send } from './events'
import { files } from './files'
import { button, make } from './glass'
import { isMissing, shownElsewhere, takeMoney } from './money'
import { notify } from './notifications'
import { services } from './services'
import { change, device, note, settings } from './state'

let closePage = () => {}
let pages = 0

let notificationsAllowed = true

const apps: Record<string, string> = { alipays: '支付宝', weixin: '微信', 'com.tencent.mm': '微信' }

/** Alipay asks its user whether this app may pay them, and opens it again with the answer. */
function askForAlipay() {
  const allow = button('同意', () => {
    comeBack()
    send('newIntent', 'velmora://alipay?code=permitted')
  })
  leaveTo('支付宝', '允许“Velmora”向您的支付宝账户付款？', allow, button('不同意', comeBack))
}

/** The native shell, played. */
export const bridge: Bridge = {
  os: device === 'ios' ? 'iOS' : 'Android',
  version: { name: '1.3.112', code: 1003112 },
  on,
  ...files,
  ...services,

  toast,
  alert: async (text) => void (await ask(text, ['确定'])),
  confirm: async (text, buttons) => (await ask(text, buttons)) === 0,
  choose,
  showWaiting,
  hideWaiting,

  setStatusBar: (_background, ink) => setInk(ink),
  setBadge: () => {},
  pushClientId: async () => 'push-client-1',
  notify,
  notificationsAllowed: async () => notificationsAllowed,
  openNotificationSettings() {
    // whoever goes there flips the switch
    notificationsAllowed = !notificationsAllowed
    leaveTo('设置', `Velmora的通知：${notificationsAllowed ? '已允许' : '已关闭'}`)
  },
  openSettings() {
    change({ access: 'allowed' })
    leaveTo('设置', 'Velmora可以访问的内容：照片、视频和相机，已允许')
  },
  async copyText(text) {
    if (settings.clipboard === 'refused') throw new Error('无法访问剪贴板')
    note('copied', text)
  },
  moveToBack: goHome,
  quit: goHome,
  async install(address, progress) {
    for (let part = 0; part <= 1; part += 0.25) {
      progress(part)
      await new Promise((resolve) => setTimeout(resolve, 300))
    }
    note('opened', address)
    leaveTo('正在安装新版本', address)
  },

  async openAddress(address) {
    if (isMissing(address)) throw new Error('未安装支付宝')
    note('opened', address)
    void takeMoney(address)
    const [scheme = ''] = address.split(':')
    if (/^http/.test(scheme)) browse('浏览器', address)
    else if (scheme === 'tel') dial(address)
    else if (address.includes('openauth.alipay.com')) askForAlipay()
    else leaveTo(apps[scheme] ?? '其他应用', apps[scheme] === '微信' ? '' : shownElsewhere(address))
  },
  async openApp(name) {
    note('opened', name)
    leaveTo(apps[name] ?? '其他应用', apps[name] ? '' : name)
  },
  openWindow: (address) =>
    new Promise((resolve) => {
      note('opened', address)
      pages++
      const back = button('‹', () => closePage())
      back.ariaLabel = '返回'
      closePage = overlay(make('section', 'window', make('header', '', back), pageAt(address, () => closePage())), () => {
        pages--
        resolve()
      })
    }),
  closeWindow() {
    const open = pages > 0
    closePage()
    return open
  },
}
