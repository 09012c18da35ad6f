import type { DialogOptions } from 'vant/es/dialog'
import { shallowReactive } from 'vue'
import { answerBack } from './back'
import { Failure } from './http'
import { router } from './router'

interface Question {
  title?: string
  confirm?: string
  cancel?: string
  align?: 'left' | 'center' | 'right'
  /** of the confirming word */
  color?: string
}

interface Layer {
  text: string
  /** what the layer's "取消" does; without it there is no such button */
  stop?: () => void
}

/** What covers the screen while something runs; the frame shows the newest. */
export const layers = shallowReactive<Layer[]>([])

const kit = () => import('./kit')

let dismiss = () => {}

/** True for the confirming button. Going back, another screen or another dialog closes it and means no. */
async function ask(options: DialogOptions): Promise<boolean> {
  const { showDialog, closeDialog } = await kit()
  dismiss()
  return new Promise((resolve) => {
    const settle = (yes: boolean) => {
      ends.forEach((end) => end())
      dismiss = () => {}
      resolve(yes)
    }
    dismiss = () => {
      closeDialog()
      settle(false)
    }
    const ends = [
      router.afterEach(() => dismiss()),
      answerBack(() => {
        dismiss()
        return true
      }),
    ]
    showDialog(options).then(() => settle(true), () => settle(false))
  })
}

/** Tells the member something. The one place that knows the kit's toast and dialogs. */
export const $tool = {
  /** A short toast. An empty text, or one built from a missing value, shows nothing. */
  showMessage(text?: string | null, duration = 3000) {
    if (!text || text.includes('undefined')) return
    void kit().then(({ showToast }) => showToast({ message: text, duration, wordBreak: 'normal' }))
  },

  hideMessage: () => void kit().then(({ closeToast }) => closeToast()),

  /** Shows what a call failed with; silent where nothing should be said. Mistakes of our own go on. */
  showFailure(error: unknown) {
    if (!(error instanceof Failure)) throw error
    $tool.showMessage(error.message)
  },

  /** True once the member has pressed the button; false when the dialog was left another way. */
  showAlert(message: string, { title = '请注意', confirm = '确认', align = 'center' }: Omit<Question, 'cancel'> = {}) {
    return ask({ title, message, confirmButtonText: confirm, messageAlign: align })
  },

  /** A question that must be answered: true for yes; going back means no. */
  showConfirm(message: string, { title = '请确认', confirm = '确认', cancel = '取消', align = 'center', color }: Question = {}) {
    return ask({
      title,
      message,
      confirmButtonText: confirm,
      confirmButtonColor: color,
      cancelButtonText: cancel,
      showCancelButton: true,
      messageAlign: align,
    })
  },

  /** Covers the screen until `end()`. The text may change meanwhile; with `stop` the member can call it off, also by going back. */
  layer(text: string, stop?: () => void) {
    const unanswer = stop && answerBack(() => {
      stop()
      return true
    })
    const layer = shallowReactive({
      text,
      stop,
      end() {
        unanswer?.()
        layers.splice(layers.indexOf(layer), 1)
      },
    })
    layers.push(layer)
    return layer
  },

  /** Covers the screen while something runs. */
  async loading<T>(text: string, work: Promise<T>): Promise<T> {
    const layer = this.layer(text)
    return work.finally(() => layer.end())
  },
}
