import { $http } from '@/core/http'
import type { Page } from '@/ui/list/list'
import type { OrderFilter } from './list/filter'

export interface Parcel {
  expressCompanyName: string
  trackingNo: string
  /** the courier's code */
  businessCode: string
}

/** What may be done with an order now: "1" for yes. `toOrder` makes them uniform. */
const flags = [
  'delFlag', 'checkFlag', 'commitFlag', 'payFlag', 'refundApplyFlag', 'refundConfirmFlag', 'refundRevokeFlag', 'refundLowerFlag',
  'visitFlag', 'afterSaleFlag', 'backFlag',
  /** "1": its production date is missing, "2": recorded */
  'operationFlag',
  /** "0": the goods went off sale, the order has to be deleted */
  'batchPayFlag',
  'batchCommitFlag',
] as const

/** One goods line for one receiver, as the member who asks sees it. Amounts are yuan. */
export interface OrderRecord extends Record<(typeof flags)[number], string> {
  id: number
  orderNo: string
  /** in words: 未对账, 已对账, 上家未对账, 上家已对账, 已导出, 已发货, 已失效 */
  orderStatus: string
  goodsId: number
  goodsName: string
  goodsImageUrl: string
  /** the group goods it belongs to */
  combinationName?: string | null
  retailPrice: number
  goodsPieces: number
  goodsAmountCost: number
  goodsAmountReceivable: number
  goodsAmountShipping: number
  /** Velstar that can be, or was, used for it; one for a yuan */
  starNum: number
  couponAmount: number
  couponName?: string | null
  commitFromPeopleId: number
  commitFromPeopleName: string
  commitTime: string
  receiverName: string
  receiverPhone: string
  presetSendTime?: string | null
  /** unpaid until then, it lapses */
  invalidDate?: string | null
  /** ordered ahead: can be paid from `shelfTime` on */
  preSale?: boolean | number | null
  shelfTime?: string | null
  /** couriers that may carry it, separated by "，", with notes in brackets */
  supportExpress?: string | null
  /** the one that was asked for */
  expressRemarks?: string | null
  remarks?: string | null
  exportBatchNo?: string | null
  sendSupplierName?: string | null
  supplierName?: string | null
  goodsManufactureData?: string | null
  refundStatus?: string | null
  afterSaleStatus?: string | number | null
  visitStatus?: string | null
  orderTrackings?: Parcel[] | null
}

/** The order's own page knows more, and calls whatever isn't paid yet 待处理. */
export interface FullOrder extends OrderRecord {
  processContent?: string | null
  address: string
  commitToPeopleName?: string | null
  sumPrice?: number | null
  /** 1: it has lapsed */
  invalidStatus: number | string
  orderOperations?: { operateType: string; operateTime: string; operatorName?: string | null }[] | null
}

function toOrder<T extends OrderRecord>(order: T): T {
  const uniform = Object.fromEntries(flags.map((flag) => [flag, String(order[flag] ?? '')]))
  return { ...order, ...uniform }
}

/** Sums and counts over all orders that the filters let through. */
export interface OrderNote {
  orderCount: number
  goodsPieces: number
  goodsAmountRetail: number
  goodsAmountCost: number
  goodsAmountReceivable: number
  goodsAmountShipping: number
  commitFromPeopleCount: number
  /** the two states of a tab: not reconciled and reconciled, or not visited and visited */
  status1Pieces: number
  status2Pieces: number
  /** valid and lapsed */
  involid0: number
  involid1: number
  /** ordered ahead, then all others */
  orderTypes: Record<string, number>
  commitFromPeoples: { commitFromPeopleId: number; commitFromPeopleName: string; goodsPieces: number }[]
  commitToPeoples: { commitToPeopleId: number; commitToPeopleName: string; goodsPieces: number }[]
  goods: { goodsId: number; goodsName: string; goodsPieces: number }[]
  suppliers?: { supplierId: number; supplierName: string; piecesNum: number }[]
}

const query = (filter: OrderFilter, pageNo: number, lastId: number | '') => ({ ...filter, supplierId: '', lastId, pageNo, limitTime: '' })

export async function listOrders({ number, last }: Page<OrderRecord>, filter: OrderFilter) {
  const { data } = await $http.get<OrderRecord[] | null>('/api/order/list', { params: query(filter, number, last?.id ?? '') })
  return (data ?? []).map(toOrder)
}

export const getNote = async (filter: OrderFilter) =>
  (await $http.get<OrderNote>('/api/order/getNote', { params: query(filter, 1, '') })).data

type OrderKey = { orderNo?: string; peopleId?: string }

export const getOrder = async (key: OrderKey) => toOrder((await $http.get<FullOrder>('/order/getNew', { params: key })).data)
/** the same for the receipt, which is shown around */
export const getReceipt = async (key: OrderKey) => toOrder((await $http.get<FullOrder>('/order/get', { params: key })).data)

/** What has happened to a parcel, the newest first. */
export interface ParcelStep {
  opDesc: string
  context: string
  ftime: string
}

/** a parcel is found without its order, too */
export type ParcelKey = Pick<Parcel, 'trackingNo' | 'expressCompanyName'> & Partial<Parcel>

const parcelQuery = (orderNo: string | undefined, { trackingNo, expressCompanyName, businessCode }: ParcelKey) =>
  ({ trackingNo, expressCompanyName, businessCode, orderNo, wechat: true })

export const getParcelSteps = async (orderNo: string | undefined, parcel: ParcelKey) =>
  (await $http.get<ParcelStep[] | null>('/order/logisticList', { params: parcelQuery(orderNo, parcel) })).data ?? []

export const getLastStep = async (orderNo: string, parcel: Parcel) =>
  (await $http.get<{ lastProcess?: string | null }>('/order/logisticLast', { params: parcelQuery(orderNo, parcel) })).data.lastProcess
