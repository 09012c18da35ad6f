import { askContent, sendContent } from '@/core/servers/content'
import { tryAgain, type Query } from '@/core/servers/http'
import { count, flag, id, list, number, record, text, type Id } from '@/core/values/record'
import { formatDate, parseDate } from '@/core/values/time'
import type { Page } from '@/ui/list/list'

const get = async <T>(path: string, params?: Query) => ({ data: (await askContent<T>(path, params)) as T })
const post = sendContent
/** for what does no harm when it is done again */
const repeatable = { unanswered: tryAgain }

/** "2025-05-26 10:00:00", however the server writes it */
function moment(sent: unknown): string {
  const date = parseDate(text(sent))
  return date ? formatDate(date, 'yyyy-MM-dd hh:mm:ss') : text(sent)
}

/** Who studies. */
export interface Learner {
  nickName: string
  headImageUrl: string
  /** 1 platform, 2 distributor, 3 customer */
  level: number
  /** points earned by courses */
  bcScore: number
  toFundTrusteeship: boolean
  toAgreement: boolean
  toPromise: boolean
  toBind: boolean
}
const toLearner = record<Learner>({
  nickName: text, headImageUrl: text, level: count, bcScore: count, toFundTrusteeship: flag, toAgreement: flag, toPromise: flag, toBind: flag,
})
export const fetchLearner = async () => toLearner((await get<Learner>('/bc/user/userInfo')).data)

export interface CourseRow {
  bcCourseId: Id
  courseTitle: string
  coverImageUrl: string
  teacherName: string
  createDate: string
  /** 0 not begun, 1 begun, 2 finished */
  studyStatus: number
  /** false: marked as closed to the member */
  hasAuth: boolean
  /** points that open it */
  limitScore: number
  /** whom it is for, by the codes of `access.ts`, separated by "," */
  courseScope: string
  /** set where it stands outside the platform */
  courseUrl: string
  /** of collected ones: 1 on top */
  collectTopFlag: number
  collectStatus: number | undefined
}
const toCourseRow = record<CourseRow>({
  bcCourseId: id, courseTitle: text, coverImageUrl: text, teacherName: text, createDate: moment, studyStatus: count,
  hasAuth: flag, limitScore: count, courseScope: text, courseUrl: text, collectTopFlag: count,
  collectStatus: number,
})

interface Records<T> {
  records: T[] | null
  total?: number
  count?: number
}
export interface Courses {
  rows: CourseRow[]
  /** of all pages; not every list tells */
  total: number | undefined
  count: number
}
const courseList = (path: string) => async ({ number: pageNo, size: pageSize }: Page<unknown>, query?: object): Promise<Courses> => {
  const { data } = await get<Records<CourseRow> | null>(path, { ...query, pageNo, pageSize })
  return { rows: list(data?.records, toCourseRow), total: number(data?.total), count: count(data?.count) }
}
export const listRecommended = courseList('/bc/course/findRecommendedCourseList')
export const listViewed = courseList('/bc/courseBrowseRecord/findList')
export const listCollected = courseList('/bc/collect')
export const searchCourses = courseList('/bc/course/findCourseList')
export const listDirectory = courseList('/bc/course')

export const findTitles = async (keyword: string) => list((await get<string[] | null>('/bc/course/findCourseTitleList', { keyword })).data, text)

/** A part of the school. */
export interface Module {
  moduleId: Id
  moduleName: string
  courseModuleImg: string
  /** courses that the member hasn't seen yet */
  latestCourses: number
}
const toModule = record<Module>({ moduleId: id, moduleName: text, courseModuleImg: text, latestCourses: count })
export const fetchModules = async () => list((await get<Module[] | null>('/bc/course/moduleInfo')).data, toModule)
export const fetchModuleNames = async () => list((await get<Module[] | null>('/bc/course/moduleList')).data, toModule)

export interface Directory {
  directoryId: Id
  directoryName: string
  latestCourses: number
}
const toDirectory = record<Directory>({ directoryId: id, directoryName: text, latestCourses: count })
export const fetchDirectories = async (moduleId: Id) => list((await get<Directory[] | null>('/bc/course/directoryList', { moduleId })).data, toDirectory)
export const clearNewMarks = (moduleId: Id) => post('/bc/course/cleanUpLatestCourses', { moduleId }, repeatable)

export interface Camp {
  id: Id
  campName: string
  subtitle: string
  listImageUrl: string
  startTime: string
  endTime: string
}
const toCamp = record<Camp>({ id, campName: text, subtitle: text, listImageUrl: text, startTime: text, endTime: text })
export const fetchCamps = async () => list((await get<Camp[] | null>('/bc/trainingCamp')).data, toCamp)
/** the address of a picture that tells all */
export const fetchCampPoster = async (campId = '') => text((await get<string>('/bc/trainingCamp/get', { id: campId })).data)

