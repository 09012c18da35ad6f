import { defineStore } from 'pinia'

/** What the list of cases is told before it comes back into sight. */
export const useAftersaleHandover = defineStore('aftersaleHandover', {
  state: () => ({
    /** a case was decided on its own page */
    isOperation: false,
  }),
})
