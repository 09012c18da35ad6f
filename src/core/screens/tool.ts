import type { DialogOptions } from 'vant/es/dialog'
import { nextTick, shallowReactive, shallowRef, watch } from 'vue'
import { awaited, front, ownScreen, wasLeft } from './answers'
import { answerBack } from './back'
import { Failure, tryAgain } from '../servers/http'
import { saidAgain } from '../values/text'
import { loadPart } from './loadPart'
import { router } from './router'

interface Question {
  title?: string
  confirm?: string
  cancel?: string
  /** in the middle unless it says so */
  align?: 'left'
  /** of the confirming word */
  color?: string
  /** it tells how something has ended: said as a message where something else than the member closes it */
  isReport?: true
  /** it was refused for what this says, and goes again with a yes: whoever has left hears that nothing was sent */
  isRefusal?: true
}

interface LayerOptions {
  /** what the layer's "取消" does, and going back; without it there is no such button */
  stop?: () => void
  /** covers every screen, not just the one that asked */
  everywhere?: boolean
  /** the screen below it can be used */
  passable?: boolean
}
interface Layer extends LayerOptions {
  text: string
  screen: typeof front.value
}

const layers = shallowReactive<Layer[]>([])
/** Whether anything runs that a member waits for, here or on a screen they have left. */
export const isWorking = () => layers.length > 0
/** A question is open; what runs or opens meanwhile must not lie over its buttons. */
export const isAsking = shallowRef(false)
/** What covers the screen in front while something runs: the newest of its layers. */
export const shownLayer = () => (isAsking.value ? undefined : layers.filter(({ everywhere, screen }) => everywhere || screen === front.value).at(-1))

const kit = (ms?: number) => loadPart(import('./dialogs'), ms)

/** What is to be said before the kit has arrived: often that the network is gone. */
let plain: HTMLElement | undefined
const hidePlain = () => plain?.remove()
function sayPlainly(text: string, duration: number) {
  hidePlain()
  const message = Object.assign(document.createElement('div'), { className: 'plain-message', role: 'alert', textContent: text })
  plain = document.body.appendChild(message)
  setTimeout(() => message.remove(), duration)
}

let said = ''
let dismiss = () => {}

const usualTitles = ['请注意', '请确认', '请稍候', '温馨提示']

/**
 * True for the confirming button. Going back, another screen or another dialog closes it and means no. What comes too
 * late for its screen is only said.
 */
function ask(asked: Asked): Promise<boolean> {
  return wasLeft() ? Promise.resolve(onlySay(asked)) : awaited(open(asked))
}
/** without `cancel` there is one button */
type Asked = Omit<Question, 'isRefusal'> & { title: string; message: string }

function onlySay({ title, message }: Pick<Asked, 'title' | 'message'>): false {
  $tool.showMessage([usualTitles.includes(title) ? '' : title, message].filter(Boolean).join('\n'))
  return false
}

async function open({ title, message, confirm = '确认', cancel, align, color, isReport }: Asked): Promise<boolean> {
  const screen = front.value
  const loaded = await kit()
  if (!loaded) {
    $tool.showMessage(tryAgain)
    return false
  }
  if (screen && screen !== front.value) return onlySay({ title, message })
  const { showDialog, closeDialog } = loaded
  dismiss()
  isAsking.value = true
  return new Promise((resolve) => {
    const settle = (yes: boolean) => {
      ends.forEach((end) => end())
      isAsking.value = false
      dismiss = () => {}
      resolve(yes)
    }
    const close = () => {
      closeDialog()
      settle(false)
    }
    dismiss = () => {
      close()
      if (isReport) onlySay({ title, message })
    }
    const ends = [
      router.afterEach((_to, _from, failure) => failure || dismiss()),
      answerBack(() => {
        close()
        return true
      }),
    ]
    // The kit would also close what opens as the member comes back. By its keys "Escape" closed the question before the app
    // heard of it, which then went back, too; and "Enter", held a moment too long, said yes.
    showDialog({
      title, message, messageAlign: align, confirmButtonText: confirm, confirmButtonColor: color,
      cancelButtonText: cancel, showCancelButton: cancel !== undefined,
      'aria-label': title || message, closeOnPopstate: false, keyboardEnabled: false,
    } as DialogOptions).then(() => settle(true), () => settle(false))
  })
}

