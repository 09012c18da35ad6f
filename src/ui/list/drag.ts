import { smooth } from '@/core/screens/motion'

/** For what lies over rows without belonging to them: a finger that moves up or down on it moves the rows, and lets them run on. */
export function useDrag(rows: () => HTMLElement | undefined) {
  let last: { x: number; y: number; at: number } | undefined
  let speed = 0
  let isDragged = false
  const end = () => (last = undefined)

  return {
    touchstart({ target, touches: [touch, other], timeStamp: at }: TouchEvent) {
      // choices that fold down from it have their own way
      const inSheet = (target as Element).closest('.van-popup, .van-overlay')
      last = touch && !other && !inSheet ? { x: touch.clientX, y: touch.clientY, at } : undefined
      speed = 0
      isDragged = false
    },
    touchmove({ touches: [touch], timeStamp: at }: TouchEvent) {
      if (!last || !touch) return
      const { clientX: x, clientY: y } = touch
      const by = last.y - y
      // tabs are moved sideways
      if (!isDragged && Math.abs(x - last.x) > Math.abs(by)) return end()
      isDragged = true
      speed = by / Math.max(at - last.at, 1)
      last = { x, y, at }
      rows()?.scrollBy(0, by)
    },
    touchend({ timeStamp }: TouchEvent) {
      if (last && isDragged && timeStamp - last.at < 50) rows()?.scrollBy({ top: speed * 300, behavior: smooth() })
      end()
    },
    touchcancel: end,
  }
}
