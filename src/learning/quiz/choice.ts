import type { QuizOption, QuizQuestion } from './api'

/** Letters chosen after a tap: a single choice moves there, of several each goes on and off. */
export function afterTap({ questionType }: Pick<QuizQuestion, 'questionType'>, chosen: string[], letter: string): string[] {
  if (questionType === 1) return [letter]
  return chosen.includes(letter) ? chosen.filter((one) => one !== letter) : [...chosen, letter]
}

/** The answer as servers compare it: letters in the order of the options, "A,C". */
export const answerOf = (options: Pick<QuizOption, 'optionName'>[], chosen: string[]) =>
  options.map(({ optionName }) => optionName).filter((letter) => chosen.includes(letter)).join(',')
