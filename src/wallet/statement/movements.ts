import { moneyInFull, yuan } from '@/core/values/money'
import type { Id } from '@/core/values/record'
import type { User } from '@/core/servers/session'
import type { Movement, MovementDetail, Unsettled, UnsettledDetail } from './api'

const names = ['提现', '手续费', '零售收入', '经销收入', '个人退款', '他人退款', '消费']
export const movementName = (type = -1) => names[type] ?? '--'

/** In the order in which a member may choose among them. */
export function movementTypes(level: User['level'] | undefined) {
  const types = level === 2 ? [2, 3, 0, 6, 4, 5, 1] : level === 3 ? [2, 0, 6, 4, 5, 1] : []
  return types.map((value) => ({ value, name: movementName(value) }))
}

/** What always leaves the wallet, with whichever sign it comes: withdrawals, fees, purchases. */
const leaves = (type = -1) => [0, 1, 6].includes(type)

/** An amount in a list, with its sign and two decimals. */
export function movedAmount(amount: number, type?: number) {
  const moved = leaves(type) ? -Math.abs(amount) : amount
  return { text: `${moved >= 0 ? '+' : ''}${moneyInFull(moved)}`, isIncome: moved > 0 }
}

/** The amount that a movement's own page shows, to the digit that the server sent. */
export function amountOf({ detailType, amount }: Pick<MovementDetail, 'detailType' | 'amount'>) {
  if (leaves(detailType)) return yuan(amount) > 0 ? `-${amount}` : amount
  return yuan(amount) > 0 ? `+${amount}` : amount
}

/** What there is to say about a movement, by its kind. */
export function movementFacts(movement: MovementDetail): [label: string, value: string][] {
  const { detailType: type = -1, dealTime, paidTime, refundTime, goodsName, orderNo, paidPeople, receiver, balance } = movement
  const [isTrade, isIncome, isRefund] = [type >= 2 && type <= 6, type === 2 || type === 3, type === 4 || type === 5]
  const facts: [boolean, string, string][] = [
    [true, '交易金额', amountOf(movement)],
    [true, '钱包余额', balance],
    [true, '交易类型', movementName(type)],
    [type === 0 || type === 1, '交易时间', dealTime],
    [isTrade, '支付时间', paidTime],
    [isIncome, '结算时间', dealTime],
    [isRefund, '退款时间', refundTime],
    [isTrade, '商品名称', goodsName],
    [isTrade, '订单编号', orderNo],
    [isIncome, '支付方', paidPeople],
    [isRefund, '收款方', receiver],
  ]
  return facts.flatMap(([belongs, label, value]) => (belongs ? [[label, value]] : []))
}

export const unsettledFacts = (one: UnsettledDetail): [label: string, value: string][] => [
  ['商品名称', one.goodsName],
  ['待结算金额', one.amount],
  ['订单号', one.orderNo],
  ['支付时间', one.paidTime],
  ['预计结算时间', one.settleTime],
  ['订单类型', one.orderType === 1 ? '团队订单' : '零售订单'],
  ['支付方', one.paidPeople],
]

/** A line of the statement. */
export interface StatementRow {
  id: Id
  title: string
  time: string
  text: string
  isIncome: boolean
}
export const movementRow = ({ id, detailType, dealTime, amount }: Movement): StatementRow =>
  ({ id, title: movementName(detailType), time: dealTime, ...movedAmount(amount, detailType) })
export const unsettledRow = ({ id, goodsName, paidTime, amount }: Unsettled): StatementRow =>
  ({ id, title: goodsName || '-', time: paidTime, ...movedAmount(amount) })
