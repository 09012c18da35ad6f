import { listChoices, toChoices, type Choice } from '@/core/dictionary'
import { $http } from '@/core/http'
import type { OrderedGoods } from '@/ui/order/OrderGoods.vue'

export interface ClaimableParcel {
  trackingNo: string
  /** "0" never claimed for, "2" an earlier claim is over, "1" one is open; others can't be claimed for */
  afterSaleStatus: string
  afterSaleTimes: number
}

/** A part of the goods that is claimed for on its own. */
export interface GoodsPart {
  id: number
  goodsId: number
  subName: string
  /** its share of the goods' value, in percent */
  ratio: number
}

export interface ClaimableOrder extends OrderedGoods {
  receiverName: string
  receiverPhone: string
  address: string
  orderTrackings?: ClaimableParcel[] | null
  goodsSubDS?: GoodsPart[] | null
  /** "1": it left the warehouse's list only today, so there can't be any news of it */
  isExportToday?: string
}

/** 1 not received, 2 damaged */
export type ClaimType = 1 | 2

export const getClaimableOrder = async (orderNo: string, afterSaleType: ClaimType) =>
  (await $http.get<ClaimableOrder>('/api/afterSale/getOrder', { params: { orderNo, afterSaleType } })).data

/** Whether a refund would change an invoice. */
export const isInvoiced = async (orderNo: string) =>
  Number((await $http.post<{ billStatus: number | string }>('/api/afterSale/applyPre', { orderNo })).data.billStatus) === 1

/** A choice list that is loaded once; after a failure the next call tries again. */
function kept(load: () => Promise<Choice[]>) {
  let found: Promise<Choice[]> | undefined
  return () => (found ??= load().catch((error) => {
    found = undefined
    throw error
  }))
}
export type Choices = ReturnType<typeof kept>

export const damageReasons = () => 
  kept(async () => toChoices((await $http.get<{ data: Choice[] }>('/api/afterSale/lpj/afterSaleReason')).data.data))
export const missingReasons = () => kept(() => listChoices('after_sale_reason_wtj'))
export const wishes = () => kept(() => listChoices('customer_requirement'))

export const sendClaim = async (afterSaleType: ClaimType, claim: object) =>
  (await $http.post(afterSaleType === 1 ? '/api/afterSale/applyWtj' : '/api/afterSale/applyLpj', claim)).message
