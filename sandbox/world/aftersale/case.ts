import type { World } from '..'
import { sum, yuan } from '../money/amounts'
import { people, root } from '../people'
import { amountsFor, type Order, type Parcel } from '../orders/order'

export interface Progress {
  processTime: string
  /** may hold a parcel's link: "[number-courier-code]" */
  processContent: string
  afterSaleProcessImgs: string[]
  afterSaleProcessVideos: string[]
}

/** Goods that didn't arrive (1) or arrived damaged (2), on their way up the same chain as the order. */
export interface Case {
  id: number
  afterSaleType: 1 | 2
  orderNo: string
  trackingNos: string[]
  /** from the seller up to the platform, as the order went */
  chain: number[]
  /** position of whoever filed it: the money goes down to the seller all the same */
  from: number
  /** position of whoever has to decide */
  at: number
  state: 'open' | 'revoked' | 'refused' | 'done'
  commitTime: string
  /** when it was closed or finished */
  endTime: string
  reason: string
  customerRequirement: string
  afterSaleDesc: string
  /** pieces received and pieces bad, or weight due and weight received */
  percent: [number, number] | null
  /** the same for each part of the goods that was claimed for */
  parts?: { name: string; reason: string; percent: [number, number] }[]
  evidenceImageUrls: string[]
  videoUrl: string
  processes: Progress[]
  /** part of the order's amount that comes back */
  share: number
  /** what left instead of money */
  resent?: SentParcel
  /** the same of each parcel, in their order; unless known, all alike */
  shares?: number[]
  /** points that came back to whoever had paid with them */
  stars?: number
  /** when each member got it back from above */
  paidBack: Record<number, string>
  /** the platform has paid the customer itself, and waits for the seller's money */
  isAdvanced?: boolean
}

/** Values and labels of the choice lists, as the servers' dictionary has them. */
export const caseWords = {
  /** /dict/list, after_sale_reason_wtj; "5" needs no wish */
  notReceived: { 1: '物流停滞', 2: '无物流信息', 3: '显示签收但未收到', 4: '派送错误', 5: '催促派送' },
  /** /api/afterSale/lpj/afterSaleReason; 7 counts pieces, 8 weighs */
  damaged: { 7: '坏果', 8: '缺斤少两', 9: '压伤破损', 10: '错发漏发' },
  /** /dict/list, customer_requirement */
  wishes: { 1: '补发', 2: '退款', 3: '协商处理' },
} satisfies Record<string, Record<number, string>>

/** One of an order's parcels, also one that was sent again: when it left, and which part of the order's amount is in it. */
export interface SentParcel extends Parcel {
  sendTime: string
  worth: number
}

/** Other goods leave for those that were claimed for, in a parcel of its own. */
export const sentAgain = ({ parcels }: Order, [trackingNo]: string[], sendTime: string, worth: number): SentParcel =>
  ({ ...parcels[0]!, trackingNo: `${trackingNo}9`, sendTime, worth })
/** what is said then: the parcel can be followed */
export const resentWords = ({ trackingNo, expressCompanyName, businessCode }: Parcel) => `已安排补发，单号[${trackingNo}-${expressCompanyName}-${businessCode}]`

/** Who had paid has the money first, and gives it to whoever is below. Where a coupon was worth the whole order, none was paid. */
export function givesBack(world: World, { chain, payment }: Order) {
  const cost = !payment || payment.amount || payment.stars
  if (!payment || payment.peopleId === chain[0]) return cost ? `款项原路退回${payment?.couponAmount ? '，用过的优惠券不返还' : ''}` : '货款已由优惠券全部抵扣，没有款项可退'
  // both of them read it: each is called by name
  const [payer, below] = [payment.peopleId, chain[Math.max(0, chain.indexOf(payment.peopleId) - 1)]!].map((id) => people(world).get(id).nickName)
  return cost ? `款项退给${payer}，再由其转给${below}` : `货款已由优惠券全部抵扣，请${payer}把${below}付的款项转给${below}`
}

/** The parcel is only slow: nothing is to be paid back. */
export const isUrging = ({ afterSaleType, reason }: Case) => afterSaleType === 1 && reason === '5'

/** It weighs less than it should: the numbers of the claim are weights. */
export const isShort = ({ afterSaleType, reason }: Pick<Case, 'afterSaleType' | 'reason'>) => afterSaleType === 2 && reason === '8'

export const wordOf = (words: Record<string, string>, key: string | number) => words[String(key)] ?? ''

/** 1 to decide, 2 passed on, 3 closed, 4 finished; 0 where the member has nothing to do with it. */
export function caseStatusFor(one: Case, role: number): 0 | 1 | 2 | 3 | 4 {
  const own = one.chain.indexOf(role)
  if (own < 0 || own > one.at) return 0
  if (one.state === 'done') return 4
  if (one.state !== 'open') return 3
  return own === one.at ? 1 : 2
}

export const caseStatusNames = ['', '待处理', '已提交', '已关闭', '已完结'] as const

/** What comes back to this member, what they give back below, and how far that has got. */
export function caseMoneyFor(world: World, one: Case, order: Order, role: number) {
  const { cost, receivable } = amountsFor(world, order, role)
  const below = one.chain[one.chain.indexOf(role) - 1]
  const due = one.state === 'done' && one.share > 0
  const paid = due && order.payment?.peopleId === role ? order.payment : undefined
  const starsRefund = paid ? one.stars ?? 0 : 0
  // whoever paid gets back their part of what it really was; freight was paid all the way up, and comes back all the way down
  const goodsAmountReceivable = paid ? sum(yuan(paid.amount * one.share), starsRefund) : due ? yuan(sum(cost, order.freight) * one.share) : 0
  const upper = goodsAmountReceivable > 0 && `上家${one.paidBack[role] ? '已' : '未'}退款`
  const lower = below !== undefined && `下家${one.paidBack[below] ? '已' : '未'}退款`
  return {
    goodsAmountReceivable,
    starsRefund,
    goodsAmountRefund: due && below !== undefined ? yuan(sum(receivable, order.freight) * one.share) : 0,
    refundStatus: due ? [role !== root && upper, lower].filter(Boolean).join('/') : '',
    refundLowerFlag: due && role !== root && below !== undefined && !one.paidBack[below] ? 1 : 0,
    refundSuccessTimeParent: (goodsAmountReceivable > 0 && one.paidBack[role]) || '',
    refundSuccessTimeLower: (below !== undefined && one.paidBack[below]) || '',
  }
}
