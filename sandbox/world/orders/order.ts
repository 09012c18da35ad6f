import type { World } from '..'
import type { Goods } from '../goods'
import { people, root, type Level, type Member } from '../people'
import { yuan } from '../money/amounts'

export interface Parcel {
  expressCompanyName: string
  trackingNo: string
  businessCode: string
}

/** One goods line for one receiver, on its way from the submitter up to the platform and out to the receiver. */
export interface Order {
  id: number
  orderNo: string
  goodsId: number
  goodsName: string
  goodsImageUrl: string
  supplierId: number
  /** the group goods it is a part of */
  combinationId: number | null
  combinationName: string
  goodsPieces: number
  /** yuan a piece when it was saved */
  retailPrice: number
  specialAgentPrice: number
  exclusiveAgentPrice: number
  /** yuan for all pieces */
  freight: number

  receiverName: string
  receiverPhone: string
  address: string
  regionCode: string

  /** The submitter, then everyone it was passed up to; the last one holds it. Paid, it lies with the platform. */
  chain: number[]
  /** whoever holds it has reconciled it */
  checked: boolean
  stage: 'open' | 'paid' | 'exported' | 'shipped' | 'refunded'
  /** why an open order is void */
  lapsed: '' | 'late' | 'offSale' | 'cancelled' | 'returned'
  /** orders that are paid, cancelled and refunded together */
  link: { code: LinkCode; id: number } | null

  commitTime: string
  /** unpaid until then, it lapses */
  invalidDate: string
  /** ordered ahead: can be paid from then on */
  shelfTime: string | null
  presetSendTime: string
  exportTime: string
  exportBatchNo: string
  sendTime: string
  parcels: Parcel[]

  payment: Payment | null
  expressRemarks: string
  remarks: string
  goodsManufactureData: string
  visited: boolean
  /** who has deleted it from the own list */
  deletedBy: number[]
  operations: { operateType: string; operateTime: string; operatorName: string }[]
}

/** What this order's part of a payment was. */
export interface Payment {
  peopleId: number
  time: string
  outTradeNo: string
  way: 'wallet' | 'messenger' | 'alipay' | 'nothing'
  /** paid in money */
  amount: number
  discount: number
  couponAmount: number
  couponName: string
  stars: number
}

/** member zone, periodic delivery, group goods */
export type LinkCode = 'C001' | 'C002' | 'C003'

/** An order that came to nothing says how. */
export const voidNames = { late: '已失效', offSale: '已失效', cancelled: '已取消', returned: '已退回' } as const

export const statusNames = ['', '未对账', '已对账', '上家未对账', '上家已对账', '已导出', '已发货'] as const

/** Staff do the platform's work. */
export const roleOf = (one: Member) => (one.level === 1 ? root : one.peopleId)

/** The code 1 to 6 by which this member finds the order; 0 where it never came by. */
export function statusFor(order: Order, role: number): number {
  const at = order.chain.indexOf(role)
  const holder = order.chain.length - 1
  if (at < 0 || order.stage === 'refunded') return 0
  if (order.stage === 'shipped') return 6
  if (order.stage === 'exported') return 5
  if (order.lapsed) return 2
  if (at === holder) return order.checked ? 2 : 1
  return at === holder - 1 && !order.checked ? 3 : 4
}

/** What whoever held a lapsed order hadn't done in time: not all members pay themselves. */
export function omitted(world: World, { chain }: Order) {
  const { payFlag, nickName } = people(world).get(chain.at(-1))
  // who has submitted it in time isn't to blame
  return `${chain.length > 1 ? nickName : ''}没有按时${payFlag === 1 ? '付款' : '提交'}`
}

export type Prices = Pick<Order, 'retailPrice' | 'specialAgentPrice' | 'exclusiveAgentPrice'>
export function priceAt(order: Prices, level: Level | null) {
  return level === 3 ? order.specialAgentPrice : level ? order.exclusiveAgentPrice : order.retailPrice
}

/** What was paid, or came to nothing, stays what it was, also for whoever has risen or left since. */
export const costFor = (world: World, order: Order, peopleId: number | undefined) =>
  yuan(priceAt(order, people(world).levelAt(people(world).find(peopleId), order.payment || order.lapsed ? order.payment?.time ?? order.commitTime : '9')) * order.goodsPieces)

/** What the order costs this member, and what the one below owes them for it (the receiver owes the submitter). */
export const amountsFor = (world: World, order: Order, role: number) =>
  ({ cost: costFor(world, order, role), receivable: costFor(world, order, order.chain[order.chain.indexOf(role) - 1]) })

export const isOnSale = (goods: Goods | undefined) => Boolean(goods?.saleFlag && goods.showFlag)

/** What may be done with the order by this member now: "1" for yes. */
export function flagsFor(order: Order, viewer: Member, goods: Goods | undefined, now: string, noRefund: boolean) {
  const role = roleOf(viewer)
  const holds = order.chain.at(-1) === role && order.stage === 'open' && !order.lapsed
  const ready = holds && order.checked
  const offSale = ready && !isOnSale(goods)
  const ahead = order.shelfTime !== null && order.shelfTime > now
  const pays = viewer.payFlag === 1
  const below = order.chain.indexOf(role) < order.chain.length - 1
  const own = order.chain[0] === role
  const refundable = (order.stage === 'paid' || order.stage === 'exported') && below && !noRefund
  const flag = (set: boolean) => (set ? '1' : '0')
  return {
    delFlag: flag((order.lapsed !== '' || offSale) && !order.deletedBy.includes(viewer.peopleId)),
    checkFlag: flag(holds && !order.checked),
    commitFlag: flag(ready && !pays && !offSale),
    payFlag: flag(ready && pays && !offSale && !ahead),
    // "0" is said of goods off sale only; it bars the whole selection
    batchPayFlag: offSale ? '0' : ready && pays ? '1' : '',
    batchCommitFlag: ready && !pays && !offSale ? '1' : '',
    refundApplyFlag: flag(refundable),
    visitFlag: flag(order.stage === 'shipped' && own && !order.visited),
    afterSaleFlag: flag(order.stage === 'shipped' && role !== root),
    backFlag: flag(holds && order.chain.length > 1),
    // eggs and meat carry their production date
    operationFlag: order.stage === 'shipped' && goods?.goodsCategoryId === 5 && role !== root ? (order.goodsManufactureData ? '2' : '1') : '',
  }
}
