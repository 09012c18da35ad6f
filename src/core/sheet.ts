import { createApp, h, nextTick, shallowRef } from 'vue'
import { ActionSheet } from 'vant/es/action-sheet'
import 'vant/es/action-sheet/style/index'
import { closeOnBack } from './back'

/** A sheet of buttons in the page: index of the one tapped, -1 when it was closed. `$plus.choose` prefers the phone's own. */
export function choose(buttons: (string | { name: string; color: string })[]): Promise<number> {
  const shown = shallowRef(false)
  const host = document.body.appendChild(document.createElement('div'))
  return new Promise((resolve) => {
    let chosen = -1
    const end = () => {
      app.unmount()
      host.remove()
      resolve(chosen)
    }
    const app = createApp({
      setup() {
        closeOnBack(shown)
        return () => h(ActionSheet, {
          show: shown.value,
          actions: buttons.map((button) => (typeof button === 'string' ? { name: button } : button)),
          cancelText: '取消',
          closeOnClickAction: true,
          onSelect: (_action: unknown, index: number) => (chosen = index),
          'onUpdate:show': (on: boolean) => (shown.value = on),
          onClosed: end,
        })
      },
    })
    app.mount(host)
    void nextTick(() => (shown.value = true))
  })
}
