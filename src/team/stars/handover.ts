import { handover } from '@/core/screens/handover'
import type { Ranked } from '../ranks/api'

/** Who gets points: the ranking tells the form. */
export const useStarsHandover = handover((): { receiver?: Ranked } => ({ receiver: undefined }))
