import { choiceOf, statusLabel } from '@/ui/filter/labels'
import type { OrderNote } from '../api'
import { reconcilePair, type Level, type OrderFilter, type Tab } from './filter'

type Option<V> = { value: V; label: string }

/** What can be chosen in the drawer, with the numbers of the newest summary. */
export function filterOptions(note: Partial<OrderNote>, filter: OrderFilter, tab: Tab, level: Level) {
  const { status1Pieces = 0, status2Pieces = 0, commitFromPeoples = [], commitToPeoples = [], goods = [], suppliers = [] } = note
  const pair = reconcilePair(tab, level)
  const any = pair.some(({ code }) => code === filter.orderStatus)
  const [ahead = 0, others = 0] = Object.values(note.orderTypes ?? {})
  const visit = (value: '0' | '1', name: string, count: number): Option<'0' | '1'> =>
    ({ value, label: statusLabel(name, count, { chosen: filter.visitStatus === value, any: filter.visitStatus !== '' }) })

  return {
    validity: [{ value: '0', label: `有效(${note.involid0 ?? 0})` }, { value: '1', label: `失效(${note.involid1 ?? 0})` }] as Option<'0' | '1'>[],
    orderTypes: [{ value: '1', label: `预售(${ahead})` }, { value: '2', label: `非预售(${others})` }] as Option<'1' | '2'>[],
    reconciled: pair.map(({ code, name }, i): Option<string> =>
      ({ value: code, label: statusLabel(name, i ? status2Pieces : status1Pieces, { chosen: filter.orderStatus === code, any, long: name.startsWith('上家') }) })),
    visits: [visit('0', '未回访', status1Pieces), visit('1', '已回访', status2Pieces)],
    statuses: [['1,2', '待处理'], ['3,4', '已提交'], ['5', '已导出'], ['6', '已发货']].map(([value = '', label = '']) => ({ value, label })),
    submitters: commitFromPeoples.map((one) => choiceOf(one.commitFromPeopleId, one.commitFromPeopleName, one.goodsPieces)),
    targets: commitToPeoples.map((one) => choiceOf(one.commitToPeopleId, one.commitToPeopleName, one.goodsPieces)),
    goods: goods.map((one) => choiceOf(one.goodsId, one.goodsName, one.goodsPieces)),
    suppliers: suppliers.map((one) => choiceOf(one.supplierId, one.supplierName, one.piecesNum)),
  }
}
