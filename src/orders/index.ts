import { router } from '@/core/router'
import { useOrderList } from './handover'

/** Opens the order list at a tab: 0 all, 1 to be handled, then submitted (staff don't have it), exported, shipped. */
export function openOrders(tab = 0) {
  useOrderList().orderTabIndex = tab
  return router.push({ name: 'order' })
}
