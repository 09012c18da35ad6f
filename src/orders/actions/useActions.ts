import { tellChange } from '@/core/screens/changes'
import { once } from '@/core/servers/requests'
import { $tool } from '@/core/screens/tool'
import type { OrderRecord } from '../api'
import { chooseCourier, doings, type After, type Doing } from './actions'
import type { Action } from './buttons'

/** What is noted about one order, whatever belongs to it. */
const notes: Action[] = ['visit', 'perfectDate', 'renewalDate']

function tell(after: After, order?: OrderRecord, isNote = false) {
  // where it was opened from the list of refunds
  tellChange('refund', order?.orderNo)
  if (after !== 'stale') tellChange('order', order?.orderNo, typeof after === 'object' ? after : null)
  // others go with what belongs to a set, or is sent on several days
  if (after === 'stale' || (!isNote && (order?.combinationName || order?.presetSendTime))) tellChange('order')
}

/** What can be done with orders, one thing at a time. The lists follow by themselves; `then` is for what else shows them. */
export function useActions(then?: (after: After) => unknown) {
  const run = once(async (work: () => Promise<After | undefined>, order?: OrderRecord, isNote?: boolean) => {
    try {
      const after = await work()
      if (!after) return
      tell(after, order, isNote)
      await then?.(after)
    } catch (error) {
      $tool.showFailure(error)
    }
  })
  return {
    /** for several orders */
    run,
    act: (action: Action, ...given: Parameters<Doing>) => run(() => doings[action](...given), given[0], notes.includes(action)),
    chooseCourier: (order: OrderRecord) => run(() => chooseCourier(order), order, true),
  }
}
