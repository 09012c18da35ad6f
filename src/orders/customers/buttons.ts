import type { CustomerOrder, FullCustomerOrder } from './api'

/** What can be done with a customer's order, and the word on its button; the next step stands last. */
const words = { cancel: '取消订单', return: '退回', remind: '提醒付款', confirm: '确认收款' } as const
export type Action = keyof typeof words

/** In the list the tab tells whether an order waits for its money; on its own page its status does. */
export function buttonsFor(order: CustomerOrder | FullCustomerOrder, tab?: number): { action: Action; word: string; next: boolean }[] {
  const status = tab === undefined && 'orderStatus' in order ? order.orderStatus : ''
  const toPay = tab === 0 || status === '待付款'
  const waiting = toPay || status === '待收款'
  const offered = {
    cancel: waiting,
    return: order.returnFlag,
    remind: toPay && order.consumerCanPay,
    confirm: waiting && !order.consumerCanPay,
  }
  return (Object.keys(words) as Action[])
    .filter((action) => offered[action])
    .map((action) => ({ action, word: words[action], next: action === 'remind' || action === 'confirm' }))
}

/** What the member does next, or why nothing is left to do. */
export function hintFor({ orderStatus, consumerCanPay, cancelType }: FullCustomerOrder): string {
  if (orderStatus === '已取消') return cancelType
  if (orderStatus === '待付款' && consumerCanPay) return '请提醒顾客在小程序付款'
  const waiting = orderStatus === '待付款' || orderStatus === '待收款'
  return waiting && !consumerCanPay ? '请提醒顾客付款，并在收款后及时确认收款' : ''
}
