import { computed, watch } from 'vue'
import { readUser } from '@/core/servers/session'
import { back } from '@/core/screens/back'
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
export const useRemoval = (question: string, done: () => unknown) => once(async (remove: () => Promise<unknown>) => {
  if (!(await $tool.showConfirm(question))) return
  await remove()
  $tool.showMessage('删除成功！')
  done()
})

/** Saves a form of the library once the member is sure, and goes back. */
export function useRelease(problem: () => string, save: () => Promise<unknown>) {
  return once(async () => {
    const wrong = problem()
    if (wrong) return $tool.showMessage(wrong)
    if (!(await $tool.showConfirm('确认提交吗？'))) return
    await save()
    $tool.showMessage('提交成功')
    await back()
  })
}
