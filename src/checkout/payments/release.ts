import { token } from '@/core/servers/session'
import { settings } from '@/core/servers/settings'

/**
 * Gives a placed payment up, so that what it was for can be paid anew; a paid one stays paid. The bare number is the
 * whole body, which is why this is a request of its own. Nobody waits for it, and it outlives the page.
 */
export function releasePayment(outTradeNo: string) {
  const headers: Record<string, string> = { 'Content-Type': 'application/json', Accept: '*/*' }
  const login = token.get()
  if (login) headers.Authorization = login
  void fetch(`${settings.mainServer}api/order/cancelPlace`, { method: 'POST', headers, body: outTradeNo, keepalive: true })
    .catch(() => undefined)
}
