import { computed, shallowRef } from 'vue'
import { readUser } from '@/core/servers/session'
import { isLevelPriceShown } from '@/account'
import type { Viewer } from './card'

/** For whom the goods of a screen are shown; `untilKnown`: whether with the price of their level while nobody can tell if they want it. */
export function useGoodsViewer(untilKnown = false) {
  const showPrice = shallowRef(untilKnown)
  return {
    viewer: computed((): Viewer => ({ level: readUser()?.level, starBalance: readUser()?.starBalance, showPrice: showPrice.value })),
    /** Whether the price of the member's own level is wanted; when that can't be told, the next start asks again. */
    settlePrices: () => void isLevelPriceShown().then((shown) => (showPrice.value = shown), () => {}),
  }
}
