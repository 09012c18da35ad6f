import { createApp, nextTick, shallowRef, type VNode } from 'vue'
import { awaited, wasLeft } from './answers'
import { useLayer } from './layer'

/** What a layer needs to be shown and closed: `<VanPopup v-bind="layer">`. */
interface Layer {
  show: boolean
  'onUpdate:show': (on: boolean) => void
  onClosed: () => void
}

/**
 * Draws a layer over the page and waits for what the member answers; `none` when it was closed another way, or when
 * the screen that asks was left.
 */
export function ask<T>(none: T, draw: (layer: Layer, answer: (value: T) => void) => VNode): Promise<T> {
  if (wasLeft()) return Promise.resolve(none)
  const shown = shallowRef(false)
  const host = document.body.appendChild(document.createElement('div'))
  return awaited(new Promise((resolve) => {
    let answer = none
    const end = () => {
      app.unmount()
      host.remove()
      resolve(answer)
    }
    const app = createApp({
      setup() {
        useLayer(shown)
        return () => draw({ show: shown.value, 'onUpdate:show': (on) => (shown.value = on), onClosed: end }, (value) => (answer = value))
      },
    })
    app.mount(host)
    void nextTick(() => (shown.value = true))
  }))
}
