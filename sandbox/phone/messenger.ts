import type { InPageBridge, PageInterface } from '../../src/core/phone/messenger'
import { comeBack, leaveTo } from './apps'
import { choose, toast } from './dialogs'
import { files } from './files'
import { openMiniProgram } from './miniProgram'
import { takeMoney } from './money'
import { offerPicture } from './pictures'
import { isTest, note, settings } from './state'

declare global {
  interface Window {
    /** becomes `window.wx` when the page loads the messenger's script */
    sandboxMessenger?: PageInterface
  }
}

/** What the messenger's own menu offers on the page, and the card that it shares. */
export const menu = { card: undefined as { title: string; link: string; success(): void } | undefined, hidden: new Set<string>() }

const items = { 'share:appMessage': '发送给朋友', 'share:timeline': '分享到朋友圈', copyUrl: '复制链接', openWithSafari: '在浏览器打开' }

/** "···" at the top of the messenger's browser */
export async function openMenu() {
  const offered = Object.entries(items).filter(([name]) => !menu.hidden.has(`menuItem:${name}`))
  const [item = ''] = offered[await choose(offered.map(([, text]) => text), '取消')] ?? []
  const { title, link, success } = menu.card ?? { title: document.title, link: location.href, success() {} }
  if (item === 'copyUrl') {
    note('copied', link)
    toast('已复制链接')
  } else if (item === 'openWithSafari') {
    sessionStorage.setItem('sandboxDevice', 'browser')
    location.reload()
  } else if (item) {
    note('shared', { type: 'web', title, href: link, ...(item === 'share:timeline' && { extra: { scene: 'WXSceneTimeline' } }) })
    toast('已发送')
    success()
  }
}

const entered = location.href.replace(/#.*/, '')
let ready = () => {}
let refused = () => {}

const page: PageInterface = {
  ready: (handler) => (ready = handler),
  error: (handler) => (refused = handler),
  config({ signature }) {
    const valid = signature === `signature of ${entered}`
    if (valid && !customElements.get('wx-open-launch-weapp')) customElements.define('wx-open-launch-weapp', LaunchTag)
    setTimeout(valid ? ready : refused)
  },
  updateAppMessageShareData: (card) => (menu.card = card),
  updateTimelineShareData: () => {},
  hideMenuItems: ({ menuList }) => menuList.forEach((item) => menu.hidden.add(item)),
  showMenuItems: ({ menuList }) => menuList.forEach((item) => menu.hidden.delete(item)),
  checkJsApi: ({ success }) => void setTimeout(success),
  previewImage: ({ current, urls }) => void files.previewPictures(urls, urls.indexOf(current), (address) => void offerPicture(address)),
}

const inPage: InPageBridge = {
  async invoke(name, options, done) {
    if (name === 'closeWindow') return leaveTo('微信', '网页已关闭')
    note('paid', JSON.stringify(options))
    leaveTo('微信支付', '正在支付…')
    const isTaken = await takeMoney(JSON.stringify(options))
    await new Promise((resolve) => setTimeout(resolve, isTest ? 0 : 1200))
    comeBack()
    if (settings.payment === 'silent') return
    const result = { paid: 'ok', failed: 'fail', cancelled: 'cancel', absent: 'access_denied' }[isTaken ? settings.payment : 'failed']
    done({ err_msg: `get_brand_wcpay_request:${result}` })
  },
}

/** The tag that opens a page of the mini program: it shows its template, and a tap on it launches. */
class LaunchTag extends HTMLElement {
  connectedCallback() {
    if (!this.shadowRoot) this.attachShadow({ mode: 'open' }).innerHTML = this.querySelector('script, template')?.innerHTML ?? ''
    this.onclick = () => {
      openMiniProgram(this.getAttribute('path') ?? '')
      this.dispatchEvent(new Event('launch'))
    }
  }
}

export function playMessenger() {
  window.sandboxMessenger = page
  window.WeixinJSBridge = inPage
}
