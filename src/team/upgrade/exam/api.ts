import { $http } from '@/core/servers/http'
import { count, flag, id, list, number, record, text, type Id } from '@/core/values/record'

type Option = ReturnType<typeof toOption>
const toOption = record({
  /** a single character */
  key: text,
  value: text,
})
export type Question = ReturnType<typeof toQuestion>
const toQuestion = record({
  questionContent: text,
  /** 3: several answers; 1 and 2: one */
  questionType: count,
  questionOption: (value: Option[] | null) => list(value, toOption),
})
export type ExamPaper = ReturnType<typeof toPaper>
const toPaper = record({
  /** "" where the server gave no paper */
  examId: id,
  /** in the order in which they are answered */
  questionList: (value: Question[] | null) => list(value, toQuestion),
  /** time allowed; 0 where it isn't told */
  examSeconds: (value) => Math.trunc(count(value)),
})

/** Begins a new paper, which uses up one of the day's attempts. */
export async function startExam(version?: string) {
  const options = { params: { version }, unanswered: '没有收到答复，考试可能已经开始。请先核对今日考试次数，再决定是否重考' }
  return toPaper((await $http.post<ExamPaper | null>('/api/assessment/startExam', undefined, options)).data ?? ({} as ExamPaper))
}

/** Hands in one text for each question; resolves to what the server says. */
export const commitExam = async (examId: Id, examAnswersCommit: string[], version?: string) =>
  (await $http.post('/api/assessment/commit', { examId, examAnswersCommit, ...(version && { version: 1 }) })).message

export type WrongAnswer = ReturnType<typeof toWrongAnswer>
const toWrongAnswer = record({ questionContent: text, commitAnswer: text, rightAnswer: text })
const figure = (value: unknown) => number(value)
export type ScoreSheet = ReturnType<typeof toScoreSheet>
const toScoreSheet = record({
  examScore: figure, passCount: figure, allCount: figure,
  /** 1 passed, 2 failed */
  examStatus: count,
  isOvertime: flag,
  error: (value: WrongAnswer[] | null) => list(value, toWrongAnswer),
  /** of the member's road, after this paper; −1 where it isn't told */
  assessmentStatus: (value) => number(value, -1),
  /** attempts left today */
  remainExamCount: count,
})
/** Refused as long as the paper isn't handed in. */
export const fetchScore = async (examId: Id) =>
  toScoreSheet((await $http.get<ScoreSheet | null>('/api/assessment/getScore', { params: { examId } })).data ?? ({} as ScoreSheet))
