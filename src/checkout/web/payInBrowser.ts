import { messenger, type PaymentFields } from '@/core/phone/messenger'
import { awaited, wasLeft } from '@/core/screens/answers'
import { Failure } from '@/core/servers/http'
import { unheard } from '@/core/servers/settling'
import { $tool } from '@/core/screens/tool'
import { releasePayment } from '../payments/release'

/**
 * Lets the member pay in the messenger's own browser. True when it is paid. What isn't is released, where its trade
 * number is known, and the member is told.
 */
export async function payInBrowser(fields: PaymentFields, outTradeNo?: string, cancelled = '取消支付'): Promise<boolean> {
  const { is, errMsg } = await messenger.pay(fields)
  if (is === 'paid') return true
  if (outTradeNo !== undefined) releasePayment(outTradeNo)
  if (is !== 'other') $tool.showMessage(cancelled)
  else $tool.showMessage(errMsg ? `支付失败:${errMsg}` : '支付失败,请稍后再试')
  return false
}

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

/** The messenger lies over the page, or hides it, while it takes the money: whoever can use the page later than this is back. */
async function memberIsBack() {
  await pause(3000)
  while (document.hidden) {
    await new Promise((resolve) => document.addEventListener('visibilitychange', resolve, { once: true }))
    await pause(2000)
  }
}

/**
 * Goes on with `finish` once it is paid. The messenger may let the member come back without ever saying how it ended: then
 * this is over, so that they can try again; what it says later still counts.
 */
export async function whenPaid(payment: Promise<boolean>, finish: () => Promise<unknown>, silent = unheard) {
  const answer = awaited(payment)
  const end = answer.then((isPaid) => isPaid && finish())
  if (await Promise.race([answer.then(() => true), memberIsBack()])) return void (await end)
  end.catch($tool.showFailure)
  $tool.showMessage(silent)
}

/** Whether a server's reply has what the messenger's browser asks for; fields for its app are others. */
export const isPayable = (placed: Partial<PaymentFields>) => Boolean(placed.appId && placed.package && placed.paySign)

/** Places what is paid next; nothing when that went wrong, which the member then knows, or when they have gone elsewhere meanwhile. */
export async function placeFirst<T extends PaymentFields & { outTradeNo?: string }>(send: () => Promise<T>): Promise<T | undefined> {
  try {
    const placed = await $tool.loading('请稍候...', send())
    if (!wasLeft()) return placed
    // nobody is asked for money on another screen
    if (placed.outTradeNo) releasePayment(placed.outTradeNo)
    return undefined
  } catch (error) {
    // without the fields the messenger was never asked
    if (error instanceof Failure && error.noReply) $tool.showMessage('网络中断，还没有付款，请再试一次')
    else $tool.showFailure(error)
    return undefined
  }
}
