import type { Answers } from './answer'

export const account: Answers = {}
