import type { FullOrder, OrderNote, OrderRecord } from '../../src/orders/api'
import type { Sent } from '../../src/core/values/record'
import { afterSales } from '../world/aftersale'
import { priceTicked } from '../world/money'
import {
  allSold, applyRefund, cancelOrder, checkOrder, checkOrders, chooseCourier, commitOrder, commitOrders, deleteOrder, earnedOrder, isFromShop, orderInFull, orderPage, orderRow,
  orders as store, orderSummary, parcelSteps, recordProduction, returnOrder, visitOrder, type BatchFilter, type Order,
} from '../world/orders'
import { Bare, brief, Refusal, said, visitor, type Answer, type Answers, type Ask } from './answer'

/** Does something with one order, and says so; also with how many, where others hang together with it. */
const doing = (work: (world: Ask['world'], peopleId: number, orderNo: unknown) => unknown, words: string): Answer =>
  ({ world, peopleId, body }) => {
    const count = Number(work(world, peopleId, (body as { orderNo: string }).orderNo))
    return said(count > 1 ? `${words}，连同关联订单共${count}笔` : words)
  }

/** What others have ordered is theirs to claim for and to give back, also for whoever earned by it. */
const onlyLooks = { refundApplyFlag: '0', visitFlag: '0', afterSaleFlag: '0', operationFlag: '' }

/** Whoever has the link sees the order as the member whom it names. */
const inFull = (isOwnPage: boolean) => visitor(({ world, query, peopleId: asks }): Sent<FullOrder> => {
  const peopleId = Number(query.peopleId)
  const earned = earnedOrder(world, peopleId, query.orderNo)
  if (earned) {
    const seen = orderInFull(world, earned, peopleId)
    // no money of theirs went up, and none comes down
    const ended = earned.stage === 'refunded' && { orderStatus: '已退款', refundStatus: '' }
    return brief({ ...seen, ...onlyLooks, ...ended })
  }
  return brief(orderInFull(world, store(world).get(peopleId, query.orderNo), peopleId, isOwnPage ? asks : 0))
})

function steps({ world, query }: Ask) {
  const isIn = ({ parcels }: Order) => parcels.some((one) => one.trackingNo === query.trackingNo)
  const named = store(world).find(query.orderNo ?? '')
  const order = named && isIn(named) ? named : allSold(world).find(isIn)
  if (order) return parcelSteps(world, order)
  // goods that were sent again after a claim
  const again = store(world).find(afterSales(world).sentAgainFor(query.trackingNo) ?? '')
  if (!again) throw new Refusal('E004', '单号不存在')
  return parcelSteps(world, again, afterSales(world).parcelsOf(again).find(({ trackingNo }) => trackingNo === query.trackingNo)!.sendTime)
}

export const orders: Answers = {
  'GET /api/order/list': ({ world, peopleId, query }): Sent<OrderRecord>[] =>
    orderPage(world, peopleId, query).map((one) => brief({ ...orderRow(world, one, peopleId), ...(isFromShop(one) ? onlyLooks : {}) })),
  'GET /api/order/getNote': ({ world, peopleId, query }): Sent<OrderNote> => orderSummary(world, peopleId, query),
  'GET /order/getNew': inFull(true),
  // the receipt, which is shown around
  'GET /order/get': inFull(false),
  'GET /order/logisticList': visitor((ask) => new Bare(steps(ask))),
  'GET /order/logisticLast': visitor((ask) => {
    const last = steps(ask)[0]
    return new Bare({ lastProcess: last ? `${last.ftime} ${last.context}` : '该单号暂无物流进展' })
  }),

  'POST /api/order/delete'({ world, peopleId, body }) {
    const others = deleteOrder(world, peopleId, (body as { orderNo: string }).orderNo)
    return said(others ? `删除成功，关联的${others}笔订单已一并取消` : '删除成功')
  },
  'POST /api/order/check': doing(checkOrder, '对账成功'),
  'POST /api/order/commit': doing(commitOrder, '提交成功'),
  'POST /api/order/visit': doing(visitOrder, '回访成功'),
  'POST /api/order/back': doing(returnOrder, '退回成功'),
  'POST /api/order/cancel': ({ world, peopleId, query }) => cancelOrder(world, peopleId, query.orderNo, query.confirm === 'true'),
  'POST /api/order/checkBatch': ({ world, peopleId, body }) => said(`成功对账${checkOrders(world, peopleId, body as BatchFilter)}笔`),
  'POST /api/order/commitBatch': ({ world, peopleId, body }) => said(`成功提交${commitOrders(world, peopleId, body as BatchFilter)}笔`),

  'POST /api/order/applyRefund'({ world, peopleId, body }) {
    const { orderNo, refundType, combinationConfirm } = body as { orderNo: string; refundType: number; combinationConfirm?: boolean }
    const autoConfirm = applyRefund(world, peopleId, orderNo, refundType, combinationConfirm)
    return said(autoConfirm ? '无需审核，退款成功' : '退款申请中', { autoConfirm })
  },
  'POST /api/order/addOrderExpress'({ world, peopleId, body }) {
    const { orderNo, express } = body as { orderNo: string; express: string }
    chooseCourier(world, peopleId, orderNo, express)
    return said(express ? '指定快递成功' : '已取消指定快递')
  },
  'POST /api/order/addManufactureData'({ world, peopleId, body }) {
    const { orderNo, goodsManufactureData } = body as { orderNo: string; goodsManufactureData: string }
    recordProduction(world, peopleId, orderNo, goodsManufactureData)
    return said('保存成功')
  },

  /** the best coupon for what is ticked in the list */
  'POST /api/coupon/orderMaxCoupon'({ world, peopleId, body }) {
    const { orderNos } = body as { orderNos: string[] }
    const { coupon, quote: { paymentAmount } } = priceTicked(world, peopleId, orderNos)
    return { discountAmount: coupon?.discountAmount ?? 0, couponType: coupon?.couponType ?? 0, minPurchase: coupon?.minPurchase ?? 0, totalPayAmount: paymentAmount }
  },
}