/** Long messages take longer to read, the more so in large letters; short ones are soon out of the way. */
const timeFor = (text?: string | null) =>
  Math.max(3000, (text?.length ?? 0) * 170 * (Number(document.documentElement.style.getPropertyValue('--letters')) || 1))

/** Tells the member something. The one place that knows the kit's toast and dialogs. */
export const $tool = {
  /** A short toast. An empty text, or one built from a missing value, shows nothing. What it asks for comes into sight. */
  showMessage(text?: string | null, duration = timeFor(text)) {
    if (!text || text.includes('undefined')) return
    void kit(1000).then(async (loaded) => {
      hidePlain()
      const place = loaded?.seek(text)?.getBoundingClientRect()
      // not over what it speaks of
      const position = place && Math.abs(place.top + place.bottom - innerHeight) < 130 ? 'top' : 'middle'
      // opened anew, it lies above a sheet that has come up since the message before
      loaded?.closeToast()
      await nextTick()
      said = saidAgain(text, said)
      // as a dialog, which the kit takes it for, nobody would hear it
      const options = { message: said, duration, position, wordBreak: 'normal', role: 'alert', tabindex: -1 } as const
      if (loaded) loaded.showToast(options)
      else sayPlainly(text, duration)
    })
  },

  hideMessage() {
    hidePlain()
    void kit().then((loaded) => loaded?.closeToast())
  },

  /** Shows what a call failed with; silent where nothing should be said. Mistakes of our own go on. */
  showFailure(error: unknown) {
    if (!(error instanceof Failure)) throw error
    $tool.showMessage(error.message && error.isRefused && wasLeft() ? `没有提交成功：${error.message}` : error.message)
  },

  /** True once the member has pressed the button; false when the dialog was left another way. */
  showAlert: (message: string, { title = '请注意', ...question }: Omit<Question, 'cancel' | 'isRefusal'> = {}) => ask({ ...question, title, message }),

  /** A question that must be answered: true for yes; going back means no. */
  showConfirm(message: string, { title = '请确认', cancel = '取消', isRefusal, ...question }: Question = {}) {
    if (isRefusal && wasLeft()) return Promise.resolve(onlySay({ title: '', message: `没有提交成功：${message}` }))
    return ask({ ...question, title, cancel, message })
  },

  /** Takes back a question that has become pointless; to whoever asked it, that is a no. */
  hideQuestion: () => dismiss(),

  /** Covers the screen until `end()`, and goes out of sight with it. The text may change meanwhile. */
  layer(text: string, { stop, everywhere, passable }: LayerOptions = {}) {
    const screen = ownScreen()
    // whoever looks at another screen meanwhile goes back there
    let unanswer = () => {}
    const unwatch = stop && watch(front, (seen) => {
      unanswer()
      unanswer = everywhere || seen === screen ? answerBack(() => {
        stop()
        return true
      }) : () => {}
    }, { immediate: true, flush: 'sync' })
    const layer = shallowReactive({
      text,
      stop,
      everywhere,
      passable,
      screen,
      end() {
        unwatch?.()
        unanswer()
        layers.splice(layers.indexOf(layer), 1)
      },
    })
    layers.push(layer)
    return layer
  },

  /** Covers the screen while something runs. Going back leaves it; the work goes on. */
  loading<T>(text: string, work: Promise<T>): Promise<T> {
    const layer = $tool.layer(text)
    return awaited(work.finally(() => layer.end()))
  },
  /** Whoever doesn't wait for what still runs can use the screen again. */
  uncover() {
    const own = ownScreen()
    for (const layer of layers) if (layer.screen === own) layer.screen = undefined
  },
}
