import { router } from '@/core/screens/router'
import { getLastClaim } from '../api'

/** Leads to what was last claimed for an order's parcels; false where nothing was. */
export async function openClaim(orderNo: string, parcels: { trackingNo: string }[]): Promise<boolean> {
  const claims = await Promise.all(parcels.map(({ trackingNo }) => getLastClaim(orderNo, trackingNo)))
  // what was claimed for one parcel may have been taken back before the other was claimed for
  const [claim] = claims.flatMap((one) => one ?? []).sort((a, b) => Number(b.id) - Number(a.id))
  if (!claim) return false
  await router.push({ name: claim.afterSaleType === 1 ? 'wtjDetail' : 'lpjDetail', query: { id: claim.id } })
  return true
}
