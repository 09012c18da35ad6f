import { bridge } from './bridge'
import { $http } from './http'
import { cid } from './session'

/** Lets the server reach this phone with pushes, unless it already can. */
export async function registerPushes() {
  if (!bridge || cid.get()) return
  const id = await bridge.pushClientId()
  await $http.post('/api/app/refreshAppInfo', { cid: id })
  cid.set(id)
}
