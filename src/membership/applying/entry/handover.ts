import { defineStore } from 'pinia'
import type { Applicant } from './applicant'

/** What the applicant has typed, and the picture of what frees them from the fee, also before the page was loaded anew; each form goes on from it. */
export const useTyped = defineStore('typedByApplicant', { state: () => ({ typed: {} as Partial<Applicant>, proof: '' }) })
