import { stored } from '@/core/phone/stored'

const threeDays = 3 * 24 * 60 * 60_000

const kept = stored<Record<string, number>>('unansweredOrders', 'phone')
/** when an order went to which member's shop; the same for this page, since a phone may have no room left */
const sent = kept.get() ?? {}

/** Whether a member may have got an order of which the shopper doesn't know yet. */
export const isUnanswered = (inviter: string) => (sent[inviter] ?? 0) > Date.now() - threeDays

/** Visitors can't look an order up, and soon open the link again: the phone remembers it for them. */
export function noteUnanswered(inviter: string, is: boolean) {
  if (is) sent[inviter] = Date.now()
  else delete sent[inviter]
  kept.set(sent)
}
