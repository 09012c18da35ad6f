import type { Answers } from './answer'

export const home: Answers = {}
