import { handover } from '@/core/screens/handover'
import type { LowerMember } from './api'

/** The shopkeeper whose row was tapped. */
export const useOpenedMember = handover(() => ({ member: undefined as LowerMember | undefined }))
