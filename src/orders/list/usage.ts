import { countUse } from '@/core/servers/usage'
import type { Action } from '../actions/buttons'

const counted: Partial<Record<Action, string>> = { pay: '在线支付', cancel: '取消订单', afterSale: '申请售后', applyRefund: '申请退款' }

/** Reports the buttons that the operator wants to know about. */
export function countTap(action: Action) {
  const word = counted[action]
  if (word) countUse({ appSource: 6, locationName: '我的订单', locationType: 1, buriedPointName: `${word}按钮`, buriedPointType: 2, userRole: 0 })
}
