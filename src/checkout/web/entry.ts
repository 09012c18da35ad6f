import type { RouteLocationNormalized } from 'vue-router'
import { bridge } from '@/core/phone/bridge'
import { isIOS } from '@/core/phone/device'
import { canGoBack, onBack } from '@/core/screens/back'

/** On Apple devices the messenger takes payments only on a page that was entered at its own address. */
export function enterByAddress(to: RouteLocationNormalized): boolean | Promise<never> {
  const entered = new URL(window.firstEntryUrl ?? location.href).pathname
  if (bridge || !isIOS() || entered === to.path) return true
  const address = location.origin + to.fullPath
  if (!location.hash.startsWith(`#${to.path}`)) {
    location.assign(address)
    return false
  }
  // loaded anew, or gone back to, it stands in the history already, and mustn't come to lie behind itself; a refusal would lead away from it
  location.replace(address)
  return new Promise(() => {})
}

/**
 * The app begins anew with such a page, and knows of nothing behind it; but what was paid from is there, with all that was
 * filled in. Returns what leads back to it, as the arrow does; false where it isn't there.
 */
export function useWayBack() {
  const isBehind = !canGoBack() && history.length > 1 && document.referrer.startsWith(`${location.origin}/`)
  const goBack = () => {
    if (isBehind) history.back()
    return isBehind
  }
  if (isBehind) onBack(goBack)
  return goBack
}
