import { computed, watch } from 'vue'
import { inFront, places } from './places'
import { router } from './router'

/**
 * What follows an answer belongs to the screen that asked. A screen writes what it wants and does nothing else for it:
 *
 *   const submit = once(async () => {
 *     await save(form)
 *     $tool.showMessage('提交成功') // said wherever the member is by now
 *     await back() //                  only if this screen is still in front
 *   })
 *
 * `$http`, dialogs, sheets and loading layers note who asked; `back`, `router.push`, `router.replace` and dialogs do
 * nothing for a screen that was left, except that a dialog's text becomes a message.
 *
 * How it works: whatever goes on after an `await` does so before the browser turns to its next task, so `asker` stands
 * that long. Waiting for something else, such as a timer, forgets it, unless the wait is `awaited(…)`, too.
 */

/** What the member sees: a place in the history, and of the tabs the one that is open. */
export const front = computed(() => inFront.value && `${inFront.value.id} ${String(inFront.value.route.name)}`)

/** who asked for what is being dealt with at this moment; nobody while it is the member's own doing */
let asker: string | undefined
/** What comes next is no consequence of an answer, or belongs to the whole app: nothing holds it back. */
export const forgetAsker = () => void (asker = undefined)

const nextTask = new MessageChannel()
nextTask.port1.onmessage = forgetAsker
// on a busy phone a tap may overtake that
for (const doing of ['touchend', 'click', 'popstate']) addEventListener(doing, forgetAsker, true)
// and so may a step back, of which the router hears first: the screen that it shows must ask in its own name
router.afterEach(forgetAsker)

/** The screen for which code runs now. */
export const ownScreen = () => asker ?? front.value

/** Whether the screen that asked was left before the answer came. */
export const wasLeft = () => Boolean(asker) && asker !== front.value

/**
 * Resolves once the screen that asked is in front: at once, or when the member comes back to it. False where it has ended.
 */
export async function untilInFront(): Promise<boolean> {
  if (!wasLeft()) return true
  const screen = asker!
  const isThere = await awaited(new Promise<boolean>((resolve) => {
    const stop = watch([front, places], () => {
      const isBack = front.value === screen
      if (!isBack && places.value.some(({ id }) => screen.startsWith(`${id} `))) return
      stop()
      // once the change of screen is over
      setTimeout(resolve, 0, isBack)
    })
  }))
  if (isThere) forgetAsker()
  return isThere
}

/** Waits, and knows afterwards who asked. */
export function awaited<T>(work: Promise<T>): Promise<T> {
  const screen = ownScreen()
  return work.finally(() => {
    asker = screen
    nextTask.port2.postMessage(0)
  })
}

const { push, replace } = router
/** Judged once: whoever goes on may take further steps. */
const unlessLeft = (go: typeof push): typeof push => async (to) => {
  if (wasLeft()) return undefined
  forgetAsker()
  return go(to)
}
Object.assign(router, { push: unlessLeft(push), replace: unlessLeft(replace) })
