import { canGoBack } from './back'
import { emit } from './events'
import { isSending } from '../servers/sending'
import { router } from './router'
import { isWorking } from './tool'

/** Pop-ups, sheets and dialogs, and messages: one may be all that tells how something ended. */
const isCovered = () =>
  isWorking() || [...document.querySelectorAll('.van-popup, .plain-message')].some((layer) => layer.getClientRects().length > 0)

/**
 * The phone has found another network. On a bare tab nothing can be lost, so the page is loaded anew, whatever hung in it;
 * anywhere else, lists and records that failed or still wait load again in place. Screens needn't do anything about it.
 */
export function changeNetwork() {
  const onTab = router.currentRoute.value.matched[0]?.path === '/home'
  if (onTab && !canGoBack() && !isSending() && !isCovered()) location.reload()
  else emit('connected')
}
