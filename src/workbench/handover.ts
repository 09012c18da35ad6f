import { defineStore } from 'pinia'

/** Trends go on with the period that was chosen last, each for its own kind of people. */
export const useTrendPeriods = defineStore('trendPeriods', {
  state: () => ({ of: {} as Partial<Record<string, number>> }),
})
