import { defineStore } from 'pinia'
import { router } from '@/core/router'
import type { Receiver } from './receiving/receiver'

/** The row of the address history that is being corrected. */
export const useHistoryRow = defineStore('historyRow', {
  state: (): Receiver => ({ receiver: '', phone: '', address: '' }),
})

/** Opens the form that corrects a row of the address history; here `address` is the whole text, with its region. */
export function correctAddress(docId: string, row: Receiver) {
  useHistoryRow().$patch(row)
  return router.push({ name: 'updateAddress', query: { docId } })
}
