import { isIOS, isWX } from './device'
import { emit } from '../screens/events'
import { $http } from '../servers/http'
import { loadScript } from './loadScript'
import { settings } from '../servers/settings'

interface Card {
  title: string
  content?: string
  href: string
  thumbs?: string[]
}

interface CardData {
  title: string
  desc: string
  link: string
  imgUrl: string
  success: () => void
  cancel: () => void
}

/** The part of the messenger's page interface that the app uses. */
export interface PageInterface {
  config(options: {
    debug: boolean
    appId: string
    timestamp: number
    nonceStr: string
    signature: string
    jsApiList: string[]
    openTagList: string[]
  }): void
  ready(handler: () => void): void
  error(handler: () => void): void
  updateAppMessageShareData(card: CardData): void
  updateTimelineShareData(card: CardData): void
  hideMenuItems(items: { menuList: string[] }): void
  showMenuItems(items: { menuList: string[] }): void
  previewImage(pictures: { current: string; urls: string[] }): void
  checkJsApi(wanted: { jsApiList: string[]; success: () => void; fail: () => void }): void
  miniProgram?: {
    getEnv(done: (found: { miniprogram: boolean }) => void): void
    navigateTo(to: { url: string }): void
  }
}

/** What the messenger's browser offers to every page, signed or not. */
export interface InPageBridge {
  invoke(name: string, options: object, done: (result: { err_msg: string; err_desc?: string }) => void): void
}

declare global {
  interface Window {
    wx?: PageInterface
    WeixinJSBridge?: InPageBridge
    /** address at which the page was entered, before `index.html` changed it */
    firstEntryUrl?: string
  }
}

const interfaces = [
  'checkJsApi', 'onMenuShareTimeline', 'onMenuShareAppMessage', 'onMenuShareQQ', 'onMenuShareWeibo', 'hideMenuItems',
  'showMenuItems', 'hideAllNonBaseMenuItem', 'showAllNonBaseMenuItem', 'chooseImage', 'previewImage', 'uploadImage',
  'downloadImage', 'chooseWXPay', 'updateAppMessageShareData', 'updateTimelineShareData', 'closeWindow',
]

interface Signature {
  appid: string
  timestamp: number
  nonceStr: string
  signature: string
}

/**
 * The messenger checks the signature against the page's address without what follows the "#"; on Apple devices
 * against the address at which the page was entered, which `index.html` keeps.
 */
const signedAddress = () => ((isIOS() && window.firstEntryUrl) || location.href).replace(/#.*/, '')

async function configure(wx: PageInterface) {
  const { data } = await $http.get<Signature>('/wx/config', { params: { url: signedAddress() } })
  await new Promise<void>((resolve, reject) => {
    wx.ready(resolve)
    wx.error(() => reject(new Error('refused signature')))
    const { appid: appId, timestamp, nonceStr, signature } = data
    wx.config({ debug: false, appId, timestamp, nonceStr, signature, jsApiList: interfaces, openTagList: ['wx-open-launch-weapp'] })
  })
}

let prepared: Promise<PageInterface | undefined> | undefined

/** The messenger's page interface, signed once for the page; nothing outside its browser or when it refuses. */
function pageInterface() {
  if (!isWX() || !settings.messengerScript) return Promise.resolve(undefined)
  prepared ??= (async () => {
    await loadScript(settings.messengerScript)
    const wx = window.wx!
    await configure(wx).catch(async () => {
      await new Promise((resolve) => setTimeout(resolve, 500))
      await configure(wx)
    })
    return wx
  })().catch((error) => {
    console.warn('messenger', error)
    prepared = undefined
    return undefined
  })
  return prepared
}

/** Comes a moment after the page, and only in the messenger's browser. */
async function inPageBridge() {
  if (!window.WeixinJSBridge && isWX())
    await new Promise((resolve) => {
      document.addEventListener('WeixinJSBridgeReady', resolve, { once: true })
      setTimeout(resolve, 3000)
    })
  return window.WeixinJSBridge
}

export interface PaymentFields {
  appId: string
  timeStamp: string
  nonceStr: string
  package: string
  signType: string
  paySign: string
}

/** What the messenger's own browser can do for a page. Elsewhere nothing happens, and the result says so. */
export const messenger = {
  /** Gets the interface ready, which the tag for the mini program needs; true when it is. */
  prepare: async () => Boolean(await pageInterface()),

  /** The mini program in whose frame the page stands, if it does: `(await messenger.miniProgram())?.navigateTo({ url })`. */
  async miniProgram() {
    const around = (await pageInterface())?.miniProgram
    const isInside = around && (await new Promise<boolean>((resolve) => around.getEnv(({ miniprogram }) => resolve(miniprogram))))
    return isInside ? around : undefined
  },

  /** What the messenger's menu shares. Screens set the share card of `share.ts` instead, which ends up here. */
  async setShareCard({ title, content = '', href, thumbs = [] }: Card) {
    const wx = await pageInterface()
    const ended = () => emit('shared')
    const data = { title, desc: content, link: href, imgUrl: thumbs[0] ?? '', success: ended, cancel: ended }
    wx?.updateAppMessageShareData(data)
    wx?.updateTimelineShareData(data)
  },

  /** Takes items such as "menuItem:copyUrl" out of the messenger's menu; the returned function puts them back. */
  async hideMenuItems(menuList: string[]) {
    const wx = await pageInterface()
    wx?.hideMenuItems({ menuList })
    return () => wx?.showMenuItems({ menuList })
  },

  /** Shows pictures full screen; false where the messenger can't. */
  async previewImage(urls: string[], first = 0) {
    const wx = await pageInterface()
    wx?.previewImage({ current: urls[first] ?? '', urls })
    return Boolean(wx)
  },

  /** Whether the messenger answers for its payment call. */
  async checkPayment(): Promise<boolean> {
    const wx = await pageInterface()
    if (!wx) return false
    return new Promise((resolve) => {
      setTimeout(resolve, 3000, false)
      wx.checkJsApi({ jsApiList: ['chooseWXPay'], success: () => resolve(true), fail: () => resolve(false) })
    })
  },

  /** Asks the member to pay. The fields come signed from the server and go on as they are. */
  async pay(fields: PaymentFields): Promise<{ is: 'paid' | 'cancelled' | 'failed' | 'other'; errMsg?: string }> {
    const inPage = await inPageBridge()
    if (!inPage) return { is: 'other', errMsg: '请在微信中打开' }
    const { appId, timeStamp, nonceStr, package: order, signType, paySign } = fields
    const request = { appId, timeStamp, nonceStr, package: order, signType, paySign }
    const results = { ok: 'paid', cancel: 'cancelled', fail: 'failed' } as const
    return new Promise((resolve) =>
      inPage.invoke('getBrandWCPayRequest', request, ({ err_msg: result, err_desc: errMsg }) => {
        const [, word = ''] = result.split(':')
        resolve({ is: word in results ? results[word as keyof typeof results] : 'other', errMsg })
      }),
    )
  },

  /** Closes the page; false where the messenger can't. */
  async closeWindow() {
    const inPage = await inPageBridge()
    inPage?.invoke('closeWindow', {}, () => {})
    return Boolean(inPage)
  },
}
