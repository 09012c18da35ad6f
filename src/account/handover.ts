import { handover } from '@/core/screens/handover'

/** From signing in with Apple to binding that account to a phone number. */
export const useAppleAccount = handover(() => ({
  appleUserId: '',
  /** proves to the server that the Apple account is the member's */
  credential: '',
}))
