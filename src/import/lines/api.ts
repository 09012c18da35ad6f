import { $http } from '@/core/servers/http'
import type { ImportOrderItem } from './lines'

/** Lets the server look at the addresses; it refuses the first that it doesn't know. */
export const checkAddress = (orders: ImportOrderItem[], goodsId?: number | string) =>
  $http.post('/api/order/checkAddress', { orders, goodsId, type: 1 }, { unanswered: '网络不稳定，地址还没有校验，请再试一次' })
