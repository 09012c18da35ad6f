import type { PushMessage, ShareMessage } from '../../src/core/phone/bridge'

export type Device = 'android' | 'ios' | 'messenger' | 'browser'

/** How this phone is set up, and how what it is asked for ends. */
export interface PhoneSettings {
  network: 'wifi' | '4g' | 'slow' | 'none'
  /** "silent": the payment app comes back without paying, and never says how it ended */
  payment: 'paid' | 'failed' | 'cancelled' | 'absent' | 'silent'
  /** "absent": no messenger on this phone */
  share: 'sent' | 'cancelled' | 'absent'
  /** to album, camera and files; "ask" shows the system's question, once */
  access: 'ask' | 'allowed' | 'refused'
  clipboard: 'open' | 'refused'
  /** whose messenger and Apple account this phone has */
  owner: number
}

/** What the app made the phone do, newest last. */
export interface Deeds {
  shared: ShareMessage[]
  /** pages of the mini program */
  launched: string[]
  copied: string[]
  /** names of the files saved to the album */
  saved: string[]
  /** addresses opened outside the app */
  opened: string[]
  /** statements of the payments asked for */
  paid: string[]
  notified: PushMessage[]
}

export const isTest = navigator.webdriver

export const kept = (key: string) => sessionStorage.getItem(key)
export const device = (kept('sandboxDevice') ?? 'android') as Device
export const isShell = device === 'android' || device === 'ios'

const first: PhoneSettings = {
  network: 'wifi', payment: 'paid', share: 'sent', access: isTest ? 'allowed' : 'ask', clipboard: 'open', owner: 10000002,
}
export const settings: PhoneSettings = { ...first, ...(JSON.parse(kept('sandboxPhone') ?? '{}') as Partial<PhoneSettings>) }

/** Holds until the browser tab is closed, also when the app is loaded anew. */
export function change(some: Partial<PhoneSettings>) {
  Object.assign(settings, some)
  sessionStorage.setItem('sandboxPhone', JSON.stringify(settings))
}

const deeds: { kind: keyof Deeds; deed: unknown }[] = []

export const note = <K extends keyof Deeds>(kind: K, deed: Deeds[K][number]) => void deeds.push({ kind, deed })
export const allDeeds = () => deeds
export const deedsOf = <K extends keyof Deeds>(kind: K) =>
  deeds.filter((one) => one.kind === kind).map((one) => one.deed) as Deeds[K]
