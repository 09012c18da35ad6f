/** On a computer the mouse is the finger: whatever listens to touches hears of it. */
export function mouseAsFinger() {
  let target: Element | undefined

  const touch = (type: string, event: PointerEvent) => {
    if (event.pointerType !== 'mouse' || !target) return
    const { clientX, clientY, pageX, pageY, screenX, screenY } = event
    const finger = { identifier: 1, target, clientX, clientY, pageX, pageY, screenX, screenY }
    const down = type === 'touchend' ? [] : [finger]
    target.dispatchEvent(Object.assign(new Event(type, { bubbles: true, cancelable: true }), {
      touches: down, targetTouches: down, changedTouches: [finger],
    }))
  }
  addEventListener('pointerdown', (event) => {
    target = event.target as Element
    touch('touchstart', event)
  }, true)
  addEventListener('pointermove', (event) => touch('touchmove', event), true)
  addEventListener('pointerup', (event) => {
    touch('touchend', event)
    target = undefined
  }, true)

  // a finger that moves neither drags pictures nor marks text
  const typedInto = (event: Event) => event.target instanceof HTMLElement && event.target.matches('input, textarea')
  addEventListener('dragstart', (event) => event.preventDefault())
  addEventListener('selectstart', (event) => typedInto(event) || event.preventDefault())
}
