import { $http, tryAgain } from '@/core/servers/http'
import { count, flag, id, list, record, text, type Id } from '@/core/values/record'
import { settings } from '@/core/servers/settings'
import type { Page } from '@/ui/list/list'

/** A kind of courses in the older library. */
export type Category = ReturnType<typeof toCategory>
const toCategory = record({
  id, title: text, typePic: text,
  /** how many courses are new */
  news: count,
  courseCount: count,
  /** set where it is important */
  subTitle: text,
})
export const fetchCategories = async (pid: Id) => list((await $http.get<Category[] | null>('/api/course/courseTypeList', { params: { pid } })).data, toCategory)
/** The same, for whoever files a course. */
export const fetchTypes = async (pid: Id) => list((await $http.get<Category[] | null>('/api/course/findTypeList', { params: { pid } })).data, toCategory)

/** A course on an outside platform. */
export type LibraryCourse = ReturnType<typeof toCourse>
const toCourse = record({
  id, courseTitle: text, coursePicPath: text,
  /** "": the member may not watch it */
  courseUrl: text,
  /** opens it on that platform */
  coursePassword: text,
  typeId: text,
  /** whom it is for: a code in the record, words in lists */
  receiver: text,
  topFlag: count, releaseTime: text,
  /** not studied yet */
  newFlag: flag,
})

export interface Filter {
  keyword: string
  typeId: Id
  pid?: Id
}
export async function listLibrary({ number: pageNo }: Page<unknown>, filter: Filter) {
  const { data } = await $http.get<{ courseLList: LibraryCourse[] | null; count: number } | null>('/api/course/list', { params: { ...filter, pageNo } })
  return { rows: list(data?.courseLList, toCourse), count: count(data?.count) }
}
export const fetchLibraryCourse = async (courseId: Id) => toCourse((await $http.get<LibraryCourse>('/api/course/get', { params: { id: courseId } })).data)
export const deleteCourse = (courseId: Id) => $http.post('/api/course/delete', { id: courseId }, { unanswered: tryAgain })

export type CourseForm = Pick<LibraryCourse, 'courseTitle' | 'courseUrl' | 'coursePassword' | 'coursePicPath' | 'receiver' | 'typeId'> & { topFlag: 0 | '0' | '1' }
/** That server wants the slash twice. Resolves to what it says. */
export const saveCourse = async (courseId: string, form: CourseForm) =>
  text((await $http.post(`${settings.manageServer.replace(/\/*$/, '')}//api/course/save`, { id: courseId, ...form }, { unanswered: tryAgain })).message)
