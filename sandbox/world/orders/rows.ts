import type { World } from '..'
import { afterSales } from '../aftersale/store'
import { stamp } from '../calendar'
import { goods, suppliers } from '../goods'
import { sum } from '../money/amounts'
import { starsOffered } from '../money/ledger'
import { people } from '../people'
import { flagsOf } from './actions'
import { amountsFor, omitted, roleOf, statusFor, statusNames, voidNames, type Order } from './order'
import { offeredFor } from './parcels'
import { isPaymentBack, refundedWord, refundFor, refunds } from './refunds'
import { orders } from './store'

/** Where the parcels of an order can be followed, also one that was sent again. */
export const trackingsOf = (world: World, order: Order) =>
  afterSales(world).parcelsOf(order).map(({ expressCompanyName, trackingNo, businessCode }) => ({ expressCompanyName, trackingNo, businessCode }))

/** A row of the order list as this member sees it. */
export function orderRow(world: World, order: Order, peopleId: number) {
  const role = roleOf(people(world).get(peopleId))
  const { cost, receivable } = amountsFor(world, order, role)
  const { refundStatus, refundConfirmFlag, refundRevokeFlag, refundLowerFlag } = refundFor(order, refunds(world).of(order), role)
  const one = goods(world).find(order.goodsId)
  // of several claims, the one that still goes on
  const claims = afterSales(world).ofOrder(order).map(({ state }) => state)
  const preSale = order.shelfTime !== null && order.shelfTime > stamp(world.now())
  const open = order.stage === 'open' && !order.lapsed
  const paid = order.payment?.peopleId === role ? order.payment : undefined
  const { id, orderNo, goodsId, goodsName, goodsImageUrl, combinationName, retailPrice, goodsPieces, commitTime } = order
  const { receiverName, receiverPhone, expressRemarks, remarks, exportBatchNo, goodsManufactureData } = order
  return {
    id, orderNo, goodsId, goodsName, combinationName, retailPrice, goodsPieces, commitTime,
    // lists ask for half of what somebody's camera has made
    goodsImageUrl: `${goodsImageUrl}?imageMogr2/thumbnail/!50p`,
    receiverName, receiverPhone, presetSendTime: orders(world).expectedOf(order), expressRemarks, remarks, exportBatchNo, goodsManufactureData,
    orderStatus: order.lapsed ? voidNames[order.lapsed] : order.stage === 'refunded' ? refundedWord(refundStatus) : statusNames[statusFor(order, role)] ?? '',
    goodsAmountCost: cost,
    goodsAmountReceivable: receivable,
    goodsAmountShipping: order.freight,
    // whoever holds it may still use points for it, as many as they have
    starNum: paid?.stars ?? (open && order.chain.at(-1) === role ? starsOffered(world, peopleId, one, cost) : 0),
    couponAmount: paid?.couponAmount ?? 0,
    couponName: paid?.couponName ?? '',
    commitFromPeopleId: order.chain[0]!,
    commitFromPeopleName: people(world).get(order.chain[0]).nickName,
    invalidDate: open && !preSale ? order.invalidDate : '',
    preSale,
    shelfTime: open && preSale ? order.shelfTime : '',
    supportExpress: offeredFor(world, order),
    sendSupplierName: order.exportBatchNo && `FH${String(order.supplierId).padStart(3, '0')}`,
    supplierName: suppliers.find((supplier) => supplier.supplierId === order.supplierId)?.supplierName ?? '',
    visitStatus: order.stage === 'shipped' ? (order.visited ? '已回访' : '未回访') : '',
    orderTrackings: trackingsOf(world, order),
    afterSaleStatus: claims.includes('open') ? '售后中' : claims.includes('done') ? '售后完结' : '',
    ...flagsOf(world, peopleId, order),
    refundStatus, refundConfirmFlag, refundRevokeFlag, refundLowerFlag,
  }
}

const ways = { wallet: '余额钱包', messenger: '微信', alipay: '支付宝', nothing: '' }

/** How far an order is, or what ended it. Whoever has paid for it reads what its cost was made of. */
function progressOf(world: World, order: Order, asks: number) {
  const { lapsed, operations, payment, stage } = order
  const last = operations.at(-1)
  if (lapsed === 'late' || lapsed === 'offSale') return lapsed === 'late' ? `${omitted(world, order)}，自动失效` : '商品已下架，自动失效'
  if (lapsed) return `${last?.operatorName}${last?.operateType}了订单`
  const next = { paid: '等待产地仓发货', exported: '产地仓正在分拣打包' }[stage as string]
  if (payment?.peopleId !== asks) return next ? `已付款，${next}` : ''
  const paid = payment.amount > 0 ? `${ways[payment.way]}付款￥${payment.amount}` : '已付款'
  const [coupon, stars, reward] = ([['优惠券', payment.couponAmount], ['Velstar', payment.stars], ['优惠奖励', payment.discount]] as const).map(([what, amount]) => amount > 0 && `${what}￥${amount}`)
  const told = (...words: unknown[]) => words.filter(Boolean).join('，')
  if (stage !== 'refunded') return told(paid, coupon, stars, reward, next)
  return told(...(payment.amount || payment.stars ? [paid, stars, '已原路退回'] : ['货款由优惠券全部抵扣']), coupon && (isPaymentBack(world, order) ? '优惠券已返还' : '优惠券在一起付款的订单全部退款后返还'))
}

/** The order's own page shows more, and calls whatever isn't paid yet by one name. */
export function orderInFull(world: World, order: Order, peopleId: number, asks = 0) {
  const row = orderRow(world, order, peopleId)
  const role = roleOf(people(world).get(peopleId))
  const target = order.chain[order.chain.indexOf(role) + 1]
  return {
    ...row,
    orderStatus: [1, 2].includes(statusFor(order, role)) && !order.lapsed ? '待处理' : row.orderStatus,
    /** the order's own page reads a code */
    afterSaleStatus: { 售后中: 1, 售后完结: 2 }[row.afterSaleStatus] ?? null,
    processContent: row.batchPayFlag === '0' ? '商品已下架，不能付款了' : progressOf(world, order, asks && roleOf(people(world).get(asks))),
    address: order.address,
    commitToPeopleName: target ? people(world).get(target).nickName : '',
    sumPrice: sum(order.retailPrice * order.goodsPieces, order.freight),
    orderOperations: order.operations,
    invalidStatus: order.lapsed ? 1 : 0,
  }
}
