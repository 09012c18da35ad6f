import { shallowRef } from 'vue'
import { $http } from '@/core/http'
import { token } from '@/core/session'
import { storedText } from '@/core/stored'

/** "true" or "false": whether goods show the price of the member's level; and the same while the server doesn't know it yet. */
const chosen = storedText('checkedMembershipNew')
const unsent = storedText('checkedMembership')

async function sendChoice(choice: string) {
  await $http.post(`/api/user/levelPriceDisplaySet?operationType=${choice === 'true' ? 1 : 0}`)
  chosen.set(choice)
  unsent.remove()
}

async function askChoice() {
  const { data } = await $http.get<number>('/api/user/getLevelPriceDisplay')
  if ([0, 1].includes(data)) chosen.set(String(data === 1))
}

/**
 * Whether goods show the price of the member's own level. `settle()` sends or fetches the choice where phone and server
 * may differ; while that fails, `otherwise` holds.
 */
export function useLevelPrice(otherwise = false) {
  const read = () => (chosen.get() ? chosen.get() === 'true' : otherwise)
  const showPrice = shallowRef(read())
  async function settle() {
    if (!token.get()) return
    const choice = unsent.get()
    if (choice && !['true', 'false'].includes(choice)) return
    try {
      if (choice) await sendChoice(choice)
      else if (!chosen.get()) await askChoice()
    } catch {
      return // the next screen with goods tries again
    }
    showPrice.value = read()
  }
  return { showPrice, settle }
}
