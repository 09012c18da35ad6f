import { $http } from '@/core/servers/http'
import { count, id, list, number, record, text } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

/** What has moved the balance. */
export type Movement = ReturnType<typeof toMovement>
/** Earned, and not in the balance yet. */
export type Unsettled = ReturnType<typeof toUnsettled>
const toMovement = record({
  id,
  /** see `movementName` */
  detailType: number,
  dealTime: text, amount: count,
})
const toUnsettled = record({ id, goodsName: text, paidTime: text, amount: count })

export interface Range {
  dateStart: string
  dateEnd: string
}
/** Yuan, as the server sums them up and writes them. */
export type Sums = Partial<Record<'totalIncome' | 'totalDisburse' | 'settleAmount', string>>

type At = Pick<Page<unknown>, 'number' | 'size'>
async function listAt<Row>(path: string, { number: pageNo, size: pageSize }: At, query: object, toRow: (row: Row) => Row) {
  const { data } = await $http.get<{ list: Row[] | null } & Sums | null>(path, { params: { ...query, pageSize, pageNo } })
  const sums: Sums = {}
  for (const name of ['totalIncome', 'totalDisburse', 'settleAmount'] as const) if (text(data?.[name])) sums[name] = text(data?.[name])
  return { rows: list(data?.list, toRow), sums }
}
/** `detailTypes` is "" for all of them */
export const listMovements = (page: At, query: Range & { detailTypes: number | '' }) =>
  listAt('/api/yst/queryInExpDetailNew', page, query, toMovement)
/** `orderType`: 1 by members below, 2 by customers, "" for both */
export const listUnsettled = (page: At, query: Range & { orderType: number | '' }) =>
  listAt('/api/yst/queryUnSettleDetail', page, query, toUnsettled)

/** Texts are "" where they don't belong to this kind of movement. */
export type MovementDetail = ReturnType<typeof toMovementDetail>
const toMovementDetail = record({
  detailType: number,
  /** as the server writes it */
  amount: text,
  balance: text, dealTime: text, paidTime: text, refundTime: text, goodsName: text, orderNo: text, paidPeople: text,
  receiver: text,
})
export type UnsettledDetail = ReturnType<typeof toUnsettledDetail>
const toUnsettledDetail = record({ goodsName: text, amount: text, orderNo: text, paidTime: text, settleTime: text, orderType: count, paidPeople: text })
const detailAt = async <T extends object>(path: string, which: string | undefined, toDetail: (sent: T) => T) =>
  toDetail((await $http.get<T | null>(path, { params: { id: which } })).data ?? ({} as T))
export const fetchMovement = (which?: string) => detailAt('/api/yst/queryInExpDetail/details', which, toMovementDetail)
export const fetchUnsettled = (which?: string) => detailAt('/api/yst/queryUnSettleDetail/details', which, toUnsettledDetail)
