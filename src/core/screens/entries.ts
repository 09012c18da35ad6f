import { getCurrentInstance, inject, onScopeDispose, provide, watch, type InjectionKey } from 'vue'
import { answerAtLast } from './back'
import { holdsEntries, inFront, isOnItsWay, usePlace, type Entry } from './places'
import { $tool } from './tool'

/**
 * One rule for all forms: what was typed or picked, and is neither sent nor kept as a draft, is asked about before it goes. The
 * fields of `ui/` follow it by themselves, and `useForm` sees to the rest.
 */
export function useEntries() {
  const place = usePlace()
  return {
    /** what stands there now was loaded or sent */
    settle: () => place.entries.forEach((entry) => entry.settle()),
    isOpen: () => holdsEntries(place),
  }
}

/** What is filled in on this screen stays by itself, or the screen asks about it in its own way. */
export const keepsDraft = () => void (usePlace().hasDraft = true)

/** The screen itself keeps what is refused after the member has left: nobody is asked while it is being sent. */
export const keepsRefused = () => void (usePlace().keepsRefused = true)

/** Adds what can be filled in, for as long as it stands there. */
export function addEntry(entry: Entry) {
  const { entries } = usePlace()
  entries.add(entry)
  onScopeDispose(() => entries.delete(entry))
}

const key: InjectionKey<true> = Symbol('no entries')
/** What is typed and picked below this only narrows down what is shown. */
export const withoutEntries = () => provide(key, true)

/**
 * For a field: returns the `set` of its model, which notes what stood there before the member changed it.
 *   const text = defineModel<string>({ set: (typed) => entered(typed) })
 *   const entered = useField(() => text.value)
 */
export function useField(value: () => unknown, { isShort = false, counts = () => true }: { isShort?: boolean; counts?: () => boolean } = {}) {
  if (inject(key, false)) return <T>(given: T) => given
  const instance = getCurrentInstance()
  /** a sheet that was closed has done with its fields */
  function isHidden() {
    const root = instance?.proxy?.$el as Node | undefined
    const sheet = (root instanceof Element ? root : root?.parentElement)?.closest<HTMLElement>('.van-popup')
    return sheet?.style.display === 'none'
  }
  const textOf = () => JSON.stringify(value()) ?? ''
  let before: string | undefined
  addEntry({ isShort, isOpen: () => before !== undefined && counts() && textOf() !== before && !isHidden(), settle: () => void (before = undefined) })
  return <T>(given: T) => {
    before ??= textOf()
    return given
  }
}

answerAtLast(async () => {
  const place = inFront.value
  if (!place || place.hasDraft || !holdsEntries(place)) return false
  const title = '确认离开吗？'
  if (!isOnItsWay(place)) return !(await $tool.showConfirm('离开后，填写的内容不会保留', { title, confirm: '离开', cancel: '继续填写' }))
  if (place.keepsRefused) return false
  // the answer makes the question pointless
  const stop = watch(() => place.sending, (sending) => sending || $tool.hideQuestion())
  const goes = await $tool.showConfirm('还在提交。如果没有成功，填写的内容不会保留', { title, confirm: '离开', cancel: '继续等待' })
  stop()
  return !goes
})
