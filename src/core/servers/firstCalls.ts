import { settings } from './settings'

/** What `src/early.ts` has done before the app was there. */
export interface FirstCalls {
  token: string
  at: number
  /** calls that are on their way, by path and query */
  replies: Partial<Record<string, Promise<Response>>>
  /** the first goods stand there, or it takes too long: the app may start */
  painted?: Promise<void>
  /** the app has drawn its own */
  isDrawn?: boolean
}

declare global {
  interface Window {
    firstCalls?: FirstCalls
  }
}

/** The reply to a call that is on its way already: handed over once, soon, and only to the login that it was sent for. */
export function sentAhead(address: string, token = ''): Promise<Response> | undefined {
  const { firstCalls: ahead } = window
  if (!ahead || ahead.token !== token || Date.now() - ahead.at > 30_000) return undefined
  const call = address.replace(settings.mainServer, '').replace(/tmst=\d+&?/, '').replace(/[?&]$/, '')
  const reply = ahead.replies[call]
  delete ahead.replies[call]
  return reply
}

/** Takes away what stood in the place of the page until the app could draw it. */
export function endFirstLook() {
  if (window.firstCalls) window.firstCalls.isDrawn = true
  document.getElementById('first-look')?.remove()
}
