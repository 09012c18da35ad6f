import { back } from '@/core/screens/back'
import { bridge } from '@/core/phone/bridge'
import { listen } from '@/core/screens/events'
import { useVisible } from '@/core/screens/screen'

/**
 * The app comes back to the foreground, as a rule from a payment app: the screen is done, and so many steps lie behind
 * it. `stays` tells when the member was away for something else, such as reading a code.
 * The returned function leaves the screen as well, for who goes on elsewhere: the app may be back before or after it
 * tells that it was paid.
 */
export function useReturnFromPayment(steps: number, stays: () => boolean) {
  const visible = useVisible()
  let leaving: Promise<void> | undefined
  async function leave() {
    if (!leaving && visible.value) leaving = back(steps).finally(() => (leaving = undefined))
    await leaving
  }
  listen('fromApp', () => {
    if (!visible.value || stays()) return
    bridge?.hideWaiting()
    void leave()
  })
  return leave
}
