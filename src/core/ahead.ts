import { settings } from './settings'

declare global {
  interface Window {
    /** calls that `index.html` has sent before the app was there, by path and query */
    ahead?: { token: string; at: number; replies: Partial<Record<string, Promise<Response>>> }
  }
}

/** The reply to a call that is on its way already: handed over once, soon, and only to the login that it was sent for. */
export function sentAhead(address: string, token = ''): Promise<Response> | undefined {
  const { ahead } = window
  if (!ahead || ahead.token !== token || Date.now() - ahead.at > 30_000) return undefined
  const call = address.replace(settings.mainServer, '').replace(/tmst=\d+&?/, '').replace(/[?&]$/, '')
  const reply = ahead.replies[call]
  delete ahead.replies[call]
  return reply
}
