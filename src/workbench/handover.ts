import { defineStore } from 'pinia'
import type { Id } from '@/core/values/record'

/** What lists of people learn from the details that were opened out of them. */
export const usePeopleHandover = defineStore('workbenchPeople', {
  state: () => ({
    /** somebody's record was changed, also where the answer came after the member had gone back */
    changed: undefined as { id: Id; labelList?: string[]; ciNickname?: string } | undefined,
  }),
})
