import { sum } from '@/core/values/money'
import type { User } from '@/core/servers/session'
import type { OrderRecord } from '../api'
import type { Tab } from './filter'

type Look = 'ok' | 'dim' | 'bad'

/** The words at a row's top right: green is done, grey under way, red needs someone. */
export function badges(order: OrderRecord, tab: Tab): { text: string; look: Look }[] {
  const { refundStatus, afterSaleStatus, orderStatus, visitStatus, preSale } = order
  const words: [text: string, look: Look][] = [
    [refundStatus, 'bad'],
    [afterSaleStatus, 'dim'],
    [preSale ? '' : orderStatus, orderStatus === '已对账' ? 'ok' : 'dim'],
    [tab === 'shipped' ? visitStatus : '', visitStatus === '已回访' ? 'ok' : 'dim'],
    [preSale ? '预售' : '', 'bad'],
  ]
  return words.filter(([text]) => text).map(([text, look]) => ({ text, look }))
}

/** What it waits for: paying is up to whoever stands above, once they have it. A new order's "已对账" and "提交时间" sound as if they had. */
const missing = ({ orderStatus, commitFlag }: OrderRecord) =>
  orderStatus.startsWith('上家') ? '，等待上家付款' : commitFlag === '1' ? '，还未提交' : ''

/** Until when it has to be paid, or from when on it can be. */
export function deadline(order: OrderRecord) {
  const { preSale, shelfTime, invalidDate } = order
  if (preSale) return shelfTime && `订单将在${shelfTime}开放支付`
  return invalidDate && `订单将在${invalidDate}失效${missing(order)}`
}

/** What the member's Velstar would take off an order that isn't paid yet. */
export function starsOffer({ starNum, orderStatus }: OrderRecord, tab: Tab, user?: User) {
  const open = tab === 'pending' || orderStatus === '已对账' || !orderStatus
  const has = (user?.level === 2 || user?.level === 3) && Number(user.starBalance) > 0
  return open && has && starNum > 0 ? `可用${starNum}Velstar抵扣${starNum}元` : ''
}

/** What coupon and Velstar took off a paid order, in yuan. */
export function saved({ couponAmount, starNum, orderStatus }: OrderRecord): number {
  return ['已发货', '上家已对账', '上家未对账', '已导出'].includes(orderStatus) ? sum(couponAmount, starNum) : 0
}
