import { $http } from '@/core/http'
import { formatDate, parseDate } from '@/core/time'
import type { Id } from '../goods/api'
import type { ImportOrderItem } from '../lines/lines'

export interface ImportSaveRequest {
  orders: ImportOrderItem[]
  goodsId: Id
  goodsType?: Id
  type: 1
  /** goods that come week by week: day of the first delivery */
  firstSendTime: string
  /** "H5": the address was recognised */
  app: 'APP' | 'H5'
}

/** One order for each item; tells how many were made. */
export const saveOrders = async (request: ImportSaveRequest) => (await $http.post<{ count: number }>('/api/order/save', request)).data.count

interface OpenOrder {
  goodsId: Id
  /** the group goods it is a part of */
  combinationName?: string | null
  receiverName: string
  receiverPhone: string
  goodsPieces: Id
  /** "2025-06-18 09:12:40" */
  commitTime: string
}

/** The member's open orders that were made since a moment of the phone's clock, which may be wrong. */
export async function ordersSince(moment: number): Promise<OpenOrder[]> {
  const { data: now } = await $http.get<string>('/api/notice/getSysDateTime')
  // counted once the answer is there: however slow it was, nothing made since then is missed
  const passed = Date.now() - moment
  const since = formatDate(new Date((parseDate(now)?.getTime() ?? Date.now()) - passed), 'yyyy-MM-dd hh:mm:ss')
  const day = since.slice(0, 10)
  const params = { orderStatus: '1,2', dateFrom: day, dateTo: now.slice(0, 10), pageNo: 1 }
  const { data } = await $http.get<OpenOrder[] | null>('/api/order/list', { params })
  return (data ?? []).filter(({ commitTime }) => commitTime >= since.slice(0, commitTime.length))
}
