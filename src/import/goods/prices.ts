import { times } from '@/core/values/money'
import type { GoodsPriceRecord } from './api'

/** What a member of a level sees beside the retail price: shopkeepers their own, those above them both. */
export function levelPrices({ specialAgentPrice, agentPrice }: GoodsPriceRecord, level: unknown) {
  const own = { label: Number(level) === 3 ? '掌柜价:' : '经销商价:', price: agentPrice }
  if (Number(level) === 3) return agentPrice ? [own] : []
  const shopkeepers = { label: '掌柜价:', price: specialAgentPrice }
  return Number(level) === 1 || agentPrice ? [shopkeepers, own] : [shopkeepers]
}

/** Until when an order must be paid: hours, or minutes written as a part of an hour. */
export const expiry = (hours: number) => (hours >= 1 ? `${hours}小时` : `${times(hours, 100)}分钟`)
