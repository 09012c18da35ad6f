import type { OrderRecord } from './api'

/** Until when it has to be paid, or from when on it can be. */
export function deadline({ preSale, shelfTime, invalidDate }: OrderRecord) {
  if (preSale) return shelfTime && `订单将在${shelfTime}开放支付`
  return invalidDate && `订单将在${invalidDate}失效`
}
