import { monthsBefore } from '../../../src/core/values/time'
import type { World } from '..'
import { dayOf } from '../calendar'
import { goods } from '../goods'
import { sum } from '../money/amounts'
import { people, root } from '../people'
import { groupsBy } from '../orders/groups'
import { roleOf, type Order } from '../orders/order'
import { hasGot, unpaid } from '../orders/refunds'
import { trackingsOf } from '../orders/rows'
import { orders } from '../orders/store'
import { isMadeGood } from './actions'
import { caseMoneyFor, caseStatusFor, caseStatusNames, caseWords, isShort, wordOf, type Case } from './case'
import { afterSales } from './store'

/** Filters of the after-sale list as the calls send them. */
export type CaseFilter = Partial<Record<
  | 'agentStatus' | 'keyword' | 'dateFrom' | 'dateTo' | 'afterSaleType' | 'commitFromPeopleId' | 'goodsId'
  | 'refundStatusParent' | 'refundStatusLower' | 'refundSuccessTimeParentFrom' | 'refundSuccessTimeParentTo'
  | 'refundSuccessTimeLowerFrom' | 'refundSuccessTimeLowerTo' | 'lastId' | 'pageNo',
  string
>>

const within = (time: string, from = '', to = '') => (!from || time.slice(0, 10) >= from) && (!to || time.slice(0, 10) <= to)
const typeNames = { 1: '问题件', 2: '理赔件' } as const

/** Cases that came by this member, newest first, each with its order. */
export function matchingCases(world: World, peopleId: number, filter: CaseFilter): { one: Case; order: Order }[] {
  const role = roleOf(people(world).get(peopleId))
  const { keyword = '', refundStatusParent, refundStatusLower } = filter
  return afterSales(world).all().flatMap((one) => {
    const status = caseStatusFor(one, role)
    if (!status || (filter.agentStatus && status !== Number(filter.agentStatus))) return []
    const order = orders(world).find(one.orderNo)!
    const money = caseMoneyFor(world, one, order, role)
    const submitter = people(world).get(one.chain[one.from]).nickName
    const fits =
      within(status === 4 ? one.endTime : one.commitTime, filter.dateFrom, filter.dateTo) &&
      (!filter.afterSaleType || one.afterSaleType === Number(filter.afterSaleType)) &&
      (!filter.commitFromPeopleId || one.chain[one.from] === Number(filter.commitFromPeopleId)) &&
      (!filter.goodsId || order.goodsId === Number(filter.goodsId)) &&
      [order.receiverPhone, order.receiverName, submitter].some((text) => text.includes(keyword.trim())) &&
      hasGot(money.refundStatus, '上家', refundStatusParent) && hasGot(money.refundStatus, '下家', refundStatusLower) &&
      within(money.refundSuccessTimeParent, filter.refundSuccessTimeParentFrom, filter.refundSuccessTimeParentTo) &&
      within(money.refundSuccessTimeLower, filter.refundSuccessTimeLowerFrom, filter.refundSuccessTimeLowerTo)
    return fits ? [{ one, order }] : []
  })
}

/** The page after the row `lastId`; without one, the first. */
export function casePage(world: World, peopleId: number, filter: CaseFilter) {
  return matchingCases(world, peopleId, filter).filter(({ one }) => !filter.lastId || one.id < Number(filter.lastId)).slice(0, 20)
}

/** What waits for this member among the cases of a month, which the list shows at first: those to decide, and finished ones whose refund isn't passed on yet. */
export function waitingCases(world: World, peopleId: number) {
  const dateFrom = dayOf(monthsBefore(world.now(), 1))
  return {
    count: matchingCases(world, peopleId, { agentStatus: '1', dateFrom }).length,
    completeCount: matchingCases(world, peopleId, { agentStatus: '4', dateFrom }).filter((each) => caseRow(world, each, peopleId).refundLowerFlag).length,
  }
}

export function caseRow(world: World, { one, order }: { one: Case; order: Order }, peopleId: number) {
  const role = roleOf(people(world).get(peopleId))
  const { goodsId, goodsName, goodsImageUrl, retailPrice, goodsPieces, combinationName, receiverName, receiverPhone } = order
  return {
    id: one.id, goodsId, goodsName, goodsImageUrl, retailPrice, goodsPieces, combinationName, receiverName, receiverPhone,
    afterSaleType: typeNames[one.afterSaleType],
    commitFromPeopleId: one.chain[one.from]!,
    commitFromPeopleName: people(world).get(one.chain[one.from]).nickName,
    commitTime: one.commitTime,
    processContent: one.processes[0]?.processContent ?? '',
    showUnpaid: false,
    ...caseMoneyFor(world, one, order, role),
  }
}

