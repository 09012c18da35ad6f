import type { Answers } from './answer'

export const checkout: Answers = {}
