import { $http } from '@/core/servers/http'
import { list, number, text, type Id } from '@/core/values/record'
import { formatDate, parseDate } from '@/core/values/time'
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

/** One order for each item; tells how many were made, where the server does. */
export const saveOrders = async (request: ImportSaveRequest) =>
  number((await $http.post<{ count?: unknown } | null>('/api/order/save', request)).data?.count)

/** An order as the list shows it. */
export interface MadeOrder {
  id: string
  orderNo: string
  goodsId: string
  /** the group of goods that it is a part of */
  combinationName: string
  receiverName: string
  receiverPhone: string
  goodsPieces?: number
  /** "2025-06-18 09:12:40" */
  commitTime: string
}

type Row = Partial<Record<keyof MadeOrder, Id | null>>
const toMade = (row: Row): MadeOrder => ({
  id: text(row.id),
  orderNo: text(row.orderNo),
  goodsId: text(row.goodsId),
  combinationName: text(row.combinationName),
  receiverName: text(row.receiverName),
  receiverPhone: text(row.receiverPhone),
  goodsPieces: number(row.goodsPieces),
  commitTime: text(row.commitTime),
})

/** The member's orders that were made since a moment of the phone's clock, which may be wrong. */
export async function ordersSince(moment: number): Promise<MadeOrder[]> {
  const { data: now } = await $http.get<string>('/api/notice/getSysDateTime')
  // counted once the answer is there: however slow it was, nothing made since then is missed
  const passed = Date.now() - moment
  const since = formatDate(new Date((parseDate(now)?.getTime() ?? Date.now()) - passed), 'yyyy-MM-dd hh:mm:ss')
  const days = { dateFrom: since.slice(0, 10), dateTo: now.slice(0, 10) }

  // a time in another form says nothing
  const isSince = ({ commitTime }: MadeOrder) => !/^\d{4}-\d\d-\d\d/.test(commitTime) || commitTime >= since.slice(0, commitTime.length)
  const made = new Map<string, MadeOrder>()
  // the newest come first; how many a page has is the server's business
  for (let pageNo = 1, lastId = ''; ; pageNo++) {
    const params = { orderStatus: '', allTab: true, ...days, lastId, pageNo }
    const rows = list((await $http.get<Row[] | null>('/api/order/list', { params })).data, toMade).filter(({ id }) => !made.has(id))
    for (const row of rows) made.set(row.id, row)
    const last = rows.at(-1)
    if (!last || !isSince(last)) break
    lastId = last.id
  }
  return [...made.values()].filter(isSince)
}
