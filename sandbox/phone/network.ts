import { send } from './events'
import { change, settings, type PhoneSettings } from './state'

/** Requests of the page feel the phone's connection: none fails at once, a slow one takes its time. */
export function playNetwork() {
  const road = async () => {
    if (settings.network === 'none') throw new TypeError('Failed to fetch')
    if (settings.network === 'slow') await new Promise((resolve) => setTimeout(resolve, 1500))
  }

  const { get } = Object.getOwnPropertyDescriptor(Navigator.prototype, 'onLine')!
  Object.defineProperty(navigator, 'onLine', { get: () => settings.network !== 'none' && get!.call(navigator), configurable: true })

  // a page that goes hears no more of what it asked for
  let isLeft = false
  addEventListener('beforeunload', () => {
    isLeft = true
    setTimeout(() => (isLeft = false), 2000)
  })
  const realFetch = window.fetch
  window.fetch = async (...request) => {
    if (!String(request[0]).startsWith('data:')) await road()
    return realFetch.apply(window, request).catch((error) => (isLeft ? new Promise<never>(() => {}) : Promise.reject(error)))
  }
  const realSend = XMLHttpRequest.prototype.send
  XMLHttpRequest.prototype.send = function (body) {
    void road().then(() => realSend.call(this, body), () => this.dispatchEvent(new ProgressEvent('error')))
  }
}

/** The phone finds another network, or loses it. */
export function connect(network: PhoneSettings['network']) {
  const wasOnline = navigator.onLine
  change({ network })
  send('network', network === 'slow' ? '3g' : network)
  if (navigator.onLine !== wasOnline) dispatchEvent(new Event(wasOnline ? 'offline' : 'online'))
}
