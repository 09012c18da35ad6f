import type { Answers } from './answer'

export const orders: Answers = {}
