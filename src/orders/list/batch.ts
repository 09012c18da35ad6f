import type { OrderRecord } from '../api'
import type { Level, OrderFilter, Tab } from './filter'

type Row = Pick<OrderRecord, 'orderNo' | 'delFlag' | 'preSale' | 'batchPayFlag' | 'batchCommitFlag'>

export const canTick = (row: Row) => row.delFlag !== '1' && !row.preSale

/** What can be done with many orders at once: they are reconciled or submitted as the filters find them, paid as ticked. */
export type Batch = 'check' | 'commit' | 'pay'

/** What the server is told of the filters when orders are done as it finds them. */
export const toldFilters = ({ dateFrom, dateTo, commitFromPeopleId, keyword, goodsId }: OrderFilter) =>
  ({ dateFrom, dateTo, commitFromPeopleId: commitFromPeopleId || null, keyword, goodsId: goodsId || null })

/** Each step is for orders of one status, the valid ones. Any other filter would hide orders that are taken along. */
function isAllShown(filter: OrderFilter) {
  const known = { ...toldFilters(filter), orderStatus: true, invalidStatus: true }
  return Object.entries(filter).every(([name, value]) => name in known || !value)
}

export function batchFor(rows: Row[], filter: OrderFilter, tab: Tab, level: Level): Batch | undefined {
  if (tab !== 'pending' || !rows.length) return undefined
  const valid = filter.invalidStatus === '0'
  const allShown = isAllShown(filter)
  if (filter.orderStatus === '1')
    // one submitter after the other: their goods are compared with what they wrote
    return filter.commitFromPeopleId !== '' && (valid || level === 1) && allShown ? 'check' : undefined
  if (level === 1 || !valid || (level === 2 && filter.orderStatus !== '2')) return undefined
  if (rows.some((row) => row.batchPayFlag === '1')) return 'pay'
  return allShown && rows.every((row) => row.batchCommitFlag === '1') ? 'commit' : undefined
}

/** Why not all orders can be ticked at once. */
export function tickProblem(rows: Row[]): string | undefined {
  if (rows.some((row) => row.preSale)) return '存在预售订单，请筛选非预售订单'
  if (rows.some((row) => row.batchPayFlag === '0')) return '存在已下架商品，请删除后重新选择'
  return undefined
}

/**
 * What is ticked when a list arrives: everything, or nothing where some of it can't be. Rows that were there before keep
 * what the member has chosen: nobody pays for an order that they have left out.
 */
export function tickedIn(rows: Row[], before: Row[] = [], ticked: string[] = []): string[] {
  const all = !tickProblem(rows) && rows.every(canTick)
  const wanted = ({ orderNo }: Row) => (before.some((one) => one.orderNo === orderNo) ? ticked.includes(orderNo) : all)
  return rows.filter((row) => canTick(row) && wanted(row)).map((row) => row.orderNo)
}
