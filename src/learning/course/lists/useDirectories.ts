import { reactive, shallowRef, watch } from 'vue'
import type { Id } from '@/core/values/record'
import { useRecord } from '@/core/servers/requests'
import { router } from '@/core/screens/router'
import { $tool } from '@/core/screens/tool'
import { fetchDirectories, listDirectory } from '../api'
import { useCourses } from '../courses'

/** The directories of a part of the school, and the courses of the open one. */
export function useDirectories(moduleId: () => Id | undefined, more: () => object) {
  const chosen = shallowRef(0)
  const directories = useRecord(async () => {
    const part = moduleId()
    return part === undefined ? undefined : reactive(await fetchDirectories(part))
  })
  const open = () => directories.record.value?.[chosen.value]
  const courses = useCourses(listDirectory, () => ({ keyword: '', directoryId: open()?.directoryId, ...more() }))

  watch(moduleId, () => {
    // nothing of one part stands under the name of another
    directories.record.value = undefined
    void directories.load()
  })
  watch(directories.record, (found) => {
    if (!found) return
    if (chosen.value >= found.length) chosen.value = 0
    if (found.length) void courses.restart()
  })
  watch(directories.failure, async (refused) => {
    if (!refused?.code) return
    $tool.showFailure(refused)
    await router.replace({ name: 'classificationView' })
  })
  return { directories, chosen, open, courses }
}
