import { onScopeDispose } from 'vue'

/** What happens when a finger rests on something for so long: `<p v-on="useHold(1000, copyIt)">`. It is no tap then. */
export function useHold(ms: number, work: () => unknown) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let start = { x: 0, y: 0 }
  let held = false
  const stop = () => clearTimeout(timer)
  onScopeDispose(stop)
  return {
    touchstart({ touches }: TouchEvent) {
      stop()
      held = false
      const [finger] = touches
      if (touches.length > 1 || !finger) return
      start = { x: finger.clientX, y: finger.clientY }
      timer = setTimeout(() => {
        held = true
        work()
      }, ms)
    },
    touchmove({ touches: [finger] }: TouchEvent) {
      if (finger && Math.hypot(finger.clientX - start.x, finger.clientY - start.y) > 10) stop()
    },
    touchend(event: TouchEvent) {
      stop()
      if (held && event.cancelable) event.preventDefault()
    },
    touchcancel: stop,
    /** the system's own menu stays away */
    contextmenu: (event: Event) => event.preventDefault(),
  }
}
