import { handedInStatuses, voidStatuses, type FullOrder, type OrderRecord } from '../api'
import type { Level, Tab } from '../list/filter'

/** What can be done with one order, and the word on its button. The last ones are the next step wherever they are offered. */
export const words = {
  oneMore: '再来一件',
  cancel: '取消订单',
  delete: '删除',
  back: '退回',
  afterSale: '申请售后',
  applyRefund: '申请退款',
  revokeRefund: '撤销退款',
  renewalDate: '更新生产日期',
  perfectDate: '完善生产日期',
  visit: '回访',
  successRefund: '退款下家',
  confirmRefund: '同意退款',
  check: '对账',
  commit: '提交',
  pay: '在线支付',
} as const
export type Action = keyof typeof words
const nextSteps: Action[] = ['perfectDate', 'visit', 'successRefund', 'confirmRefund', 'check', 'commit', 'pay']

/** The couriers that an order may be sent with, without the notes in brackets. */
export const couriersOf = (supportExpress?: string | null) =>
  [/\(.*?\)/g, /（.*?）/g, /（.*?\)/g, /\(.*?）/g]
    .reduce((text, notes) => text.replace(notes, ''), supportExpress ?? '')
    .split('，')

export const canChooseCourier = (order: OrderRecord, level: Level) =>
  order.payFlag === '1' && level !== 1 && couriersOf(order.supportExpress).length > 1 && order.remarks !== '发物流'

/** The buttons of an order, the next step last: in the list on a tab, or on its own page, where there is none. */
export function buttonsFor(order: OrderRecord | FullOrder, level: Level, tab?: Tab): { action: Action; word: string; next: boolean }[] {
  const { orderStatus, preSale, operationFlag } = order
  const member = level !== 1
  const pays = order.payFlag === '1'
  const pending = tab ? tab === 'pending' : orderStatus === '待处理'
  /** where members look after what has been delivered */
  const history = !tab || tab === 'all' || tab === 'shipped'
  const arrived = history && orderStatus === '已发货'
  const underWay = [...voidStatuses, ...handedInStatuses].includes(orderStatus)

  const offered: Record<Action, boolean> = {
    oneMore: !pending && !['1', '2'].includes(operationFlag) && !pays && (level === 2 || level === 3) && !preSale,
    cancel: member && (tab ? (tab === 'all' || pending) && !underWay : pending && 'invalidStatus' in order && Number(order.invalidStatus) !== 1),
    delete: order.delFlag === '1',
    back: !tab && order.backFlag === '1',
    afterSale: arrived && order.afterSaleFlag === '1',
    applyRefund: order.refundApplyFlag === '1',
    revokeRefund: order.refundRevokeFlag === '1',
    renewalDate: arrived && operationFlag === '2',
    perfectDate: arrived && operationFlag === '1',
    visit: history && order.visitFlag === '1',
    successRefund: !tab && order.refundLowerFlag === '1',
    confirmRefund: order.refundConfirmFlag === '1',
    check: Boolean(tab) && order.checkFlag === '1',
    commit: Boolean(tab) && member && order.commitFlag === '1',
    pay: member && pays && !preSale,
  }
  const actions = (Object.keys(words) as Action[]).filter((action) => offered[action])
  return actions.map((action, i) => ({ action, word: words[action], next: i === actions.length - 1 && nextSteps.includes(action) }))
}
