import { handover } from '@/core/screens/handover'

/** Trends go on with the period that was chosen last, each for its own kind of people. */
export const useTrendPeriods = handover(() => ({ of: {} as Partial<Record<string, number>> }))
