import { router } from '@/core/screens/router'
import { readUser } from '@/core/servers/session'
import { useOrdersHandover } from './handover'

/** Opens the order list at a tab: 0 all, 1 to be handled, then submitted (staff don't have it), exported, shipped. */
export function openOrders(orderTabIndex: number, { replace = false } = {}) {
  Object.assign(useOrdersHandover(), { orderTabIndex, asked: true })
  return router.push({ name: 'order', replace })
}

/** Opens the page of an order as the signed-in member sees it. */
export const openOrder = (orderNo: string) =>
  router.push({ name: 'orderDetailView', query: { orderNo, peopleId: readUser()?.peopleId } })
