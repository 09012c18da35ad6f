import { formatDate } from '@/core/values/time'
import { bare } from '@/core/values/text'
import type { MonthGears, Task } from './api'

/** The day of the month from which a task can't be taken back, a rejected one can't be done again, and the card can't be changed. */
export const closedFrom = { revoke: 21, redo: 25, card: 26 }

const keyOf = (year: number, month: number) => formatDate(new Date(year, month, 1), 'yyyy-MM')

/** The months of the programme on a day: this one, the last one, and the earlier ones since it began, the newest first. */
export function monthsOn(day: Date) {
  const [year, month] = [day.getFullYear(), day.getMonth()]
  const history: string[] = []
  for (let back = 2; keyOf(year, month - back) >= '2022-07'; back++) history.push(keyOf(year, month - back))
  return { current: keyOf(year, month), last: keyOf(year, month - 1), history }
}

/** Since then no month has tasks of its own any more. */
export const isOver = (day: Date) => day > new Date(2024, 7, 31, 23, 59, 59)

/** The gear whose tasks show first: the one reached, or the first one there is. */
export const firstGear = ({ level, levelList }: MonthGears) => level || levelList[0]?.level || 1

/** What is missing to the next gear; unknown where there is none. */
export function missingGrowth({ growthValue, level, levelList }: MonthGears): number | undefined {
  const next = levelList[level]
  return next && Math.max(0, next.levelBegin - growthValue)
}

export const kindNames: Record<number, string> = { 1: '图文任务', 2: '图片任务', 3: '文本任务' }

interface Status {
  text: string
  tone?: 'bad' | 'waits' | 'done' | 'over'
  /** what can be done about it */
  action?: 'do' | 'revoke' | 'redo'
}
export const statuses: Record<number, Status> = {
  0: { text: '未开始' },
  1: { text: '进行中', tone: 'bad', action: 'do' },
  2: { text: '审核中', tone: 'waits', action: 'revoke' },
  3: { text: '已拒绝', tone: 'bad', action: 'redo' },
  4: { text: '审核中', tone: 'waits' },
  5: { text: '已拒绝', tone: 'bad', action: 'redo' },
  6: { text: '已完成', tone: 'done' },
  7: { text: '已完成', tone: 'done' },
  8: { text: '已结束', tone: 'over' },
}

/** "2024-08-31 结束"; nothing without a date. `isPast`: rejected tasks of the month can't be done again. */
export function dateText({ taskStatus, beginDate, endDate }: Task, isPast: boolean): string {
  if (taskStatus === 0) return beginDate && `${beginDate} 开始`
  if (!endDate) return ''
  if (taskStatus === 3 || taskStatus === 5) return `${endDate} ${isPast ? '结束' : '截止上传'}`
  return `${endDate} ${taskStatus === 6 || taskStatus === 7 ? '完成' : '结束'}`
}

/** The month in which a month's reward is paid, as it is said: 2 to 12, and "01". */
export const paidIn = (month: string) => (month.endsWith('12') ? '01' : String(Number(month.slice(5)) + 1))

/** Four digits, however the number is written. */
export const cardEnding = (cardNo: string) => bare(cardNo).slice(-4)
