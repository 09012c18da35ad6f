import { showConfirmDialog, showDialog } from 'vant/es/dialog'
import { closeToast, showLoadingToast, showToast } from 'vant/es/toast'
import 'vant/es/dialog/style/index'
import 'vant/es/toast/style/index'
import { Failure } from './http'

interface Question {
  title?: string
  confirm?: string
  cancel?: string
  align?: 'left' | 'center' | 'right'
}

let loading = 0

/** Tells the member something. The one place that knows the kit's toast, dialogs and loading layer. */
export const $tool = {
  /** A short toast. An empty text, or one built from a missing value, shows nothing. */
  showMessage(text?: string | null) {
    if (text && !text.includes('undefined')) showToast({ message: text, duration: 3000, wordBreak: 'normal' })
  },

  hideMessage: () => closeToast(),

  /** Shows what a call failed with; silent where nothing should be said. Mistakes of our own go on. */
  showFailure(error: unknown) {
    if (!(error instanceof Failure)) throw error
    this.showMessage(error.message)
  },

  async showAlert(message: string, { title = '请注意', confirm = '确认', align = 'center' }: Omit<Question, 'cancel'> = {}) {
    await showDialog({ title, message, confirmButtonText: confirm, messageAlign: align })
  },

  /** A question that must be answered: true for yes; going back means no. */
  async showConfirm(message: string, { title = '请确认', confirm = '确认', cancel = '取消', align = 'center' }: Question = {}) {
    return showConfirmDialog({
      title,
      message,
      confirmButtonText: confirm,
      cancelButtonText: cancel,
      messageAlign: align,
      closeOnPopstate: true,
    }).then(() => true, () => false)
  },

  /** Covers the screen while something runs, until the last such thing has ended. */
  async loading<T>(text: string, work: Promise<T>): Promise<T> {
    loading++
    showLoadingToast({ message: text, duration: 0, forbidClick: true })
    try {
      return await work
    } finally {
      if (!--loading) closeToast()
    }
  },
}
