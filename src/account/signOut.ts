import { pushClientId } from '@/core/phone/pushes'
import { endSession } from '@/core/servers/session'
import { closeLogin } from './api'

/** Tells the server that this phone signs out, then forgets the member. Rejects, with nothing changed, when that fails. */
export async function signOut() {
  const cid = await pushClientId()
  await closeLogin(cid)
  endSession()
}
