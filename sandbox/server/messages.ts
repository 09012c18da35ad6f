import type { Answers } from './answer'

export const messages: Answers = {}
