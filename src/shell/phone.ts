import type { Bridge } from '@/core/bridge'
import { $http } from '@/core/http'
import { once } from '@/core/requests'
import { router } from '@/core/router'
import { cid } from '@/core/session'
import { paintStatusBar } from '@/core/statusBar'
import { $tool } from '@/core/tool'
import { listenToPhone } from './phoneEvents'
import { checkForUpdate } from './update'

/** Lets the server reach this phone with pushes; until that has worked, each change of screen tries again. */
const registerPushes = once(async (bridge: Bridge) => {
  if (cid.get()) return
  const id = await bridge.pushClientId()
  await $http.post('/api/app/refreshAppInfo', { cid: id })
  cid.set(id)
})

/** Ties the app to the phone that it runs on. */
export function attachPhone(bridge: Bridge) {
  const follow = () => {
    paintStatusBar()
    registerPushes(bridge).catch((error) => $tool.showFailure(error))
  }
  follow()
  router.afterEach(follow)
  listenToPhone(bridge)
  void checkForUpdate()
}
