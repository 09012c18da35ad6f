import { defineStore } from 'pinia'
import { watch } from 'vue'
import type { Id } from '@/core/values/record'
import { onShown } from '@/core/screens/screen'
import { useList, type List, type Page } from '@/ui/list/list'
import type { CourseRow, Courses } from './api'

/** What became of the courses that were opened: how far they are studied, or "offline" for one that is gone. */
export const useCourseVisits = defineStore('courseVisits', { state: () => ({ of: {} as Record<Id, number | 'offline'> }) })

function follow(list: List<CourseRow>) {
  for (const course of [...list.rows]) {
    const visit = useCourseVisits().of[course.bcCourseId]
    if (visit === 'offline') list.remove(course.bcCourseId)
    else if (visit) course.studyStatus = Math.max(course.studyStatus, visit)
  }
}

/** A list of courses. Whoever comes back from one finds the rows in their place, and how far each is studied. */
export function useCourses(load: (page: Page<unknown>, query?: object) => Promise<Courses>, query: () => object = () => ({})) {
  const list: List<CourseRow, Courses> = useList(load, { id: 'bcCourseId', query })
  onShown(({ first }) => first || follow(list))
  // a course may count as finished only after the member is back
  watch(() => ({ ...useCourseVisits().of }), () => follow(list))
  return list
}
