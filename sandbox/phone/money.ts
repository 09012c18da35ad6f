import { settings } from './state'

/**
 * Whatever takes the member's money elsewhere (a payment app, the mini program) tells the server about it before the
 * app learns the result. The trade number in the text says what was paid; without one nothing happens.
 */
export async function takeMoney(text: string) {
  const outTradeNo = /T\d{18}/.exec(text)?.[0]
  if (!outTradeNo || settings.payment !== 'paid') return
  await fetch('/servers/sandbox/paid', {
    method: 'POST', headers: { 'Content-Type': 'application/json' }, body: JSON.stringify({ outTradeNo }),
  })
}
