import { formRegion, type ReceiverFields } from '@/address'
import { stored } from '@/core/phone/stored'
import { handover } from '@/core/screens/handover'
import type { Basket } from './basket'

export const useBasket = handover(() => ({ basket: undefined as Basket | undefined }))

const nowhere = () => ({ receiver: '', phone: '', address: '', region: formRegion() })
const kept = stored<ReturnType<typeof nowhere>>('shopDelivery', 'draft')

/** Where the orders go; the next one begins with it, also when the phone has loaded the page anew. */
export const useDelivery = handover(() => kept.get() ?? nowhere())

export function deliverTo(typed: ReceiverFields) {
  const place = { ...nowhere(), ...typed }
  Object.assign(useDelivery(), place)
  kept.set(place)
}
