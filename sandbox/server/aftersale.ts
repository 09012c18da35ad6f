import type { Answers } from './answer'

export const aftersale: Answers = {}