export function caseSummary(world: World, peopleId: number, filter: CaseFilter) {
  const found = matchingCases(world, peopleId, filter)
  const rows = found.map((each) => caseRow(world, each, peopleId))
  const count = (more: CaseFilter) => matchingCases(world, peopleId, { ...filter, ...more }).length
  /** what could be chosen instead counts as well */
  const by = (key: 'commitFromPeopleId' | 'goodsId') =>
    [...groupsBy(matchingCases(world, peopleId, { ...filter, [key]: '' }).map((each) => caseRow(world, each, peopleId)), (row) => row[key]).values()]
  return {
    afterSaleCountTotal: rows.length,
    commitFromPeopleCount: new Set(rows.map((row) => row.commitFromPeopleId)).size,
    afterSaleCountWtj: count({ afterSaleType: '1' }),
    afterSaleCountLpj: count({ afterSaleType: '2' }),
    refundStatusParent1Count: count(unpaid('Parent')),
    refundStatusParent2Count: count({ refundStatusParent: '1' }),
    refundStatusLower1Count: count(unpaid('Lower')),
    refundStatusLower2Count: count({ refundStatusLower: '1' }),
    goodsAmountReceivable: sum(...rows.map((row) => row.goodsAmountReceivable)),
    goodsAmountRefund: sum(...rows.map((row) => row.goodsAmountRefund)),
    commitFromPeoples: by('commitFromPeopleId').map((list) => ({
      commitFromPeopleId: list[0]!.commitFromPeopleId, commitFromPeopleName: list[0]!.commitFromPeopleName, afterSaleCount: list.length,
    })),
    goods: by('goodsId').map((list) => ({ goodsId: list[0]!.goodsId, goodsName: list[0]!.goodsName, afterSaleCount: list.length })),
  }
}

const percentText = (afterSaleType: Case['afterSaleType'], reason: string, [all, some]: [number, number]) =>
  isShort({ afterSaleType, reason }) ? `应收到${all}斤，实际收到${some}斤` : `共收到${all}个，其中需理赔${some}个`

/** One case as its own page shows it to this member. `order`: as they see it, where it never came by them. */
export function caseInFull(world: World, one: Case, peopleId: number, order = orders(world).find(one.orderNo)!) {
  const role = roleOf(people(world).get(peopleId))
  // whoever is below the one who filed it looks on
  const own = Math.max(one.from, one.chain.indexOf(role))
  const status = caseStatusFor(one, role)
  const to = own < one.at ? one.chain[own + 1] : undefined
  // beside "x 2", an answer to one of two parcels looks like half of what is due
  const ofSome = one.trackingNos.length && one.trackingNos.length < trackingsOf(world, order).length ? `所选${one.trackingNos.length}个包裹` : ''
  return {
    ...caseRow(world, { one, order }, peopleId),
    agentStatus: caseStatusNames[status],
    // money is on its way back
    refundStatus: one.state === 'done' && one.share > 0 && !one.paidBack[role] && role !== root ? 1 : 0,
    agreeFlag: status === 1 ? '1' : '0',
    revokeFlag: status === 2 && one.chain[one.at - 1] === role ? '1' : '0',
    commitFromPeopleName: people(world).get(one.chain[Math.max(one.from, own - 1)]).nickName,
    commitToPeopleName: to === undefined ? '' : people(world).get(to).nickName,
    address: order.address,
    orderNos: [one.orderNo],
    afterSaleTrackings: one.trackingNos.map((trackingNo) => ({ trackingNo, afterSaleTimes: afterSales(world).ofParcel(trackingNo).length })),
    afterSaleReasonWtj: wordOf(caseWords.notReceived, one.reason),
    afterSaleReasonLpj: wordOf(caseWords.damaged, one.reason),
    afterSalePercent: one.percent ? ofSome + percentText(one.afterSaleType, one.reason, one.percent) : (one.parts ?? []).map(({ name, reason, percent }) => `${name}${percentText(one.afterSaleType, reason, percent)}`).join('；'),
    afterSaleDesc: one.afterSaleDesc,
    customerRequirement: wordOf(caseWords.wishes, one.customerRequirement),
    resultType: one.customerRequirement === '1' ? '2' : '1',
    afterSaleProcesses: one.processes,
    evidenceImageUrls: one.evidenceImageUrls,
    videoUrl: one.videoUrl,
  }
}

/** The order as the two forms need it: which parcels can be claimed, and the parts that are claimed one by one. */
export function claimableOrder(world: World, order: Order) {
  const { goodsImageUrl, goodsName, retailPrice, goodsPieces, receiverName, receiverPhone, address } = order
  const parcels = trackingsOf(world, order).filter((one) => !isMadeGood(world, one))
  return {
    goodsImageUrl, goodsName, retailPrice, goodsPieces, receiverName, receiverPhone, address,
    orderTrackings: parcels.map((parcel) => {
      const cases = afterSales(world).ofParcel(parcel.trackingNo)
      const last = cases.at(-1)
      return { ...parcel, afterSaleStatus: !last ? '0' : last.state === 'open' ? '1' : '2', afterSaleTimes: cases.length }
    }),
    goodsSubDS: goods(world).find(order.goodsId)?.goodsSubDS ?? [],
    isExportToday: order.exportTime.startsWith(dayOf(world.now())) ? '1' : '0',
  }
}
