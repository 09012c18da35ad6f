import { ref } from 'vue'

/** How far the mark must come down before letting go means something. */
const enough = 64

/** The gesture of pulling down what already stands at its top. */
export function usePull(area: () => HTMLElement | null, pulled: () => void) {
  const distance = ref(0)
  let start: Touch | undefined

  /** with whatever it scrolls in: else the page has to come down first */
  function atTop() {
    let one: Element | null | undefined = area()
    if (!one) return false
    while (one && one.scrollTop <= 0) one = one.parentElement?.closest('.area')
    return !one
  }
  const end = () => {
    start = undefined
    distance.value = 0
  }

  return {
    /** of the mark, in pixels */
    distance,
    enough,
    on: {
      touchstart(event: TouchEvent) {
        const inSheet = (event.target as Element).closest('.van-popup, .van-overlay')
        start = atTop() && !inSheet && event.touches.length === 1 ? event.touches[0] : undefined
      },
      touchmove(event: TouchEvent) {
        const touch = event.touches[0]
        if (!start || !touch) return
        const down = touch.clientY - start.clientY
        const aside = Math.abs(touch.clientX - start.clientX)
        if (!distance.value && (down <= 0 || aside > down || !atTop())) return void (start = undefined)
        // the page itself must not bounce along
        if (event.cancelable) event.preventDefault()
        distance.value = Math.min(Math.max(down, 0) / 2, enough + 20)
      },
      touchend() {
        if (distance.value >= enough) pulled()
        end()
      },
      touchcancel: end,
    },
  }
}
