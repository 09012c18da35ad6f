import type { Answers } from './answer'

export const orderImport: Answers = {}
