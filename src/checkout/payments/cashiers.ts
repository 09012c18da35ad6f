import { bridge } from '@/core/phone/bridge'
import { launchMiniProgram } from '@/core/phone/links'
import { readUser } from '@/core/servers/session'
import { settings } from '@/core/servers/settings'
import { text } from '@/core/values/record'
import { $tool } from '@/core/screens/tool'
import { refusePayment, unsupported } from './phoneApp'
import { releasePayment } from './release'

/** What the server gives for a payment in the platform's own mini program. */
export interface MiniProgramPayment {
  timeStamp: string | number
  package: string
  orderAmount: string | number
  paySign: string
  appId: string
  outTradeNo: string
  signType: string
  nonceStr: string
  goodsDesc: string
}

const wide: Record<string, string> = { '&': '＆', '#': '＃', '?': '？' }

/** What is paid there: orders, or a cart that has just become one, whose page wants the amount first. */
type PaidThere = 'orders' | 'cart'
const cashierFields = (what: PaidThere) => [
  'timeStamp', ...(what === 'cart' ? ['orderAmount', 'package'] as const : ['package', 'orderAmount'] as const),
  'paySign', 'appId', 'outTradeNo', 'signType', 'nonceStr', 'goodsDesc',
] as const

/** The cashier's page with its fields as they stand, since they are signed; a text must not end its own field. */
export function cashierPath(placed: MiniProgramPayment, what: PaidThere, peopleId: number) {
  const given = { ...placed, goodsDesc: text(placed.goodsDesc).replace(/[&#?]/g, (sign) => wide[sign] ?? sign) }
  const pairs = [...cashierFields(what).map((name) => `${name}=${given[name]}`), `peopleId=${peopleId}`]
  return `pages/buy/allinpay/allinpay?${pairs.join('&')}`
}

/** Lets the member pay in the platform's own mini program. True when it has opened: what happens there isn't told. */
export async function openMiniProgramCashier(placed: MiniProgramPayment, what: PaidThere) {
  if (!bridge) return refusePayment(unsupported('wxpay'), placed.outTradeNo)
  const user = readUser()
  const opened = user && (await launchMiniProgram(cashierPath(placed, what, user.peopleId), '获取支付通道列表失败：'))
  if (!opened) releasePayment(placed.outTradeNo)
  return Boolean(opened)
}

const alipayFields = [
  'cusid', 'appid', 'orgid', 'innerappid', 'version', 'trxamt', 'reqsn', 'notify_url', 'body', 'validtime', 'randomstr',
  'paytype', 'signtype', 'sign', 'expiretime',
] as const

/** What the server gives for a payment at the payment institution's cashier inside Alipay; not always every field. */
export type AlipayCashierPayment = { outTradeNo: string } & Partial<Record<(typeof alipayFields)[number], string | number>>

export function alipayCashierAddress(placed: AlipayCashierPayment) {
  const info = JSON.stringify(Object.fromEntries(alipayFields.map((name) => [name, placed[name]])))
  const query = encodeURIComponent(`payinfo=${encodeURIComponent(info)}`)
  const back = encodeURIComponent('velmo://order/')
  return `alipays://platformapi/startapp?appId=${settings.alipayCashierId}&page=pages/orderDetail/orderDetail&thirdPartSchema=${back}&query=${query}`
}

export async function openAlipayCashier(placed: AlipayCashierPayment) {
  if (!bridge) return refusePayment(unsupported('alipay'), placed.outTradeNo)
  try {
    await bridge.openAddress(alipayCashierAddress(placed))
    return true
  } catch (error) {
    releasePayment(placed.outTradeNo)
    await $tool.showAlert(`Open system default browser failed: ${error instanceof Error ? error.message : String(error)}`)
    return false
  }
}
