import type { Bridge } from '@/core/phone/bridge'
import { registerPushes } from '@/core/phone/pushes'
import { once } from '@/core/servers/requests'
import { router } from '@/core/screens/router'
import { paintStatusBar } from '@/core/phone/statusBar'
import { $tool } from '@/core/screens/tool'
import { listenToPhone } from './phoneEvents'
import { checkForUpdate } from './update'

/** Until it has worked, each change of screen tries again. */
const register = once(registerPushes)

/** Ties the app to the phone that it runs on. */
export function attachPhone(bridge: Bridge) {
  const follow = () => {
    paintStatusBar()
    register().catch((error) => $tool.showFailure(error))
  }
  follow()
  router.afterEach(follow)
  listenToPhone(bridge)
  void checkForUpdate()
}
