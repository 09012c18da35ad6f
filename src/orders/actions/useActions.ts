import { shallowReactive } from 'vue'
import { Failure } from '@/core/http'
import { once } from '@/core/requests'
import { $tool } from '@/core/tool'
import type { OrderRecord } from '../api'
import { chooseCourier, doings, type After } from './actions'
import type { Action } from './buttons'

type Doing = typeof chooseCourier

/** What can be done with an order, one thing at a time; `follow` brings the screen up to date afterwards. */
export function useActions(follow: (order: OrderRecord, after: After) => unknown) {
  const running = shallowReactive({ orderNo: '', action: undefined as Action | undefined })

  const run = once(async (doing: Doing, ...[order, dates]: Parameters<Doing>) => {
    try {
      const after = await doing(order, dates)
      if (after) await follow(order, after)
    } catch (error) {
      if (error instanceof Failure && error.noReply) $tool.showMessage('网络不稳定，请稍候再试')
      else $tool.showFailure(error)
    }
  })

  return {
    /** what runs, for the button that shows it */
    running,
    chooseCourier: (order: OrderRecord) => run(chooseCourier, order),
    async act(action: Action, order: OrderRecord, dates?: Parameters<Doing>[1]) {
      if (run.busy) return
      Object.assign(running, { orderNo: order.orderNo, action })
      await run(doings[action], order, dates)
      running.action = undefined
    },
  }
}
