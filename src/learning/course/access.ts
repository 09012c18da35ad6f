import type { CourseRow, Learner } from './api'

/** whom a course may be for, in the order in which they are named */
const audiences = [['1', '经销商'], ['3', '试用客户'], ['2', '客户']] as const

/** Why a learner's points don't open a course yet; "" where they do. */
export const tooFewPoints = ({ limitScore }: Pick<CourseRow, 'limitScore'>, { bcScore }: Pick<Learner, 'bcScore'>) =>
  bcScore < limitScore ? '积分不足，请从我的打怪升级之路第一课开始学习' : ''

/** Why a course isn't for a learner; "" where it is. One that names nobody is for everybody. */
export function notForThem({ courseScope }: Pick<CourseRow, 'courseScope'>, level: number, isOnTrial: boolean): string {
  const own = level === 2 ? '1' : level === 3 ? (isOnTrial ? '3' : '2') : ''
  const codes = courseScope.split(',').map((code) => code.trim()).filter(Boolean)
  if (!own || !codes.length || codes.includes(own)) return ''
  return `该课程仅${audiences.filter(([code]) => codes.includes(code)).map(([, name]) => name).join('/')}可学习`
}
