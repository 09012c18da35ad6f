import { computed, watch, type Ref } from 'vue'
import { useForm } from '@/core/screens/form'
import { readUser } from '@/core/servers/session'
import type { Id } from '@/core/values/record'
import { back } from '@/core/screens/back'
import { tellChange, type Kind } from '@/core/screens/changes'
import { once } from '@/core/servers/requests'
import { $tool } from '@/core/screens/tool'

/** Whether the member is of the staff that keep the library. */
export function useKeeper() {
  const viewer = computed(readUser)
  return computed(() => viewer.value?.level === 1)
}

/** For the library's forms: whoever doesn't keep it goes back. */
export function useKeeperOnly() {
  const viewer = computed(readUser)
  const isKeeper = computed(() => viewer.value?.level === 1)
  watch(viewer, (known) => known && !isKeeper.value && void back(), { immediate: true, flush: 'post' })
  return isKeeper
}

/** Deletes something once the member is sure. */
export const useRemoval = (kind: Kind, question: string, remove: (id: Id) => Promise<unknown>) => once(async (id: Id) => {
  if (!(await $tool.showConfirm(question))) return
  try {
    await remove(id)
  } catch (error) {
    // the answer may have been lost: the list tells
    tellChange(kind, id)
    throw error
  }
  tellChange(kind, id, null)
  // others have moved up, and are counted
  tellChange(kind)
  $tool.showMessage('删除成功！')
})

/** What was changed of a record that the form works on outlives the page. */
export function keepForm<T extends object>(name: string, record: Ref<T | undefined>) {
  const form = computed({ get: () => record.value, set: (changed) => void Object.assign(record.value!, changed) })
  const kept = useForm(name, { form })
  watch(record, (found) => found && kept.begin())
}

/** Saves a form of the library once the member is sure, and goes back; `id` is that of a stored one, a new one is looked for meanwhile. */
export function useRelease(kind: Kind, id: Id | undefined, problem: () => string, save: () => Promise<unknown>, lookAhead: () => void) {
  return once(async () => {
    const wrong = problem()
    if (wrong) return $tool.showMessage(wrong)
    if (!id) lookAhead()
    if (!(await $tool.showConfirm('确认提交吗？'))) return
    await save()
    tellChange(kind, id)
    $tool.showMessage('提交成功')
    await back()
  })
}
