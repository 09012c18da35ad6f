import { useList, type List, type Page } from '@/ui/list/list'
import type { CourseRow, Courses } from './api'

/** A list of courses, which shows how far each is studied by now. */
export const useCourses = (load: (page: Page<unknown>, query?: object) => Promise<Courses>, query: () => object = () => ({})): List<CourseRow, Courses> =>
  useList(load, { id: 'bcCourseId', query, of: 'course' })
