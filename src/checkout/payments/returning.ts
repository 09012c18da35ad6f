import { forgetAsker, front } from '@/core/screens/answers'
import { back } from '@/core/screens/back'
import { bridge } from '@/core/phone/bridge'
import { listen } from '@/core/screens/events'
import { useVisible } from '@/core/screens/screen'
import { $tool } from '@/core/screens/tool'
import { unheard } from '@/core/servers/settling'

interface Payment {
  /** how many steps lie behind the screen once it is done */
  steps: number
  /** the member was away for something else, such as reading a code */
  isElsewhere: () => boolean
  /** it hasn't ended as far as anybody has said: as a rule the payment app does so at once */
  isUntold: () => Promise<boolean>
  /** the cashier says nothing: the member hears from here that it was paid */
  isHandedOver: () => boolean
}

/**
 * The app comes back to the foreground, as a rule from a payment app: the screen is done.
 * The returned function leaves the screen as well, for who goes on elsewhere: the app may be back before or after it
 * tells that it was paid. It resolves to whether the member is still where that has led.
 */
export function useReturnFromPayment({ steps, isElsewhere, isUntold, isHandedOver }: Payment) {
  const visible = useVisible()
  let leaving: Promise<void> | undefined
  let ledTo: string | undefined
  async function leave() {
    if (!leaving && visible.value)
      leaving = back(steps).finally(() => {
        leaving = undefined
        ledTo = front.value || undefined
      })
    await leaving
    if (!ledTo || ledTo !== front.value) return false
    // other answers for the screen that is done may have come at the same moment
    forgetAsker()
    return true
  }
  /** A payment app says itself how it ended; after a cashier the server is asked, until it has had time to hear. */
  async function tell(handedOver: boolean) {
    for (const wait of handedOver ? [0, 1000, 2000] : [3000]) {
      await new Promise((resolve) => setTimeout(resolve, wait))
      if (!(await isUntold())) return handedOver && $tool.showMessage('支付成功')
      if (!wait) $tool.showMessage('正在确认付款结果')
    }
    return $tool.showMessage(unheard)
  }
  listen('fromApp', () => {
    if (!visible.value || isElsewhere()) return
    bridge?.hideWaiting()
    void tell(isHandedOver())
    void leave()
  })
  return leave
}
