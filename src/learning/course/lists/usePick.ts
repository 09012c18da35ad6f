import { shallowRef } from 'vue'
import { back } from '@/core/screens/back'
import { sameId, type Id } from '@/core/values/record'
import { $tool } from '@/core/screens/tool'
import { useGoodsPicks } from '@/goods'

interface Pickable {
  bcCourseId: Id
  courseTitle: string
}

/** A tick picks a course for the goods behind and goes back; taking the tick away leaves the goods as it was. */
export function usePick(given: Id = '') {
  const picked = shallowRef(given)
  async function pick({ bcCourseId, courseTitle }: Pickable) {
    if (sameId(bcCourseId, picked.value)) {
      picked.value = ''
      useGoodsPicks().course = undefined
      return $tool.showMessage('请选择课程！')
    }
    picked.value = bcCourseId
    useGoodsPicks().course = { bcCourseId, courseTitle }
    await back()
  }
  return { picked, pick }
}
