import type { Answers } from './answer'

export const address: Answers = {}
