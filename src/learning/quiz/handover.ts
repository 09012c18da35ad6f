import { defineStore } from 'pinia'
import type { CommitResult } from './api'

/** From the last question to the page that tells how the paper went. */
export const useQuizHandover = defineStore('quiz', { state: () => ({ result: undefined as CommitResult | undefined }) })
