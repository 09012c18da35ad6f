import type { Page } from '@/ui/list/list'
import type { Filter } from '../lists/filter'
import { listRefunds, type Refund, type RefundStatus } from './api'

/**
 * The pages of a list of refunds. The server counts them from the newest row on, so all of them keep to the moment of
 * the first one.
 */
export function refundPages(status: RefundStatus, ask = listRefunds) {
  let until: string | undefined

  return {
    load({ number, again }: Page<unknown>, filter: Filter, limitTime?: string): Promise<Refund[]> {
      if (number === 1 && !again) {
        until = undefined
        return ask(status, 1, filter)
      }
      until ??= limitTime
      return ask(status, number, filter, until)
    },
  }
}
