import type { Course, StudyStatus, TaskFigures } from './api'

type Figure = number | string

/** How much of a bar is filled, in per cent. Without a target there is nothing left to reach. */
export function share(value?: Figure, target?: Figure): number {
  const part = (Number(value ?? NaN) / Number(target ?? NaN)) * 100
  return part <= 100 ? Math.max(0, part) : 100
}

export interface Task {
  name: string
  goal: string
  unit: string
  /** of the member, and of the shopkeepers they brought in */
  lines: { label: string; value?: Figure; target?: Figure }[]
}

const lines = (own: [Figure?, Figure?], referred: [Figure?, Figure?]): Task['lines'] => [
  { label: '自己：', value: own[0], target: own[1] },
  { label: '推荐入驻掌柜：', value: referred[0], target: referred[1] },
]

/** The three tasks; one of them is enough. */
export const tasksOf = (figures: TaskFigures): Task[] => [
  {
    name: '任务一', goal: '45天发货订单金额分别达标', unit: '元',
    lines: lines([figures.userSentAmount, figures.userSentAmountLimit], [figures.referenceOrderAmount, figures.referenceOrderAmountLimit]),
  },
  {
    name: '任务二', goal: '45天发货订单件数分别达标', unit: '件',
    lines: lines([figures.userSentRation1, figures.userSentRation2], [figures.referenceSentRation1, figures.referenceSentRation2]),
  },
  {
    name: '任务三', goal: '45天发货订单件数分别达标', unit: '件',
    lines: lines([figures.userSentRation1, figures.userSentRation3], [figures.referenceSentRation1, figures.referenceSentRation3]),
  },
]

/** "01:02:05" */
export function courseLength({ courseType, videoSeconds, textSeconds }: Pick<Course, 'courseType' | 'videoSeconds' | 'textSeconds'>): string {
  const seconds = Math.max(0, Math.floor(courseType === 1 ? videoSeconds : textSeconds))
  return [seconds / 3600, (seconds % 3600) / 60, seconds % 60].map((part) => String(Math.floor(part)).padStart(2, '0')).join(':')
}

const attemptsADay = 3
export const attemptsUsed = ({ remainExamCount: left }: Pick<StudyStatus, 'remainExamCount'>) =>
  left === undefined || left > attemptsADay ? 0 : attemptsADay - left

/** Nothing is left for today but to go over the courses again. */
export const isOutOfAttempts = ({ remainExamCount, promotionCourseList: courses }: Pick<StudyStatus, 'remainExamCount' | 'promotionCourseList'>) =>
  remainExamCount !== undefined && remainExamCount <= 0 && courses.length > 0 && courses.every(({ studyStatus }) => studyStatus > 1)
