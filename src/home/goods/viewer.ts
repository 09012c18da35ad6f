import { computed, shallowRef } from 'vue'
import { onShown } from '@/core/screens/screen'
import { readUser } from '@/core/servers/session'
import { chosenLevelPrice, isLevelPriceShown } from '@/account'
import type { Viewer } from './card'

/** For whom the goods of a screen are shown; `untilKnown`: whether with the price of their level while nobody can tell if they want it. */
export function useGoodsViewer(untilKnown = false) {
  const showPrice = shallowRef(untilKnown)
  /** Whether the price of the member's own level is wanted; when that can't be told, the next start asks again. */
  const settlePrices = () => void isLevelPriceShown().then((shown) => (showPrice.value = shown), () => {})
  // hidden meanwhile, as a customer looks on: this phone knows without asking
  onShown(({ first }) => void (first || (showPrice.value = chosenLevelPrice() ?? showPrice.value)))
  return {
    viewer: computed((): Viewer => ({ level: readUser()?.level, starBalance: readUser()?.starBalance, showPrice: showPrice.value })),
    settlePrices,
  }
}
