import { readContent, sendContent } from '@/core/servers/content'
import { tryAgain } from '@/core/servers/http'
import { count, flag, id, list, number, record, text, type Id } from '@/core/values/record'
import { formatDate, parseDate } from '@/core/values/time'
import type { Page } from '@/ui/list/list'

const get = readContent
const post = sendContent
/** for what does no harm when it is done again */
const repeatable = { unanswered: tryAgain }

/** "2025-05-26 10:00:00", however the server writes it */
function moment(sent: unknown): string {
  const date = parseDate(text(sent))
  return date ? formatDate(date, 'yyyy-MM-dd hh:mm:ss') : text(sent)
}

/** Who studies. */
export type Learner = ReturnType<typeof toLearner>
const toLearner = record({
  nickName: text, headImageUrl: text,
  /** 1 platform, 2 distributor, 3 customer */
  level: count,
  /** points earned by courses */
  bcScore: count,
  toFundTrusteeship: flag, toAgreement: flag, toPromise: flag, toBind: flag,
})
export const fetchLearner = async () => toLearner((await get<Learner>('/bc/user/userInfo')).data)

export type CourseRow = ReturnType<typeof toCourseRow>
const toCourseRow = record({
  bcCourseId: id, courseTitle: text, coverImageUrl: text, teacherName: text, createDate: moment,
  /** 0 not begun, 1 begun, 2 finished */
  studyStatus: count,
  /** false: marked as closed to the member */
  hasAuth: (sent: unknown) => text(sent) === '' || flag(sent),
  /** points that open it */
  limitScore: count,
  /** whom it is for, by the codes of `access.ts`, separated by "," */
  courseScope: text,
  /** set where it stands outside the platform */
  courseUrl: text,
  /** of collected ones: 1 on top */
  collectTopFlag: count,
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
export type Module = ReturnType<typeof toModule>
const toModule = record({
  moduleId: id, moduleName: text, courseModuleImg: text,
  /** courses that the member hasn't seen yet */
  latestCourses: count,
})
export const fetchModules = async () => list((await get<Module[] | null>('/bc/course/moduleInfo')).data, toModule)
export const fetchModuleNames = async () => list((await get<Module[] | null>('/bc/course/moduleList')).data, toModule)

export type Directory = ReturnType<typeof toDirectory>
const toDirectory = record({ directoryId: id, directoryName: text, latestCourses: count })
export const fetchDirectories = async (moduleId: Id) => list((await get<Directory[] | null>('/bc/course/directoryList', { moduleId })).data, toDirectory)
export const clearNewMarks = (moduleId: Id) => post('/bc/course/cleanUpLatestCourses', { moduleId }, repeatable)

export type Camp = ReturnType<typeof toCamp>
const toCamp = record({ id, campName: text, subtitle: text, listImageUrl: text, startTime: text, endTime: text })
export const fetchCamps = async () => list((await get<Camp[] | null>('/bc/trainingCamp')).data, toCamp)
/** the address of a picture that tells all */
export const fetchCampPoster = async (campId = '') => text((await get<string>('/bc/trainingCamp/get', { id: campId })).data)

export type CourseDetail = ReturnType<typeof toDetail>
const toDetail = record({
  /** 1 a video, else a text */
  courseType: count,
  videoSeconds: count, textSeconds: count,
  /** what counts already */
  studySeconds: count,
  /** 2 finished */
  studyStatus: count,
  videoUrl: text, coverImageUrl: text,
  /** address of the text's page */
  textContentHtml: text,
  courseTitle: text, createDate: moment, bcUserNum: count, clickNum: count,
  /** several are joined by "、" */
  teacherName: text,
  /** 1 praised */
  praiseStatus: number,
  /** 1 collected */
  collectStatus: number,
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

export type Comment = ReturnType<typeof toComment>
const toComment = record({ commentPeopleName: text, createDate: moment, comment: text })
export async function listComments({ number: pageNo, size: pageSize }: Page<unknown>, { bcCourseId }: { bcCourseId: string }) {
  const { data } = await get<Records<Comment> | null>('/bc/comment', { bcCourseId, pageNo, pageSize })
  return { rows: list(data?.records, toComment), total: count(data?.total) }
}
/** Only chosen ones are listed: after a lost answer nothing tells whether it has arrived. */
export const sendComment = (bcCourseId: Id, comment: string) => post('/bc/comment', { bcCourseId, comment }, { unanswered: '网络中断，评论可能已提交，精选后展示' })

/** Points that a member got. */
export type ScoreRecord = ReturnType<typeof toScore>
const toScore = record({
  description: text,
  /** what for; see `ScoreList` */
  sourceType: number,
  createDate: moment, scoreNum: count,
})
export async function listScores({ number: pageNo, size: pageSize }: Page<unknown>) {
  // the total stands beside the payload
  const reply = await get<Records<ScoreRecord> | null>('/bc/userScoreRecord', { pageNo, pageSize }) as { totalScore?: number; data: Records<ScoreRecord> | null }
  // nothing names them, and several may come in one moment
  const rows = list(reply.data?.records, toScore).map((row) => ({ ...row, id: [row.createDate, row.sourceType, row.description, row.scoreNum].join() }))
  return { rows, total: number(reply.data?.total), totalScore: count(reply.totalScore) }
}

export type Ranked = ReturnType<typeof toRanked>
export interface Ranks {
  list: Ranked[]
  totalCount: number
  /** the member's own place; none without points */
  currentRank: number | undefined | null
  /** the member's points in this period */
  bcScore: number | undefined | null
}
const toRanked = record({ rank: count, nickName: text, scoreNum: count })
/** searchType: 0 the whole country, 1 the team; rankType: 0 today, 1 this month, 2 ever */
export async function listRanks(_page: Page<unknown>, query: { searchType: number; rankType: number }) {
  const reply = await get('/bc/userScoreRecord/ranking', query) as unknown as Partial<Ranks>
  return { rows: list(reply.list, toRanked), currentRank: number(reply.currentRank), bcScore: number(reply.bcScore) }
}
