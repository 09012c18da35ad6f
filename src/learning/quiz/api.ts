import { $http, tryAgain, type Failure } from '@/core/servers/http'
import { count, flag, id, list, number, record, sameId, text, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

const family = '/api/lotteryActivity'

/** Refused where the member may not play; "E002" asks for a phone first. `sharePeopleId`: by whose link they came. */
export const validate = (activityId: Id, sharePeopleId?: Id) => $http.get(`${family}/validate`, { params: { activityId, sharePeopleId } })

export const sendPhoneCode = (phone: string) => $http.get(`${family}/verificationCode`, { params: { phone } })
export const bindPhone = (phone: string, verificationCode: string) => $http.post(`${family}/bindPhone`, { phone, verificationCode }, { unanswered: tryAgain })

/** How the member has done in one quiz so far. What they haven't got yet is missing. */
export type OwnRanking = ReturnType<typeof toOwnRanking>
const toOwnRanking = record({
  /** papers begun, and passed */
  totalNum: count, finishNum: count,
  /** the fastest, in seconds */
  usedTime: number,
  /** players are ranked within it */
  province: text, ranking: number,
})
export const fetchOwnRanking = async (activityId: Id) =>
  toOwnRanking((await $http.get<OwnRanking | null>(`${family}/answerRankingMyQuery`, { params: { activityId } })).data ?? ({} as OwnRanking))

export type RankedPlayer = ReturnType<typeof toPlayer>
const toPlayer = record({ peopleId: id, ranking: number, headImageUrl: text, nickName: text, usedTime: count })
export const listRanking = async (activityId: Id) =>
  list((await $http.get<RankedPlayer[] | null>(`${family}/answerRankingQuery`, { params: { activityId, row: 10 } })).data, toPlayer)

/** Whether a paper was begun and can be gone on with. */
export const hasOpenPaper = async (activityId: Id) =>
  flag((await $http.get(`${family}/continueAnswerFlag`, { params: { activityId } })).data)
export const countFruitCards = async () => count((await $http.get(`${family}/getUserFruitCardNum`)).data)

export type QuizOption = ReturnType<typeof toOption>
/** `came`: as the server sent it, which wants it back */
export type QuizQuestion = ReturnType<typeof toUniform> & { came?: ReturnType<typeof toUniform> }
const toOption = record({
  /** its letter; answers are made of these */
  optionName: text,
  optionValue: text,
  /** ruled out */
  close: flag,
})
const toUniform = record({
  /** within the member's paper */
  id,
  /** the paper */
  lotteryAnswerRecordId: id,
  questionNo: text, questionName: text,
  /** 1: one answer, else several */
  questionType: count,
  score: text, list: (options: QuizOption[] | null) => list(options, toOption),
})
const toQuestion = (came: QuizQuestion): QuizQuestion => ({ ...toUniform(came), came })
const fetchQuestion = async (path: string, params: Record<string, Id>) => toQuestion((await $http.get<QuizQuestion>(path, { params })).data)

/** Begins a new paper. */
export const startAnswer = (activityId: Id) => fetchQuestion(`${family}/startAnswer`, { activityId })
/** The question at which the member's paper stands. */
export const continueAnswer = (activityId: Id) => fetchQuestion(`${family}/continueAnswer`, { activityId })
export const getNextQuestion = ({ id, lotteryAnswerRecordId }: QuizQuestion) => fetchQuestion(`${family}/getNextQuestion`, { id, lotteryAnswerRecordId })

/** The question at which a friend is stuck, with its right answer. Visitors may ask. */
export type HelpQuestion = QuizQuestion & { rightAnswers: string }
export async function fetchHelpQuestion(id: Id): Promise<HelpQuestion> {
  const { data } = await $http.get<HelpQuestion>('/lotteryActivity/getAnswerRecordDetails', { params: { id } })
  return { ...toQuestion(data), rightAnswers: text(data.rightAnswers) }
}

/** What came of an answer. */
export type CommitResult = ReturnType<typeof toResult>
const toResult = record({
  /** "false" wrong, "next" the next question follows, "finish" the paper is complete */
  status: text,
  /** no friend may be asked (again) */
  forHelp: flag,
  /** with "finish" */
  totalScore: text, usedTime: count,
  /** the fruit card that the paper has unlocked; "" for none */
  imageUrl: text, fruitCardName: text,
  /** 0 another paper earns another draw, 1 no more are to be had that way */
  rewardLotteryNumberLimit: number,
})

export const resultIn = ({ data }: Failure) => ((data as CommitResult | null | undefined)?.status ? toResult(data as CommitResult) : undefined)

/** `answers`: the letters of the chosen options. The question goes back as it came, with what was ticked. */
export async function commitAnswer(question: QuizQuestion, answers: string) {
  const chosen = answers.split(',')
  const { came = question } = question
  const options = list(came.list).map((option) => ({ ...option, check: chosen.includes(text(option.optionName)) }))
  return toResult((await $http.post<CommitResult>(`${family}/commitAnswer`, { ...came, list: options, answers }, { unanswered: tryAgain })).data)
}
/** Asks a friend; the reply tells how the paper goes on after their help. */
export const forHelp = async ({ id, lotteryAnswerRecordId }: QuizQuestion) =>
  toResult((await $http.get<CommitResult>(`${family}/forHelp`, { params: { lotteryAnswerRecordId, id } })).data)

export type ExamSummary = ReturnType<typeof toSummary>
const toSummary = record({ paperName: text, questionCount: text, totalScore: text })
export const fetchSummary = async (lotteryAnswerRecordId: Id) =>
  toSummary((await $http.get<ExamSummary>(`${family}/getExamDetail`, { params: { lotteryAnswerRecordId } })).data)

/** One paper in the member's list. */
export type QuizRecord = ReturnType<typeof toRecord>
const toRecord = record({
  id, number: text, pass: flag, score: count, usedTime: count,
  /** their fastest */
  optimumRecord: flag,
  startTime: text,
  /** at which the paper failed; "" for none */
  wrongQuestionName: text,
  /** the activity was shared for this paper, which tells the right answer */
  share: flag,
  rightAnswersValue: text,
  /** it has earned a draw */
  lotteryUserNumberFlag: flag,
  activityStyle: count,
})
export const listRecords = async ({ number: pageNo, size: pageSize }: Page<QuizRecord>, { activityId }: { activityId: Id }) =>
  list((await $http.get<QuizRecord[] | null>(`${family}/answerRecord/list`, { params: { pageNo, pageSize, activityId } })).data, toRecord)
/** How a paper went whose last answer had no reply; nothing where it wasn't passed. */
export async function findPassed({ lotteryAnswerRecordId }: QuizQuestion, activityId: Id) {
  const found = (await listRecords({ number: 1, size: 20 }, { activityId })).find((one) => sameId(one.id, lotteryAnswerRecordId))
  return found?.pass ? toResult({ status: 'finish', totalScore: text(found.score), usedTime: found.usedTime } as CommitResult) : undefined
}
export const shareRecord = (id: Id) => $http.get(`${family}/shareAnswerRecord`, { params: { id } })

type PaperOption = ReturnType<typeof toPaperOption>
const toPaperOption = record({ option_name: text, option_value: text })
/** options come as JSON in a text */
function optionsIn(value: unknown): PaperOption[] {
  try {
    return list(typeof value === 'string' ? (JSON.parse(value) as PaperOption[]) : (value as PaperOption[]), toPaperOption)
  } catch {
    return []
  }
}
export type PaperQuestion = ReturnType<typeof toPaperQuestion>
const toPaperQuestion = record({
  id, questionNo: text, questionName: text, score: text, questionOptions: optionsIn,
  /** letters, joined by "," */
  answers: text,
  rightAnswers: text,
})
/** A paper that was answered. */
export type TestPaper = ReturnType<typeof toPaper>
const toPaper = record({ score: text, list: (questions: PaperQuestion[] | null) => list(questions, toPaperQuestion) })
export const fetchPaper = async (lotteryAnswerRecordId: Id) =>
  toPaper((await $http.get<TestPaper>(`${family}/answerRecordDetails/List`, { params: { lotteryAnswerRecordId } })).data)

export type FruitCard = ReturnType<typeof toCard>
const toCard = record({ id, haveFlag: flag, miniImageUrl: text, introductionImageUrl: text })
export const listFruitCards = async () => list((await $http.get<FruitCard[] | null>(`${family}/fruitCard/list`)).data, toCard)
