import { defineStore } from 'pinia'
import type { Id } from '@/core/record'

/** What the list of customer records learns from the screens before it. */
export const useRecordsHandover = defineStore('customerRecords', {
  state: () => ({
    /** a record that was changed since the list has shown it */
    changedId: '' as Id,
  }),
})
