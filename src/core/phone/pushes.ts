import { bridge } from './bridge'
import { $http } from '../servers/http'
import { cid } from '../servers/session'

/** Where pushes reach this phone; "" where they can't: some phones come without the service. */
export const pushClientId = async () => (await bridge?.pushClientId().catch(() => '')) ?? ''

/** Lets the server reach this phone with pushes, unless it already can. */
export async function registerPushes() {
  if (!bridge || cid.get()) return
  const id = await pushClientId()
  if (!id) return
  await $http.post('/api/app/refreshAppInfo', { cid: id }, { unanswered: '' })
  cid.set(id)
}
