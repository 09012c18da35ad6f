import type { Page } from '@/ui/list/list'
import type { Filter } from '../lists/filter'
import { listRefunds, type Refund, type RefundStatus } from './api'

/**
 * The pages of a list of refunds. The server counts them from the newest row on, so all of them keep to the moment of
 * the first one; and once rows have left the list, others have moved up to pages that were read already.
 */
export function refundPages(status: RefundStatus, ask = listRefunds) {
  let until: string | undefined
  let hasLeft = false

  return {
    left: () => (hasLeft = true),
    async load({ number }: Page<Refund>, filter: Filter, limitTime: string | undefined, known: Refund[]): Promise<Refund[]> {
      if (number === 1) {
        until = undefined
        hasLeft = false
        return ask(status, 1, filter)
      }
      until ??= limitTime
      const rows = await ask(status, number, filter, until)
      if (!hasLeft) return rows
      const before = await ask(status, number - 1, filter, until)
      hasLeft = false
      const seen = new Set(known.map(({ orderNo }) => orderNo))
      return [...before.filter(({ orderNo }) => !seen.has(orderNo)), ...rows]
    },
  }
}
