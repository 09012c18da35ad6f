import { Failure } from '@/core/servers/http'
import { router } from '@/core/screens/router'
import { readUser } from '@/core/servers/session'
import { storedText } from '@/core/phone/stored'
import { yuanText } from '@/core/values/money'
import { $tool } from '@/core/screens/tool'
import { useCouponsHandover } from '@/coupons'
import { cardList } from '@/wallet'
import { whichOrder } from './amounts'
import { quotePayment, type OrderRecord, type Quote } from './api'
import { queryOrderPay, selectOrder, type PaidItem } from './handover'

/** Some orders are only paid together. The server says so by a code, and wants its flag when it is asked again. */
const together: Partial<Record<string, { message: string; flag: string }>> = {
  C001: { message: 'rozi专区关联订单将同时支付', flag: 'cheerfulConfirm' },
  C002: { message: '周期性发货关联订单将同时支付', flag: 'cycleConfirm' },
  C003: { message: '组合商品关联订单将同时支付', flag: 'combinationConfirm' },
}
/** flags agreed to so far, and the one asked for now */
type Answer = (given: string[], flag: string) => string[]
const addFlag: Answer = (given, flag) => [...given, flag]
/** The server expects another second answer of distributors who pay without a bound card. */
const withoutCard: Answer = (given, flag) =>
  given.length ? ['cheerfulConfirm', flag === 'combinationConfirm' ? flag : 'cycleConfirm'] : [flag]

/** What the orders cost now; nothing when the member has changed their mind, "stale" when the orders can't be paid like this. */
async function price(orders: object, title: string, questions: number, answer: Answer = addFlag): Promise<Quote | 'stale' | undefined> {
  let flags: string[] = []
  for (let asked = 0; ; asked++) {
    const confirmed = Object.fromEntries(flags.map((flag) => [flag, true as const]))
    const priced = await $tool.loading('', quotePayment(orders, confirmed)).catch((refusal: unknown) => {
      if (refusal instanceof Failure && !refusal.noReply) return refusal
      throw refusal
    })
    if (!(priced instanceof Failure)) return priced
    const link = together[priced.code]
    if (!link || asked === questions) {
      $tool.showMessage(priced.message)
      return asked ? undefined : 'stale'
    }
    if (!(await $tool.showConfirm(link.message, { title, isRefusal: true }))) return undefined
    flags = answer(flags, link.flag)
  }
}

/** Leaves the payment to the checkout, without what an earlier one may have left. */
function openCheckout(item: PaidItem, quote: Quote, orderNos: string[] = []) {
  for (const key of ['orderPay', 'paySuccess', 'selectCard', 'FROM_QIANYUE']) storedText(key, 'login').remove()
  useCouponsHandover().tempCouponInfo = null
  selectOrder.set(orderNos)
  queryOrderPay.set({ ...quote, item: JSON.stringify(item), deduction: true })
  return router.push({ name: 'orderpayView' })
}

export async function payOrder(order: OrderRecord): Promise<'stale' | undefined> {
  if (!(await $tool.showConfirm(whichOrder(order), { title: '确认支付当前订单吗?' }))) return undefined
  const quote = await price({ orderNo: order.orderNo }, '确认支付吗?', 1)
  if (quote === 'stale') return quote
  if (quote) await openCheckout(order, quote)
  return undefined
}

const hasBoundCard = async () => (await cardList()).some(({ bindStatus }) => bindStatus > 0)

/**
 * Pays the ticked orders; `found` are the filters that have found them, `total` what they come to, once that is known.
 */
export async function payOrders(orderNos: string[], found: PaidItem, total?: number): Promise<'stale' | undefined> {
  const distributor = readUser()?.level === 2
  const unbound = distributor && !(await hasBoundCard())
  const title = '确认批量支付吗?'
  const counted = `共${orderNos.length}笔订单${total !== undefined ? `，合计${yuanText(total)}` : ''}`
  if (!(await $tool.showConfirm(counted, { title }))) return undefined
  const item = { ...found, tradeType: distributor ? 1 : 8 }
  const quote = await (unbound ? price({ ...item, orderNos }, title, 2, withoutCard) : price({ ...item, orderNos }, title, 3))
  if (quote === 'stale') return quote
  if (quote) await openCheckout(item, quote, orderNos)
  return undefined
}
