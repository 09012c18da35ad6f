import { $http } from '@/core/http'
import type { Page } from '@/ui/list/list'

/** Somebody the member has sent something to. */
export interface HistoryAddress {
  docId: number | string
  /** "address，name，phone" */
  all: string
  /** ticked on this phone */
  checked: boolean
}

export async function searchAddresses({ number, size }: Page<HistoryAddress>, { keyword }: { keyword: string }) {
  const params = { keyword, pageSize: size, pageNo: number }
  const { data } = await $http.get<Omit<HistoryAddress, 'checked'>[] | null>('/api/orderAddress/search', { params })
  return (data ?? []).map((row) => ({ ...row, checked: false }))
}

export const deleteAddress = (docId: HistoryAddress['docId']) => $http.post('/api/orderAddress/delete', { docId })
