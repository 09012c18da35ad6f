import { handover } from '@/core/screens/handover'
import type { MaterialRecord } from './api'

/** The material that the upload form is opened for; without one it begins a new one. */
export const useEditedMaterial = handover(() => ({ material: undefined as MaterialRecord | undefined }))
