import type { OrderRecord } from './api'

/** What it waits for: it is up to whoever stands above, once they have it. A new order's "已对账" and "提交时间" sound as if they had. */
const missing = ({ orderStatus, commitFlag }: OrderRecord) =>
  orderStatus.startsWith('上家') ? '，等待上家处理' : commitFlag === '1' ? '，还未提交上家' : ''

/** Until when it has to be paid, or from when on it can be. */
export function deadline(order: OrderRecord) {
  const { preSale, shelfTime, invalidDate } = order
  if (preSale) return shelfTime && `订单将在${shelfTime}开放支付`
  return invalidDate && `订单将在${invalidDate}失效${missing(order)}`
}
