import { $http, tryAgain } from '@/core/servers/http'
import { amount, count, flag, id, list, record, text, total, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'
import type { OrderPayment } from './handover'
import { reconciledName, type OrderFilter } from './list/filter'

export type Parcel = ReturnType<typeof toParcel>
export const toParcel = record({
  expressCompanyName: text, trackingNo: text,
  /** the courier's code */
  businessCode: text,
})

/** What may be done with an order now: "1" for yes. */
const flags = [
  'delFlag', 'checkFlag', 'commitFlag', 'payFlag', 'refundApplyFlag', 'refundConfirmFlag', 'refundRevokeFlag', 'refundLowerFlag',
  'visitFlag', 'afterSaleFlag', 'backFlag',
  /** "1": its production date is missing, "2": recorded */
  'operationFlag',
  /** "0": the goods went off sale, the order has to be deleted */
  'batchPayFlag',
  'batchCommitFlag',
] as const

const orderFields = {
  ...(Object.fromEntries(flags.map((name) => [name, text])) as Record<(typeof flags)[number], typeof text>),
  id, orderNo: text,
  /** in words: 未对账, 已对账, 上家未对账, 上家已对账, 已导出, 已发货, or one of `voidStatuses` */
  orderStatus: text,
  goodsId: id, goodsName: text, goodsImageUrl: text,
  /** the group goods it belongs to */
  combinationName: text,
  /** undefined, like the amounts below it, where the server doesn't tell */
  retailPrice: amount,
  goodsPieces: count, goodsAmountCost: amount, goodsAmountReceivable: amount, goodsAmountShipping: amount,
  /** Velstar that can be, or was, used for it; one for a yuan */
  starNum: count,
  couponAmount: total, couponName: text, commitFromPeopleId: id, commitFromPeopleName: text, commitTime: text,
  receiverName: text, receiverPhone: text, presetSendTime: text,
  /** unpaid until then, it lapses */
  invalidDate: text,
  /** ordered ahead: can be paid from `shelfTime` on */
  preSale: flag,
  shelfTime: text,
  /** couriers that may carry it, separated by "，", with notes in brackets */
  supportExpress: text,
  /** the one that was asked for */
  expressRemarks: text,
  remarks: text, exportBatchNo: text, sendSupplierName: text, supplierName: text, goodsManufactureData: text, refundStatus: text,
  /** in words; on the order's own page 1 for an open claim, 2 for one that is over */
  afterSaleStatus: text,
  visitStatus: text, orderTrackings: (parcels: Parcel[]) => list(parcels, toParcel),
}

/** One goods line for one receiver, as the member who asks sees it. Amounts are yuan; a text is "" where there is none. */
export type OrderRecord = ReturnType<typeof toOrder>
const toOrder = record(orderFields)

export type Operation = ReturnType<typeof toOperation>
const toOperation = record({ operateType: text, operateTime: text, operatorName: text })

/** The order's own page knows more, and calls whatever isn't paid yet 待处理. */
export type FullOrder = ReturnType<typeof toFullOrder>
const toFullOrder = record({
  ...orderFields, processContent: text, address: text, commitToPeopleName: text, sumPrice: total,
  /** 1: it has lapsed */
  invalidStatus: text,
  orderOperations: (operations: Operation[]) => list(operations, toOperation),
})

type Submitter = ReturnType<typeof toSubmitter>
type Target = ReturnType<typeof toTarget>
type OrderedGoods = ReturnType<typeof toOrderedGoods>
type Supplier = ReturnType<typeof toSupplier>

/** Sums and counts over all orders that the filters let through. */
export type OrderNote = ReturnType<typeof toNote>

export const toSubmitter = record({ commitFromPeopleId: id, commitFromPeopleName: text, goodsPieces: count })
const toTarget = record({ commitToPeopleId: id, commitToPeopleName: text, goodsPieces: count })
export const toOrderedGoods = record({ goodsId: id, goodsName: text, goodsPieces: count })
const toSupplier = record({ supplierId: id, supplierName: text, piecesNum: count })

const toNote = record({
  orderCount: count, goodsPieces: count, goodsAmountRetail: total, goodsAmountCost: total, goodsAmountReceivable: total,
  goodsAmountShipping: total, commitFromPeopleCount: count,
  /** the two states of a tab: not reconciled and reconciled, or not visited and visited */
  status1Pieces: count,
  status2Pieces: count,
  /** valid and lapsed */
  involid0: count,
  involid1: count,
  /** ordered ahead, then all others */
  orderTypes: (types: Record<string, number> | null) => Object.fromEntries(Object.entries(types ?? {}).map(([type, found]) => [type, count(found)])),
  commitFromPeoples: (submitters: Submitter[]) => list(submitters, toSubmitter),
  commitToPeoples: (targets: Target[]) => list(targets, toTarget), goods: (goods: OrderedGoods[]) => list(goods, toOrderedGoods),
  suppliers: (suppliers: Supplier[]) => list(suppliers, toSupplier),
})

const query = (filter: OrderFilter, pageNo: number, lastId: Id) => {
  const reconciled = reconciledName(filter)
  return { ...filter, checkModel: reconciled, checkSelectVal: reconciled, supplierId: '', lastId, pageNo, limitTime: '' }
}

/** It came to nothing: it has lapsed, somebody ended it, or it was paid back. */
export const voidStatuses = ['已失效', '已取消', '已退回', '已同意退款', '已退款']
export const isDead = ({ invalidStatus, orderStatus }: FullOrder) => Number(invalidStatus) === 1 || voidStatuses.includes(orderStatus)
/** It was handed in: what follows is up to others. */
export const handedInStatuses = ['上家未对账', '上家已对账', '已导出', '已发货']

export const listOrders = async ({ number, last }: Page<OrderRecord>, filter: OrderFilter) =>
  list((await $http.get<OrderRecord[]>('/api/order/list', { params: query(filter, number, last?.id ?? '') })).data, toOrder)

export const getNote = async (filter: OrderFilter) =>
  toNote((await $http.get<OrderNote>('/api/order/getNote', { params: query(filter, 1, '') })).data)

type OrderKey = { orderNo?: string; peopleId?: string }

export const getOrder = async (key: OrderKey) => toFullOrder((await $http.get<FullOrder>('/order/getNew', { params: key })).data)
/** the same for the receipt, which is shown around */
export const getReceipt = async (key: OrderKey) => toFullOrder((await $http.get<FullOrder>('/order/get', { params: key })).data)

/** What the best coupon takes off the ticked orders. */
type CouponPreview = ReturnType<typeof toPreview>
const toPreview = record({
  discountAmount: count,
  /** 1 from a least purchase on */
  couponType: count,
  minPurchase: count, totalPayAmount: count,
})

export const previewCoupon = async (orderNos: string[]) =>
  toPreview((await $http.post<CouponPreview>('/api/coupon/orderMaxCoupon', { orderNos, app: 'APP' }, { unanswered: tryAgain })).data)

/** What the payment of orders comes to, before anybody has chosen a coupon. */
export type Quote = Omit<OrderPayment, 'item' | 'deduction' | 'choice'>
const toQuote = record<Quote>({
  goodsDesc: text, orderAmount: count, orderCount: count, goodsPieces: count, discount: count, couponDiscount: count, starsToUse: count, paymentAmount: count,
  crossBorderGoodsFlag: (value: unknown) => (flag(value) ? '1' : '0'), payName: text, payIdNo: text,
})

/** Refuses with a code where other orders have to be paid along; `confirmed` says that the member knows. */
export const quotePayment = async (orders: object, confirmed: Record<string, true>) =>
  toQuote((await $http.post<Quote>('/api/order/prePlace', { ...orders, useCoupon: true, app: 'APP', ...confirmed }, { unanswered: tryAgain })).data)

/** What a parcel was last claimed for: 1 not received, 2 damaged. Nothing where nobody has claimed. */
export async function getLastClaim(orderNo: string, trackingNo: string) {
  const { data } = await $http.get<{ id: Id; afterSaleType: number } | null>('/api/afterSale/getLastAfterSaleInfo', { params: { orderNo, trackingNo } })
  return data ? { id: id(data.id), afterSaleType: count(data.afterSaleType) } : undefined
}

/** What others look for among orders. */
export const getSearchTerms = async () => list((await $http.get<string[]>('/order/getSearchTerms', { params: { type: 2 } })).data, text)

/** What has happened to a parcel, the newest first. */
export type ParcelStep = ReturnType<typeof toStep>
const toStep = record({ opDesc: text, context: text, ftime: text })

/** a parcel is found without its order, too */
export type ParcelKey = Pick<Parcel, 'trackingNo' | 'expressCompanyName'> & Partial<Parcel>

const parcelQuery = (orderNo: string | undefined, { trackingNo, expressCompanyName, businessCode }: ParcelKey) =>
  ({ trackingNo, expressCompanyName, businessCode, orderNo, wechat: true })

export const getParcelSteps = async (orderNo: string | undefined, parcel: ParcelKey) =>
  list((await $http.get<ParcelStep[]>('/order/logisticList', { params: parcelQuery(orderNo, parcel) })).data, toStep)

export const getLastStep = async (orderNo: string, parcel: Parcel) =>
  text((await $http.get<{ lastProcess?: string } | null>('/order/logisticLast', { params: parcelQuery(orderNo, parcel) })).data?.lastProcess)
