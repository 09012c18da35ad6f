import { token } from '@/core/servers/session'
import { settings } from '@/core/servers/settings'

/**
 * Gives a placed payment up, so that what it was for can be paid anew; a paid one stays paid. The bare number is the
 * whole body, which is why this is a request of its own. It outlives the page, and resolves once the server has it.
 */
export async function givePaymentUp(outTradeNo: string) {
  const headers: Record<string, string> = { 'Content-Type': 'application/json', Accept: '*/*' }
  const login = token.get()
  if (login) headers.Authorization = login
  await fetch(`${settings.mainServer}api/order/cancelPlace`, { method: 'POST', headers, body: outTradeNo, keepalive: true })
    .catch(() => undefined)
}

/** The same where nobody waits for it. */
export const releasePayment = (outTradeNo: string) => void givePaymentUp(outTradeNo)
