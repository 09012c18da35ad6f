import type { World } from '..'
import { dayOf, hoursAfter, stamp } from '../calendar'
import { suppliers } from '../goods'
import { sum } from '../money/amounts'
import { people, root } from '../people'
import { piecesBy, piecesOf } from './groups'
import { allSold, newestFirst } from './inShops'
import { olderOrders } from './older'
import { amountsFor, roleOf, statusFor, type Order } from './order'
import { orders } from './store'

/** The list's filters as the calls send them; empty ones don't count. */
export type OrderFilter = Partial<Record<
  | 'keyword' | 'orderStatus' | 'dateFrom' | 'dateTo' | 'commitFromPeopleId' | 'commitToPeopleId' | 'goodsId' | 'supplierId'
  | 'invalidStatus' | 'orderType' | 'visitStatus' | 'lastId' | 'pageNo',
  string
>>

const statusesOf = ({ orderStatus }: OrderFilter) => (orderStatus ?? '').split(',').filter(Boolean).map(Number)

/** Whoever an order was submitted to, seen from this member. */
const targetOf = (order: Order, role: number) => order.chain[order.chain.indexOf(role) + 1]

/** came to nothing: nobody owes anything for it */
const isVoid = ({ lapsed, stage }: Order) => lapsed !== '' || stage === 'refunded'

/** All that may have come by a member, the newest first. Staff see what customers pay for in a member's own shop, too: it leaves from the same warehouses. */
function everythingFor(world: World, role: number, from = '', to = '9999-12-31') {
  const older = from ? olderOrders(world).of(from, to, (chain) => chain.includes(role)).sort(newestFirst) : []
  return [...(role === root ? allSold(world) : orders(world).all()), ...older]
}

/** All orders that pass a member's filters, of the last three months unless they name a day, newest first. `without` leaves filters out, for counts beside them. */
export function matchingOrders(world: World, peopleId: number, filter: OrderFilter, without: (keyof OrderFilter)[] = []): Order[] {
  const asked = { ...filter }
  for (const key of without) delete asked[key]
  const role = roleOf(people(world).get(peopleId))
  const statuses = statusesOf(asked)
  const now = stamp(world.now())
  const isAhead = (one: Order) => one.shelfTime !== null && one.shelfTime > now
  // exported and shipped orders are looked for by the day on which that happened
  const dayKey = statuses.join() === '5' ? 'exportTime' : statuses.join() === '6' ? 'sendTime' : 'commitTime'
  const { keyword = '', dateFrom, dateTo, commitFromPeopleId, commitToPeopleId, goodsId, supplierId } = asked
  const { invalidStatus, orderType, visitStatus } = asked

  // what was saved on the day before may have left on the first; all of them have left
  const savedFrom = dateFrom && dayKey === 'sendTime' ? dayOf(hoursAfter(`${dateFrom} 12:00:00`, -24)) : dateFrom
  return everythingFor(world, role, savedFrom, dateTo).filter((one) => {
    const status = statusFor(one, role)
    const day = one[dayKey].slice(0, 10)
    // paid back, an order stands among all of them only
    return (status > 0 || (!statuses.length && one.stage === 'refunded' && one.chain.includes(role))) &&
      !one.deletedBy.includes(peopleId) &&
      (!statuses.length || statuses.includes(status)) &&
      (!dateFrom || day >= dateFrom) &&
      (!dateTo || day <= dateTo) &&
      (!commitFromPeopleId || one.chain[0] === Number(commitFromPeopleId)) &&
      (!commitToPeopleId || targetOf(one, role) === Number(commitToPeopleId)) &&
      (!goodsId || one.goodsId === Number(goodsId)) &&
      (!supplierId || one.supplierId === Number(supplierId)) &&
      (!invalidStatus || (invalidStatus === '1') === isVoid(one)) &&
      (!orderType || (orderType === '1') === isAhead(one)) &&
      (!visitStatus || (visitStatus === '1') === one.visited) &&
      (!keyword || [one.receiverPhone, one.receiverName, one.goodsName, one.combinationName, people(world).get(one.chain[0]).nickName, one.orderNo]
        .some((text) => text.includes(keyword.trim())))
  })
}

