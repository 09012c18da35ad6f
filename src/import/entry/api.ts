import { $http } from '@/core/servers/http'
import { list, number, text, type Id } from '@/core/values/record'
import { formatDate, isSince, sentSince, serverNow } from '@/core/values/time'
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

/** The member's orders that were made since a moment of the phone's clock. */
export async function ordersSince(moment: number): Promise<MadeOrder[]> {
  const day = (date: Date) => formatDate(date, 'yyyy-MM-dd')
  const days = { dateFrom: day(sentSince(moment)), dateTo: day(serverNow()) }
  // a time in another form says nothing
  const isNew = ({ commitTime }: MadeOrder) => !/^\d{4}-\d\d-\d\d/.test(commitTime) || isSince(commitTime, moment)
  const made = new Map<string, MadeOrder>()
  // the newest come first; how many a page has is the server's business
  for (let pageNo = 1, lastId = ''; ; pageNo++) {
    const params = { orderStatus: '', allTab: true, ...days, lastId, pageNo }
    const rows = list((await $http.get<Row[] | null>('/api/order/list', { params })).data, toMade).filter(({ id }) => !made.has(id))
    for (const row of rows) made.set(row.id, row)
    const last = rows.at(-1)
    if (!last || !isNew(last)) break
    lastId = last.id
  }
  return [...made.values()].filter(isNew)
}
