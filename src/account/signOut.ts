import { $http } from '@/core/http'
import { pushClientId } from '@/core/pushes'
import { endSession } from '@/core/session'

/** Tells the server that this phone signs out, then forgets the member. Rejects, with nothing changed, when that fails. */
export async function signOut() {
  const params = { cid: await pushClientId() }
  await $http.post('/api/app/loginOut', undefined, { params })
  endSession()
}
