import { handover } from '@/core/screens/handover'
import { router } from '@/core/screens/router'
import type { BankCard } from '@/wallet'
import type { Identity } from './identity/identity'
import type { SavedProfile } from './profile/api'
import type { Receiver } from './receiving/receiver'
import { formRegion } from './region/formRegion'

/** Who the member is and where they live, as typed so far: the forms that ask for it go on from each other. */
export const useProfileForm = handover(() => ({ identity: { realName: '', idType: '', idNo: '' } as Identity, region: formRegion(), address: '' }))

/** Fills in what the server knows already; what was typed stays. */
export function completeProfile(saved: Partial<SavedProfile> = {}) {
  const form = useProfileForm()
  for (const key of ['realName', 'idType', 'idNo'] as const) form.identity[key] ||= saved[key] ?? ''
  form.address ||= saved.address ?? ''
  if (!form.region.provinces) form.region = formRegion(saved)
}

/** The card chosen to receive the payouts; it stays chosen until the login ends. */
export const useParcard = handover(() => ({ card: undefined as BankCard | undefined }))

/** Opens the form that corrects a row of the address history; here `address` is the whole text, with its region. */
export const correctAddress = (docId: string, row: Receiver) =>
  router.push({ name: 'updateAddress', query: { docId }, state: { given: { ...row } } })
