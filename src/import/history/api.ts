import { $http } from '@/core/servers/http'
import { id, list, record, text, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

/** Somebody the member has sent something to. */
export type HistoryAddress = ReturnType<typeof toAddress>
const toAddress = record({
  docId: id,
  /** "address，name，phone" */
  all: text,
})

export const searchAddresses = async ({ number, size }: Page<HistoryAddress>, { keyword }: { keyword: string }) =>
  list((await $http.get<HistoryAddress[] | null>('/api/orderAddress/search', { params: { keyword, pageSize: size, pageNo: number } })).data, toAddress)

export const deleteAddress = (docId: Id) => $http.post('/api/orderAddress/delete', { docId })
