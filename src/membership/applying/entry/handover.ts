import { handover } from '@/core/screens/handover'
import type { Applicant } from './applicant'

/** What the applicant has typed, and the picture of what frees them from the fee, also before the page was loaded anew; each form goes on from it. */
export const useTyped = handover(() => ({ typed: {} as Partial<Applicant>, proof: '' }))
