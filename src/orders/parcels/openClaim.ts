import { router } from '@/core/screens/router'
import { getLastClaim } from '../api'

/** Leads to what was last claimed for one of an order's parcels; false where nothing was, or nobody knows. */
export async function openClaim(orderNo: string, parcels: { trackingNo: string }[]): Promise<boolean> {
  for (const { trackingNo } of parcels) {
    const claim = await getLastClaim(orderNo, trackingNo).catch(() => undefined)
    if (!claim) continue
    await router.push({ name: claim.afterSaleType === 1 ? 'wtjDetail' : 'lpjDetail', query: { id: claim.id } })
    return true
  }
  return false
}
