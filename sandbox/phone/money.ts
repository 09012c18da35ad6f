import { settings } from './state'

/**
 * Whatever takes the member's money elsewhere (a payment app, the mini program) tells the server about it before the
 * app learns the result, or tries to: a server that can't be reached hears of it later. The trade number in the text says what
 * was paid; without one nothing happens. False where the server takes no money for it any more.
 */
export async function takeMoney(text: string): Promise<boolean> {
  const outTradeNo = /T\d{18}/.exec(text)?.[0]
  if (!outTradeNo || settings.payment !== 'paid') return true
  const reply = await fetch('/servers/sandbox/paid', {
    method: 'POST', headers: { 'Content-Type': 'application/json' }, body: JSON.stringify({ outTradeNo }),
  })
  return reply.status === 504 || ((await reply.json()) as { code: string }).code === '200'
}

/** a cashier in an app that this phone hasn't got */
export const isMissing = (address: string) => settings.payment === 'absent' && /T\d{18}/.test(address)

const endings = { paid: '已支付', failed: '支付失败', cancelled: '已取消支付', absent: '', silent: '没有支付' }

/** What such an app shows: at a cashier how much it was and how it ended, else where it stands. */
export function shownElsewhere(address: string): string {
  if (!/T\d{18}/.test(address)) return address
  // fields for the mini program come as they are, those for Alipay encoded twice
  const yuan = /orderAmount=([\d.]+)/.exec(address)?.[1] ?? Number(/"trxamt":"(\d+)"/.exec(decodeURIComponent(decodeURIComponent(address)))?.[1]) / 100
  return `收银台：￥${yuan}，${endings[settings.payment]}`
}
