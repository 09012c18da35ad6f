import { getCurrentScope, onScopeDispose, watch } from 'vue'

const holds = new Set<symbol>()
let waiting = false

/** Starts the app anew, as soon as nothing would be lost by it. */
export function reloadApp() {
  waiting = true
  if (!holds.size) location.reload()
}

/**
 * Keeps the page from being loaded anew when the phone changes networks, because something typed, sent, paid or
 * examined would be lost: until the returned function is called, or for as long as a screen says so:
 * `holdReload(() => text.value !== '')`
 */
export function holdReload(needed?: () => boolean): () => void {
  const hold = Symbol()
  const release = () => {
    if (!holds.delete(hold) || !waiting) return
    // what has just ended may begin the next step, or still has something to say
    setTimeout(() => waiting && !holds.size && location.reload(), 1000)
  }
  if (needed) watch(needed, (on) => (on ? void holds.add(hold) : release()), { immediate: true, flush: 'sync' })
  else holds.add(hold)
  if (getCurrentScope()) onScopeDispose(release)
  return release
}