export interface CourseDetail {
  /** 1 a video, else a text */
  courseType: number
  videoSeconds: number
  textSeconds: number
  /** what counts already */
  studySeconds: number
  /** 2 finished */
  studyStatus: number
  videoUrl: string
  coverImageUrl: string
  /** address of the text's page */
  textContentHtml: string
  courseTitle: string
  createDate: string
  bcUserNum: number
  clickNum: number
  /** several are joined by "、" */
  teacherName: string
  /** 1 praised */
  praiseStatus: number | undefined
  /** 1 collected */
  collectStatus: number | undefined
  shareTitle: string
  shareCopywriting: string
  shareImageUrl: string
}
const toDetail = record<CourseDetail>({
  courseType: count, videoSeconds: count, textSeconds: count, studySeconds: count, studyStatus: count, videoUrl: text, coverImageUrl: text,
  textContentHtml: text, courseTitle: text, createDate: moment, bcUserNum: count, clickNum: count, teacherName: text, praiseStatus: number, collectStatus: number,
  shareTitle: text, shareCopywriting: text, shareImageUrl: text,
})
export const fetchCourse = async (bcCourseId = '') => toDetail((await get<CourseDetail>('/bc/course/detail', { bcCourseId })).data)

/** Notes that a course was opened. */
export const saveBrowse = (bcCourseId: Id) => post('/bc/courseBrowseRecord/save', {}, { params: { bcCourseId }, unanswered: '' })
/** `seconds` are all that the member has studied the course for. */
export const reportStudy = (bcCourseId: Id, seconds: number) => post('/bc/user/updateStudySeconds', { bcCourseId, seconds }, { unanswered: '' })
export const finishCourse = (bcCourseId: Id, seconds: number) => post('/bc/user/finishTextCourse', { bcCourseId, seconds }, repeatable)

/** The server wants to know what stood before, too. */
export const praise = (bcCourseId: Id, on: boolean, praiseStatus?: number) => post('/bc/praise', { bcCourseId, praiseFlag: on ? '1' : '2', praiseStatus }, repeatable)
export const collect = (bcCourseId: Id, on: boolean, collectStatus?: number) => post('/bc/collect', { bcCourseId, collectFlag: on ? '1' : '2', collectStatus }, repeatable)
/** Puts a collected course on top, or takes it down again. */
export const turnTop = ({ bcCourseId, collectTopFlag }: CourseRow) => post('/bc/collect/upCourse', { bcCourseId, collectTopFlag }, repeatable)

export interface Comment {
  commentPeopleName: string
  createDate: string
  comment: string
}
const toComment = record<Comment>({ commentPeopleName: text, createDate: moment, comment: text })
export async function listComments({ number: pageNo, size: pageSize }: Page<unknown>, { bcCourseId }: { bcCourseId: string }) {
  const { data } = await get<Records<Comment> | null>('/bc/comment', { bcCourseId, pageNo, pageSize })
  return { rows: list(data?.records, toComment), total: count(data?.total) }
}
export const sendComment = (bcCourseId: Id, comment: string) => post('/bc/comment', { bcCourseId, comment }, repeatable)

/** Points that a member got. */
export interface ScoreRecord {
  description: string
  /** what for; see `ScoreList` */
  sourceType: number | undefined
  createDate: string
  scoreNum: number
}
const toScore = record<ScoreRecord>({ description: text, sourceType: number, createDate: moment, scoreNum: count })
export async function listScores({ number: pageNo, size: pageSize }: Page<unknown>) {
  // the total stands beside the payload
  const reply = await get<Records<ScoreRecord> | null>('/bc/userScoreRecord', { pageNo, pageSize }) as { totalScore?: number; data: Records<ScoreRecord> | null }
  return { rows: list(reply.data?.records, toScore), total: number(reply.data?.total), totalScore: count(reply.totalScore) }
}

export interface Ranked {
  rank: number
  nickName: string
  scoreNum: number
}
export interface Ranks {
  list: Ranked[]
  totalCount: number
  /** the member's own place; none without points */
  currentRank: number | undefined | null
  /** the member's points in this period */
  bcScore: number | undefined | null
}
const toRanked = record<Ranked>({ rank: count, nickName: text, scoreNum: count })
/** searchType: 0 the whole country, 1 the team; rankType: 0 today, 1 this month, 2 ever */
export async function listRanks(_page: Page<unknown>, query: { searchType: number; rankType: number }) {
  const reply = await get('/bc/userScoreRecord/ranking', query) as unknown as Partial<Ranks>
  return { rows: list(reply.list, toRanked), currentRank: number(reply.currentRank), bcScore: number(reply.bcScore) }
}
