import { listChoices, toChoices, type Choice } from '@/core/servers/dictionary'
import { $http, tryAgain } from '@/core/servers/http'
import { amount, count, flag, id, list, record, text, unwrap, type Wrapped } from '@/core/values/record'

export type ClaimableParcel = ReturnType<typeof toClaimableParcel>
const toClaimableParcel = record({
  trackingNo: text,
  /** "0" never claimed for, "2" an earlier claim is over, "1" one is open; others can't be claimed for */
  afterSaleStatus: text,
  afterSaleTimes: count,
})

/** A part of the goods that is claimed for on its own. */
export type GoodsPart = ReturnType<typeof toGoodsPart>
const toGoodsPart = record({
  id, goodsId: id, subName: text,
  /** its share of the goods' value, in percent */
  ratio: count,
})

export type ClaimableOrder = ReturnType<typeof toClaimableOrder>
const toClaimableOrder = record({
  goodsImageUrl: text, goodsName: text, retailPrice: amount, goodsPieces: count, combinationName: text, receiverName: text,
  receiverPhone: text, address: text, orderTrackings: (parcels: ClaimableParcel[]) => list(parcels, toClaimableParcel),
  goodsSubDS: (parts: GoodsPart[]) => list(parts, toGoodsPart),
  /** it left the warehouse's list only today, so there can't be any news of it */
  isExportToday: flag,
})

/** 1 not received, 2 damaged */
export type ClaimType = 1 | 2

export const getClaimableOrder = async (orderNo: string, afterSaleType: ClaimType) =>
  toClaimableOrder((await $http.get<ClaimableOrder>('/api/afterSale/getOrder', { params: { orderNo, afterSaleType } })).data)

/** Whether a refund would change an invoice. */
export const isInvoiced = async (orderNo: string) =>
  flag((await $http.post<{ billStatus: number } | null>('/api/afterSale/applyPre', { orderNo }, { unanswered: tryAgain })).data?.billStatus)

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
  kept(async () => toChoices(unwrap((await $http.get<Wrapped<Choice>>('/api/afterSale/lpj/afterSaleReason')).data)))
export const missingReasons = () => kept(() => listChoices('after_sale_reason_wtj'))
export const wishes = () => kept(() => listChoices('customer_requirement'))

export const sendClaim = async (afterSaleType: ClaimType, claim: object) =>
  (await $http.post(afterSaleType === 1 ? '/api/afterSale/applyWtj' : '/api/afterSale/applyLpj', claim)).message
