import { once } from '@/core/servers/requests'
import { $tool } from '@/core/screens/tool'
import type { OrderRecord } from '../api'
import { chooseCourier, doings, type After, type Doing } from './actions'
import type { Action } from './buttons'

/** What can be done with orders, one thing at a time; `follow` brings the screen up to date afterwards. */
export function useActions(follow: (after: After, order?: OrderRecord) => unknown) {
  const run = once(async (work: () => Promise<After | undefined>, order?: OrderRecord) => {
    try {
      const after = await work()
      if (after) await follow(after, order)
    } catch (error) {
      $tool.showFailure(error)
    }
  })
  return {
    /** for several orders */
    run,
    act: (action: Action, ...given: Parameters<Doing>) => run(() => doings[action](...given), given[0]),
    chooseCourier: (order: OrderRecord) => run(() => chooseCourier(order), order),
  }
}
