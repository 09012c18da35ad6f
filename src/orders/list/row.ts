import type { User } from '@/core/servers/session'
import type { OrderRecord } from '../api'
import type { Tab } from './filter'

type Look = 'ok' | 'dim' | 'bad'

/** The words at a row's top right: green is done, grey under way, red needs someone. */
export function badges(order: OrderRecord, tab: Tab): { text: string; look: Look }[] {
  const { refundStatus, afterSaleStatus, orderStatus, visitStatus, preSale, batchPayFlag } = order
  const words: [text: string, look: Look][] = [
    [refundStatus, 'bad'],
    [afterSaleStatus, 'dim'],
    // "上家已退款/下家未退款" has said "已退款"
    [preSale || refundStatus.includes(orderStatus) ? '' : orderStatus, orderStatus === '已对账' ? 'ok' : 'dim'],
    [tab === 'shipped' ? visitStatus : '', visitStatus === '已回访' ? 'ok' : 'dim'],
    [preSale ? '预售' : '', 'bad'],
    // it can only be deleted, and says why
    [tab === 'pending' && batchPayFlag === '0' ? '商品已下架' : '', 'bad'],
  ]
  return words.filter(([text]) => text).map(([text, look]) => ({ text, look }))
}

/** What the member's Velstar would take off an order that isn't paid yet. */
export function starsOffer({ starNum, orderStatus }: OrderRecord, tab: Tab, user?: User) {
  const open = tab === 'pending' || orderStatus === '已对账' || !orderStatus
  const has = (user?.level === 2 || user?.level === 3) && Number(user.starBalance) > 0
  return open && has && starNum > 0 ? `可用${starNum}Velstar抵扣${starNum}元` : ''
}

/** Until when it has to be paid, or from when on it can be. */
export function deadline({ preSale, shelfTime, invalidDate }: OrderRecord) {
  if (preSale) return shelfTime && `订单将在${shelfTime}开放支付`
  return invalidDate && `订单将在${invalidDate}失效`
}
