import { shallowRef } from 'vue'
import { onShown } from '@/core/screens/screen'
import { token } from '@/core/servers/session'
import { stored } from '@/core/phone/stored'
import { getLevelPriceDisplay, setLevelPriceDisplay } from './startApi'

const choice = stored<boolean>('checkedMembershipNew', 'login')
/** a choice that the server hasn't heard of yet */
const unsent = stored<boolean>('checkedMembership', 'login')

/** What the member has chosen, as far as this phone knows. */
export const chosenLevelPrice = () => choice.get()

/** Whether goods lists show the price of the member's level, besides the retail price. */
export async function isLevelPriceShown(): Promise<boolean> {
  if (!token.get()) return false
  const waiting = unsent.get()
  if (typeof waiting === 'boolean') {
    await showLevelPrice(waiting)
    return waiting
  }
  const known = choice.get()
  if (known !== undefined) return known
  const shown = await getLevelPriceDisplay()
  if (shown !== undefined) choice.set(shown)
  return shown === true
}

/** Whether the member has chosen to hide it, as customers may look on: for lists that show it unasked. */
export function useLevelPriceHidden() {
  const isHidden = () => choice.get() === false
  const hidden = shallowRef(isHidden())
  onShown(() => void (hidden.value = isHidden()))
  return hidden
}

export async function showLevelPrice(shown: boolean) {
  await setLevelPriceDisplay(shown)
  choice.set(shown)
  unsent.remove()
}
