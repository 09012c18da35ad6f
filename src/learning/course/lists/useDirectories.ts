import { ref, shallowRef } from 'vue'
import { listen } from '@/core/screens/events'
import { Failure } from '@/core/servers/http'
import { sameId, type Id } from '@/core/values/record'
import { latest } from '@/core/servers/requests'
import { router } from '@/core/screens/router'
import { $tool } from '@/core/screens/tool'
import { fetchDirectories, listDirectory, type Directory } from '../api'
import { useCourses } from '../courses'

/** The directories of a part of the school, and the courses of the open one. */
export function useDirectories(more: () => object) {
  const directories = ref<Directory[]>()
  const chosen = shallowRef(0)
  /** nobody answered */
  const failure = shallowRef<Failure>()
  const courses = useCourses(listDirectory, () => ({ keyword: '', directoryId: directories.value?.[chosen.value]?.directoryId, ...more() }))

  const ask = latest(fetchDirectories)
  let open: Id = ''
  async function load(moduleId: Id) {
    failure.value = undefined
    // nothing of one part stands under the name of another
    if (!sameId(moduleId, open)) directories.value = undefined
    open = moduleId
    try {
      const found = await ask(moduleId)
      if (!found) return
      directories.value = found
      if (chosen.value >= found.length) chosen.value = 0
      if (found.length) void courses.restart()
    } catch (error) {
      if (!(error instanceof Failure)) throw error
      if (!error.code) return void (failure.value = error)
      $tool.showFailure(error)
      await router.replace({ name: 'classificationView' })
    }
  }
  listen('connected', () => void (failure.value && load(open)))
  return { directories, chosen, failure, courses, load }
}
