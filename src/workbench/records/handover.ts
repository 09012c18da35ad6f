import { defineStore } from 'pinia'
import type { Id } from '@/core/values/record'

/** What the list of customer records and their details learn from the form. */
export const useRecordsHandover = defineStore('customerRecords', {
  state: () => ({
    /** a record was saved, also where the answer came after the member had gone back; a new one has no id */
    saved: undefined as { id: Id } | undefined,
  }),
})
