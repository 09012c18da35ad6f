import { computed, nextTick, onScopeDispose, shallowRef, watch, type Ref } from 'vue'
import { answerBack } from './back'
import { keepFocus } from './focus'
import { router } from './router'
import { useVisible } from './screen'
import { isAsking, $tool } from './tool'

/**
 * For sheets, pop-ups and other layers over a screen: what the kit shows goes by the returned model.
 *   const open = useLayer(shown) →  <VanPopup v-model:show="open" teleport="body">
 * While it is open, the wish to go back only closes it, and so does every navigation. What is to open after the member
 * has left waits until they come back, and until they have answered a question that is open.
 */
export function useLayer(shown: Ref<boolean>) {
  const visible = useVisible()
  const isOpen = shallowRef(false)
  watch(
    [shown, visible, isAsking],
    () => (isOpen.value = shown.value && visible.value && (isOpen.value || !isAsking.value)),
    { immediate: true, flush: 'sync' },
  )
  const open = computed({ get: () => isOpen.value, set: (on) => (shown.value = on) })
  const close = () => {
    if (open.value) shown.value = false
    return true
  }
  let remove = () => {}
  let refocus = () => {}
  watch(
    open,
    (on) => {
      remove()
      if (on) remove = answerBack(close)
      if (on) refocus = keepFocus()
      else if (visible.value) void nextTick(refocus)
    },
    { immediate: true, flush: 'sync' },
  )
  watch(router.currentRoute, close, { flush: 'sync' })
  onScopeDispose(() => remove())
  return open
}

/**
 * For what opens by itself, once its contents have arrived: resolves while the screen is in front, at once or when the
 * member comes back. So nothing counts as seen that nobody saw.
 *   const inSight = useInSight()
 *   const found = await fetchPopUps(10)
 *   await inSight()
 *   show(found)
 * Whoever is on another screen by then hears the words it is given, as they may never come back.
 */
export function useInSight() {
  const visible = useVisible()
  const waiting = new Set<() => void>()
  watch(
    visible,
    (on) => {
      if (!on) return
      waiting.forEach((goOn) => goOn())
      waiting.clear()
    },
    { flush: 'sync' },
  )
  return (said?: string) => new Promise<void>((goOn) => {
    if (visible.value) return goOn()
    $tool.showMessage(said)
    waiting.add(goOn)
  })
}
