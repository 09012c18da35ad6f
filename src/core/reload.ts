import { getCurrentScope, onScopeDispose, watch } from 'vue'

const holds = new Set<symbol>()
let waiting = false

function reloadIfSafe() {
  if (!waiting || holds.size) return
  waiting = false
  location.reload()
}

/** Starts the app anew, as soon as nothing would be lost by it. */
export function reloadApp() {
  waiting = true
  reloadIfSafe()
}

/**
 * Keeps the page from being loaded anew when the phone changes networks, because something typed, sent, paid or
 * examined would be lost: until the returned function is called, or for as long as a screen says so:
 * `holdReload(() => text.value !== '')`
 */
export function holdReload(needed?: () => boolean): () => void {
  const hold = Symbol()
  const release = () => {
    // what has just ended may begin the next step, or still has something to say
    if (holds.delete(hold) && waiting) setTimeout(reloadIfSafe, 1000)
  }
  if (needed) watch(needed, (on) => (on ? void holds.add(hold) : release()), { immediate: true, flush: 'sync' })
  else holds.add(hold)
  if (getCurrentScope()) onScopeDispose(release)
  return release
}
