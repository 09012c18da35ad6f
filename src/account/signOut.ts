import { bridge } from '@/core/bridge'
import { $http } from '@/core/http'
import { endSession } from '@/core/session'

/** Tells the server that this phone signs out, then forgets the member. Rejects, with nothing changed, when that fails. */
export async function signOut() {
  await $http.post('/api/app/loginOut', undefined, { params: { cid: (await bridge?.pushClientId()) ?? '' } })
  endSession()
}
