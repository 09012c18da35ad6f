import { $http, type Query } from '@/core/servers/http'
import { amount, count, flag, id, list, number, record, text, total, type Id } from '@/core/values/record'

/** A shopkeeper whom the member brought in, and what they shipped in the last 45 days. */
export type Referred = ReturnType<typeof toReferred>
const toReferred = record({
  referenceName: text, referenceId: id, sendCount: count,
  /** yuan */
  sendAmount: total,
})

const figure = (value: unknown) => number(value)

/** The sales of the last 45 days, beside what each task asks for. What isn't known stays open. */
const figures = {
  userSentAmount: amount, userSentAmountLimit: amount, referenceOrderAmount: amount, referenceOrderAmountLimit: amount,
  userSentRation1: figure, userSentRation2: figure, userSentRation3: figure,
  referenceSentRation1: figure, referenceSentRation2: figure, referenceSentRation3: figure,
}
export type TaskFigures = { [K in keyof typeof figures]?: ReturnType<(typeof figures)[K]> }

/** A member's road from shopkeeper to distributor. */
export type TaskProgress = ReturnType<typeof toTaskProgress>
const toTaskProgress = record({
  ...figures,
  /** "" while no task is met */
  assessmentId: id,
  /** −1 not applied, 0 applied, 1 study and exam are open, 2 exam passed, 3 materials submitted, 4 approved */
  assessmentStatus: (value) => number(value, -1),
  /** the task that was met: 1, 2 or 3 */
  completeTaskNo: figure,
  /** how the server puts it while none is met */
  applyStatusText: text,
  /** nothing where there is none to show */
  referenceList: (value: Referred[] | null | undefined) => (value ? list(value, toReferred) : undefined),
  /** below 0 or nothing before the first exam */
  maxScore: figure,
  /** the materials are still to be submitted */
  commitInfoFlag: flag,
  refuseReason: text, assessmentApplyTime: text, examEndTime: text, applyUserTime: text,
  /** messenger code of the platform's contact */
  bossCodeUrl: text,
  /** the member's record in the workbench */
  customerId: id,
  headImageUrl: text, nickName: text,
})

/** Whose road it is: the first of these that is known counts. */
export interface Whose {
  assessmentId?: string
  peopleApplyId?: string
  peopleId?: string
}
function onlyFirst({ assessmentId = '', peopleApplyId = '', peopleId = '' }: Whose): Query {
  if (assessmentId) return { assessmentId, peopleApplyId: '', peopleId: '' }
  return { assessmentId, peopleApplyId, peopleId: peopleApplyId ? '' : peopleId }
}

async function progressAt(path: string, params?: Query) {
  return toTaskProgress((await $http.get<TaskProgress | null>(path, { params })).data ?? ({} as TaskProgress))
}
export const fetchOwnProgress = () => progressAt('/api/assessment/taskProgressDetail')
export const fetchProgress = (whose: Whose) => progressAt('/api/assessment/taskProgressDetail', onlyFirst(whose))
export const fetchAssessment = (whose: Whose) => progressAt('/api/assessment/get', onlyFirst(whose))

export type Course = ReturnType<typeof toCourse>
const toCourse = record({
  id, courseTitle: text,
  /** 1 video, else text */
  courseType: count,
  videoSeconds: count, textSeconds: count,
  /** 0 not begun, 1 begun, 2 finished */
  studyStatus: count,
})

export type StudyStatus = ReturnType<typeof toStudyStatus>
const toStudyStatus = record({
  promotionCourseList: (value: Course[] | null) => list(value, toCourse),
  /** minutes */
  examTime: figure,
  questionNumber: figure,
  /** of three a day */
  remainExamCount: figure,
  maxScore: figure, canExam: flag,
})
export const fetchStudyStatus = async () =>
  toStudyStatus((await $http.get<StudyStatus | null>('/api/assessment/studyStatus')).data ?? ({} as StudyStatus))

/** Applies for the promotion once more; resolves to what the server says. */
export const applyAgain = async () => (await $http.post('/api/peopleApply/saveAuto')).message

/** A shopkeeper on the road, as their distributor sees it. */
export type Climber = ReturnType<typeof toClimber>
const toClimber = record({
  id, peopleId: id, nickName: text, headImageUrl: text,
  /** "" while no task is met */
  assessmentId: id,
  /** per cent */
  taskProgress: count,
  ownOrderCount: count, ownOrderAmount: total, bereferenceOrderCount: count, bereferenceOrderAmount: total,
})

async function climbers(params: Query) {
  return list((await $http.get<Climber[] | null>('/api/assessment/teamUpgrade/list', { params })).data, toClimber)
}
export const listClimbers = (query: { status: number; sort: number; pageNo: number; lastId: Id }) =>
  climbers({ keyword: '', status: query.status, sort: query.sort, pageNo: query.pageNo, pageSize: 20, lastId: query.lastId })
export const searchClimbers = (keyword: string, pageNo: number, lastId: Id) => climbers({ keyword, pageNo, lastId })

/** How many shopkeepers stand at each stage. */
export type StageCounts = ReturnType<typeof toStageCounts>
const toStageCounts = record({ status0: count, status1: count, status2: count })
export const fetchStageCounts = async () =>
  toStageCounts((await $http.get<StageCounts | null>('/api/assessment/teamUpgrade/count')).data ?? ({} as StageCounts))
