import { onScopeDispose, shallowReactive } from 'vue'

/**
 * Lets a finger that has rested on a tile for half a second carry it to another place, with the others making room.
 * `placeAt` says which place lies under a point, `move` puts the tile there once the finger lets go.
 */
export function useDrag(placeAt: (x: number, y: number) => number, move: (from: number, to: number) => void) {
  /** where the carried tile was taken up and where it is now; -1 for none */
  const carried = shallowReactive({ from: -1, to: -1 })
  let start = { x: 0, y: 0 }
  let resting: ReturnType<typeof setTimeout> | undefined
  const stopResting = () => clearTimeout(resting)
  onScopeDispose(stopResting)

  return {
    carried,
    /** the place at which a tile of the list is shown */
    slotOf(at: number) {
      const { from, to } = carried
      if (at === from) return to
      if (at > from && at <= to) return at - 1
      return at < from && at >= to ? at + 1 : at
    },
    touchstart({ touches }: TouchEvent, at: number) {
      stopResting()
      const [finger] = touches
      if (touches.length > 1 || !finger) return
      start = { x: finger.clientX, y: finger.clientY }
      resting = setTimeout(() => Object.assign(carried, { from: at, to: at }), 500)
    },
    touchmove(event: TouchEvent) {
      const { clientX, clientY } = event.touches[0]!
      if (carried.from < 0) {
        if (Math.hypot(clientX - start.x, clientY - start.y) > 10) stopResting()
        return
      }
      event.preventDefault() // the page stays where it is
      const to = placeAt(clientX, clientY)
      if (to >= 0) carried.to = to
    },
    touchend(event: TouchEvent) {
      stopResting()
      const { from, to } = carried
      if (from < 0) return
      if (event.cancelable) event.preventDefault() // no tap
      Object.assign(carried, { from: -1, to: -1 })
      if (to !== from) move(from, to)
    },
  }
}
