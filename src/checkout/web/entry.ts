import type { RouteLocationNormalized } from 'vue-router'
import { bridge } from '@/core/phone/bridge'
import { isIOS } from '@/core/phone/device'

/** On Apple devices the messenger takes payments only on a page that was entered at its own address. */
export function enterByAddress(to: RouteLocationNormalized): boolean {
  const entered = new URL(window.firstEntryUrl ?? location.href).pathname
  if (bridge || !isIOS() || entered === to.path) return true
  location.assign(location.origin + to.fullPath)
  return false
}
