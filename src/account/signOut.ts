import { pushClientId } from '@/core/phone/pushes'
import { Failure } from '@/core/servers/http'
import { endSession, readUser, saveUser } from '@/core/servers/session'
import { closeLogin } from './api'

/** an answer was lost: the server may have ended the login */
let isLost = false

/**
 * Tells the server that this phone signs out, then forgets the member. Rejects, with nothing changed, when that fails. A
 * login that has ended by itself needs no telling, unless the server `mustHear` it.
 */
export async function signOut({ mustHear = false } = {}) {
  const member = readUser()
  try {
    await closeLogin(await pushClientId())
  } catch (error) {
    const hasEnded = error instanceof Failure && error.code === '401' && (isLost || !mustHear)
    isLost = error instanceof Failure && error.noReply
    if (!hasEnded) throw error
    // drafts are found by whose they are
    if (member) saveUser(member)
  }
  isLost = false
  endSession()
}
