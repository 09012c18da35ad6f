import { back } from '@/core/back'
import { bridge } from '@/core/bridge'
import { listen } from '@/core/events'
import { useVisible } from '@/core/screen'

/**
 * The app comes back to the foreground, as a rule from a payment app: the screen is done, and so many steps lie behind
 * it. `stays` tells when the member was away for something else, such as reading a code.
 */
export function useReturnFromPayment(steps: number, stays: () => boolean) {
  const visible = useVisible()
  listen('fromApp', () => {
    if (!visible.value || stays()) return
    bridge?.hideWaiting()
    void back(steps)
  })
}
