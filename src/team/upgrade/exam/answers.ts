import type { Question } from './api'

export const takesSeveral = ({ questionType }: Pick<Question, 'questionType'>) => questionType === 3

/** A question's answer after a tap on an option: of several, the keys stand in ascending order. */
export function answerAfterTap(question: Pick<Question, 'questionType'>, answer: string, key: string): string {
  if (!takesSeveral(question)) return key
  const keys = answer.includes(key) ? [...answer].filter((one) => one !== key) : [...answer, key]
  return keys.sort().join('')
}

/** "09:05" */
export const clock = (seconds: number) =>
  [Math.floor(seconds / 60), seconds % 60].map((part) => String(part).padStart(2, '0')).join(':')
