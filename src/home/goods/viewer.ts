import { computed, shallowRef } from 'vue'
import { readUser, token, type User } from '@/core/servers/session'
import { isLevelPriceShown } from '@/account'
import type { Viewer } from './card'

/** For whom the goods of a screen are shown. */
export function useViewer() {
  const user = shallowRef<User | undefined>(token.get() ? readUser() : undefined)
  const showPrice = shallowRef(false)
  return {
    user,
    viewer: computed((): Viewer => ({ level: user.value?.level, starBalance: user.value?.starBalance, showPrice: showPrice.value })),
    /** Whether the price of the member's own level is wanted; when that can't be told, the next start asks again. */
    settlePrices: () => void isLevelPriceShown().then((shown) => (showPrice.value = shown), () => {}),
  }
}
