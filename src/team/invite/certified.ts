import { fetchIdentity, offerCertification } from '@/account'
import { back } from '@/core/screens/back'

/** Whether the member has certified who they are. Without that nobody recruits, staff neither: it is done now, or the screen is left. */
export async function isCertified(): Promise<boolean> {
  if ((await fetchIdentity())?.idNo) return true
  await offerCertification({ toCenter: '1' }, back)
  return false
}
