import { onErrorCaptured, watch } from 'vue'
import { forgetAsker } from './answers'
import { answerBack } from './back'
import { Failure, tryAgain } from '../servers/http'
import { loadPart } from './loadPart'
import { inFront, position } from './places'
import { newest, opening, router } from './router'
import { $tool } from './tool'

/** ms until the member is told, and until there is a button to think better of it */
const [soon, late] = [500, 3000]

/** Stays on the screen in front. */
function cancelOpening() {
  opening.value = undefined
  // going back has moved within the history already
  const steps = (inFront.value?.position ?? position()) - position()
  if (steps) router.go(steps)
  else void router.replace(router.currentRoute.value.fullPath)
}

/** Most likely the app was replaced by a newer one since this page was loaded: its other files are gone. */
async function offerReload(path: string) {
  const question = '页面没能打开，可能已有新版本。重新载入会丢失没有保存的内容。'
  const hasDialogs = await loadPart(import('./dialogs'))
  forgetAsker()
  // within the first seconds the app's own dialogs may be among the files that are gone
  if (!(hasDialogs ? await $tool.showConfirm(question, { confirm: '重新载入' }) : confirm(question))) return
  const { history } = router.options
  const { state, replaces } = newest.path === path ? newest : {}
  // what was typed stands there already; else the screen in front lies behind the new one, as always
  if (history.location !== path) history[replaces ? 'replace' : 'push'](path, state)
  location.reload()
}

let offering: Promise<void> | undefined
/** Of the files that one tap asks for, several may be gone. */
const offerOnce = (path: string) => void (offering ??= offerReload(path).finally(() => (offering = undefined)))

/** For the app's frame. A sheet is often loaded before it is opened; where its file was gone by then, whoever opens it is told. */
export function tellOfMissedParts() {
  onErrorCaptured((_error, part) => {
    if (part?.$options.name !== 'AsyncComponentWrapper') return
    watch(() => part.$attrs.show ?? true, (on) => {
      if (!on) return
      offerOnce(router.currentRoute.value.fullPath)
      // the next tap opens it again
      ;(part.$attrs['onUpdate:show'] as ((on: unknown) => void) | undefined)?.(false)
    }, { immediate: true })
  })
}

/** Tells about a screen that takes its time or can't be had. The one in front stays, and can be used meanwhile. */
export function tellOfOpening() {
  let isLost = false
  let tappedAt = 0
  addEventListener('click', () => (tappedAt = Date.now()), true)

  const lostFiles = new Set<unknown>()
  // from `scripts/build/loader.js`, which goes on asking for the file
  addEventListener('filelost', (event) => {
    isLost = true
    const { detail: file } = event as CustomEvent
    if (!lostFiles.has(file) && !opening.value && Date.now() - tappedAt < 2000) $tool.showMessage(tryAgain)
    lostFiles.add(file)
  })

  // a sheet that was tapped; screens tell of themselves
  addEventListener('filegone', () => {
    if (!opening.value && Date.now() - tappedAt < 2000) offerOnce(router.currentRoute.value.fullPath)
  })

  watch(opening, (to, _before, onEnd) => {
    if (!to) return
    isLost = false
    const begun = Date.now()
    let layer: ReturnType<typeof $tool.layer> | undefined
    let unanswer = () => {}
    const timer = setInterval(() => {
      if (!layer) {
        layer = $tool.layer('', { passable: true })
        unanswer = answerBack(() => {
          cancelOpening()
          return true
        })
      }
      layer.text = isLost ? '网络不可用\n连上后会自动打开' : '正在打开'
      if (inFront.value && (isLost || Date.now() - begun > late)) layer.stop = cancelOpening
    }, soon)
    onEnd(() => {
      clearInterval(timer)
      unanswer()
      layer?.end()
    })
  }, { flush: 'sync' })

  router.onError((error, to) => {
    if (error instanceof Failure) return $tool.showFailure(error)
    console.error(error)
    offerOnce(to.fullPath)
  })
}
