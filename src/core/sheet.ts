import { createApp, h, nextTick, shallowRef } from 'vue'
import { ActionSheet } from 'vant/es/action-sheet'
import 'vant/es/action-sheet/style/index'

/** A sheet of buttons, where no native one is to be had: index of the one tapped, -1 when it was closed. */
export function choose(buttons: string[]): Promise<number> {
  const shown = shallowRef(false)
  const host = document.body.appendChild(document.createElement('div'))
  return new Promise((resolve) => {
    let chosen = -1
    const end = () => {
      app.unmount()
      host.remove()
      resolve(chosen)
    }
    const app = createApp(() =>
      h(ActionSheet, {
        show: shown.value,
        actions: buttons.map((name) => ({ name })),
        cancelText: '取消',
        closeOnClickAction: true,
        closeOnPopstate: true,
        onSelect: (_action: unknown, index: number) => (chosen = index),
        'onUpdate:show': (on: boolean) => (shown.value = on),
        onClosed: end,
      }),
    )
    app.mount(host)
    void nextTick(() => (shown.value = true))
  })
}
