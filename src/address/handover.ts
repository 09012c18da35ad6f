import { defineStore } from 'pinia'
import { router } from '@/core/router'
import type { PickedRegions } from './picker/choice'
import type { Receiver } from './receiving/receiver'

const none: PickedRegions = { provinceDetail: '', province: '', regionCode: '', count: 0 }

/** What was last chosen in `provinceView` and in `logprovinceView`. */
export const usePickedRegions = defineStore('pickedRegions', {
  state: () => ({ province: none, logprovince: none }),
})

/** The row of the address history that is being corrected. */
export const useHistoryRow = defineStore('historyRow', {
  state: (): Receiver => ({ receiver: '', phone: '', address: '' }),
})

/** Opens the form that corrects a row of the address history; here `address` is the whole text, with its region. */
export function correctAddress(docId: string, row: Receiver) {
  useHistoryRow().$patch(row)
  return router.push({ name: 'updateAddress', query: { docId } })
}
