import { handover } from '@/core/screens/handover'
import type { CommitResult } from './api'

/** From the last question to the page that tells how the paper went. */
export const useQuizHandover = handover(() => ({ result: undefined as CommitResult | undefined }))
