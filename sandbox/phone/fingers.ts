/** On a computer the mouse is the finger: whatever listens to touches hears of it. */
export function mouseAsFinger() {
  if (navigator.maxTouchPoints) return
  let target: Element | undefined

  const touch = (type: string, event: MouseEvent) => {
    const { clientX, clientY, pageX, pageY, screenX, screenY } = event
    const finger = { identifier: 1, target, clientX, clientY, pageX, pageY, screenX, screenY }
    const down = type === 'touchend' ? [] : [finger]
    target?.dispatchEvent(Object.assign(new Event(type, { bubbles: true, cancelable: true }), {
      touches: down, targetTouches: down, changedTouches: [finger],
    }))
  }
  addEventListener('mousedown', (event) => {
    target = event.target as Element
    touch('touchstart', event)
  }, true)
  addEventListener('mousemove', (event) => event.buttons && touch('touchmove', event), true)
  addEventListener('mouseup', (event) => {
    touch('touchend', event)
    target = undefined
  }, true)
}
