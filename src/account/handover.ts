import { defineStore } from 'pinia'

/** From signing in with Apple to binding that account to a phone number. */
export const useAppleAccount = defineStore('appleAccount', {
  state: () => ({
    appleUserId: '',
    /** proves to the server that the Apple account is the member's */
    credential: '',
  }),
})