/** One page; what is still to be handled comes whole. */
export function orderPage(world: World, peopleId: number, filter: OrderFilter): Order[] {
  const rows = matchingOrders(world, peopleId, filter)
  const statuses = statusesOf(filter)
  if (statuses.length && statuses.every((one) => one <= 2)) return rows
  if (filter.lastId) {
    // the row itself may have left the list meanwhile
    const last = [...orders(world).all(), ...rows].find((one) => one.id === Number(filter.lastId))
    return rows.filter((one) => last && (one.commitTime < last.commitTime || (one.commitTime === last.commitTime && one.id < last.id))).slice(0, 20)
  }
  const start = 20 * (Number(filter.pageNo || 1) - 1)
  return rows.slice(start, start + 20)
}

/** Sums and counts over what the filters let through. */
export function orderSummary(world: World, peopleId: number, filter: OrderFilter) {
  const role = roleOf(people(world).get(peopleId))
  const name = (id: number) => people(world).find(id)?.nickName ?? ''
  const rows = matchingOrders(world, peopleId, filter)
  const live = rows.filter((one) => !isVoid(one) || filter.invalidStatus === '1')
  const amounts = live.map((one) => amountsFor(world, one, role))
  const count = (key: 'invalidStatus' | 'orderType', value: string) =>
    matchingOrders(world, peopleId, { ...filter, [key]: value }).length

  // the two states of a tab count side by side, whichever of them is chosen
  const first = statusesOf(filter)[0] ?? 0
  const [one, two] = first === 6
    ? ['0', '1'].map((visitStatus) => matchingOrders(world, peopleId, { ...filter, visitStatus }))
    : (first > 2 ? ['3', '4'] : ['1', '2']).map((orderStatus) => matchingOrders(world, peopleId, { ...filter, orderStatus }))

  return {
    orderCount: rows.length,
    goodsPieces: piecesOf(rows),
    goodsAmountRetail: sum(...rows.map((row) => row.retailPrice * row.goodsPieces)),
    goodsAmountCost: sum(...amounts.map((amount) => amount.cost)),
    goodsAmountReceivable: sum(...amounts.map((amount) => amount.receivable)),
    goodsAmountShipping: sum(...live.map((row) => row.freight)),
    commitFromPeopleCount: new Set(rows.map((row) => row.chain[0])).size,
    status1Pieces: piecesOf(one ?? []),
    status2Pieces: piecesOf(two ?? []),
    involid0: count('invalidStatus', '0'),
    involid1: count('invalidStatus', '1'),
    orderTypes: { 1: count('orderType', '1'), 2: count('orderType', '2') },
    commitFromPeoples: piecesBy(matchingOrders(world, peopleId, filter, ['commitFromPeopleId']), (row) => row.chain[0],
      (id, goodsPieces) => ({ commitFromPeopleId: id, commitFromPeopleName: name(id), goodsPieces })),
    commitToPeoples: piecesBy(matchingOrders(world, peopleId, filter, ['commitToPeopleId']), (row) => targetOf(row, role),
      (id, goodsPieces) => ({ commitToPeopleId: id, commitToPeopleName: name(id), goodsPieces })),
    goods: piecesBy(matchingOrders(world, peopleId, filter, ['goodsId']), (row) => row.goodsId,
      (id, goodsPieces, { goodsName }) => ({ goodsId: id, goodsName, goodsPieces })),
    suppliers: piecesBy(rows, (row) => row.supplierId, (id, piecesNum) => ({
      supplierId: id, supplierName: suppliers.find((supplier) => supplier.supplierId === id)?.supplierName ?? '', piecesNum,
    })),
  }
}
