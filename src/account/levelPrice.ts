import { $http } from '@/core/http'
import { stored } from '@/core/stored'

const choice = stored<boolean>('checkedMembershipNew', 'login')
/** a choice that the server hasn't heard of yet */
const unsent = stored<boolean>('checkedMembership', 'login')

/** Whether goods lists show the price of the member's level, besides the retail price. */
export async function isLevelPriceShown(): Promise<boolean> {
  const waiting = unsent.get()
  if (typeof waiting === 'boolean') {
    await showLevelPrice(waiting)
    return waiting
  }
  const known = choice.get()
  if (known !== undefined) return known
  const { data } = await $http.get<0 | 1 | null>('/api/user/getLevelPriceDisplay')
  if (data === 0 || data === 1) choice.set(data === 1)
  return data === 1
}

export async function showLevelPrice(shown: boolean) {
  await $http.post('/api/user/levelPriceDisplaySet', undefined, { params: { operationType: shown ? 1 : 0 } })
  choice.set(shown)
  unsent.remove()
}
