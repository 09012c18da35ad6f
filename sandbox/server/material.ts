import type { Answers } from './answer'

export const material: Answers = {}
