import type { World } from '..'
import { sum } from '../money/amounts'
import { people, root } from '../people'
import { piecesBy, piecesOf } from './groups'
import { isFromShop, shopOrders } from './inShops'
import { amountsFor, roleOf, statusFor, statusNames, type Order } from './order'
import { hasGot, refundedWord, refundFor, refunds, unpaid, type Refund } from './refunds'
import { orders } from './store'

/** Filters of the refund list as the calls send them. */
export type RefundFilter = Partial<Record<
  | 'refundStatus' | 'keyword' | 'commitFromPeopleId' | 'goodsId' | 'pageNo'
  | 'refundConfirmTimeFrom' | 'refundConfirmTimeTo' | 'refundStatusParent' | 'refundStatusLower'
  | 'refundSuccessTimeParentFrom' | 'refundSuccessTimeParentTo' | 'refundSuccessTimeLowerFrom' | 'refundSuccessTimeLowerTo'
  | 'limitTime',
  string
>>

const within = (time: string, from = '', to = '') => (!from && !to) || (time !== '' && time.slice(0, 10) >= from && (!to || time.slice(0, 10) <= to))

/** What customers had paid for in a member's own shop, and the platform gave back. */
const refundsInShops = (world: World) => shopOrders(world).all().filter(({ stage }) => stage === 'refunded').map((order): { refund: Refund; order: Order } => {
  const { operateTime, operatorName } = order.operations.at(-1)!
  const { id, orderNo, chain: [seller = 0] } = order
  return { order, refund: { id, orderNo, state: 4, applicantId: seller, refundType: 4, applyTime: operateTime, waitsFor: [], confirmTime: operateTime, confirmorName: operatorName, paidBack: { [seller]: operateTime } } }
})

/** As among the orders, staff find what came from members' shops, too. */
function everythingFor(world: World, role: number) {
  const all = refunds(world).all().map((refund) => ({ refund, order: orders(world).find(refund.orderNo)! }))
  return role === root ? [...all, ...refundsInShops(world)].sort((one, other) => other.refund.applyTime.localeCompare(one.refund.applyTime)) : all
}

/** Refunds of orders that came by this member, newest first. */
export function matchingRefunds(world: World, peopleId: number, filter: RefundFilter) {
  const role = roleOf(people(world).get(peopleId))
  const { keyword = '', refundStatusParent, refundStatusLower } = filter
  return everythingFor(world, role).flatMap(({ refund, order }) => {
    const own = refundFor(order, refund, role)
    const submitter = order.chain[0]!
    const fits = order.chain.includes(role) &&
      (!filter.limitTime || refund.applyTime <= filter.limitTime) &&
      (!filter.refundStatus || refund.state === Number(filter.refundStatus)) &&
      (!filter.commitFromPeopleId || submitter === Number(filter.commitFromPeopleId)) &&
      (!filter.goodsId || order.goodsId === Number(filter.goodsId)) &&
      [order.receiverPhone, order.receiverName, people(world).get(submitter).nickName].some((text) => text.includes(keyword.trim())) &&
      within(refund.confirmTime, filter.refundConfirmTimeFrom, filter.refundConfirmTimeTo) &&
      within(own.refundSuccessTimeParent, filter.refundSuccessTimeParentFrom, filter.refundSuccessTimeParentTo) &&
      within(own.refundSuccessTimeLower, filter.refundSuccessTimeLowerFrom, filter.refundSuccessTimeLowerTo) &&
      hasGot(own.refundStatus, '上家', refundStatusParent) && hasGot(own.refundStatus, '下家', refundStatusLower)
    return fits ? [{ refund, order }] : []
  })
}

export function refundRow(world: World, { refund, order }: { refund: Refund; order: Order }, peopleId: number) {
  const role = roleOf(people(world).get(peopleId))
  const submitter = people(world).get(order.chain[0])
  const paid = order.payment?.peopleId === role ? order.payment : undefined
  const { cost, receivable } = amountsFor(world, order, role)
  const { orderNo, goodsId, goodsName, goodsImageUrl, retailPrice, combinationName, goodsPieces, commitTime } = order
  const { receiverName, receiverPhone, address, remarks } = order
  const passedOn = refundFor(order, refund, role)
  return {
    orderNo, goodsId, goodsName, goodsImageUrl, retailPrice, combinationName, goodsPieces, commitTime,
    receiverName, receiverPhone, address, remarks,
    commitFromPeopleName: submitter.nickName,
    commitFromPeopleHeadImgUrl: submitter.headImageUrl,
    commitFromPeoplePhone: submitter.phone,
    consumerOrderFlag: isFromShop(order),
    orderStatus: order.stage === 'refunded' ? refundedWord(passedOn.refundStatus) : (statusNames[statusFor(order, role)] ?? ''),
    // whoever paid gets back what it really was
    goodsAmountCost: sum(cost, -(paid?.discount ?? 0)),
    goodsAmountReceivable: receivable,
    goodsAmountShipping: order.freight,
    starsRefund: paid?.stars ?? 0,
    // the app takes it off, to name the money that comes back
    couponAmount: paid?.couponAmount ?? 0,
    refundApplyTime: refund.applyTime,
    refundConfirmTime: refund.confirmTime,
    refundConfirmorName: refund.confirmorName,
    showUnpaid: false,
    ...passedOn,
  }
}

export function refundSummary(world: World, peopleId: number, filter: RefundFilter) {
  const rows = matchingRefunds(world, peopleId, filter).map((one) => ({ ...one, row: refundRow(world, one, peopleId) }))
  const all = rows.map((one) => one.order)
  /** what could be chosen instead counts as well */
  const instead = (more: RefundFilter) => matchingRefunds(world, peopleId, { ...filter, ...more }).map((one) => one.order)
  return {
    orderCount: rows.length,
    goodsPieces: piecesOf(all),
    goodsAmountRetail: sum(...all.map((one) => one.retailPrice * one.goodsPieces)),
    goodsAmountCost: sum(...rows.map(({ row }) => row.goodsAmountCost)),
    goodsAmountReceivable: sum(...rows.map(({ row }) => row.goodsAmountReceivable)),
    goodsAmountShipping: sum(...all.map((one) => one.freight)),
    commitFromPeopleCount: new Set(all.map((one) => one.chain[0])).size,
    commitFromPeoples: piecesBy(instead({ commitFromPeopleId: '' }), (one) => one.chain[0], (id, goodsPieces) =>
      ({ commitFromPeopleId: id, commitFromPeopleName: people(world).get(id).nickName, goodsPieces })),
    goods: piecesBy(instead({ goodsId: '' }), (one) => one.goodsId, (id, goodsPieces, { goodsName }) => ({ goodsId: id, goodsName, goodsPieces })),
    refundStatusParent1Pieces: piecesOf(instead(unpaid('Parent'))),
    refundStatusParent2Pieces: piecesOf(instead({ refundStatusParent: '1' })),
    refundStatusLower1Pieces: piecesOf(instead(unpaid('Lower'))),
    refundStatusLower2Pieces: piecesOf(instead({ refundStatusLower: '1' })),
  }
}
