import type { Answers } from './answer'

export const legal: Answers = {}
