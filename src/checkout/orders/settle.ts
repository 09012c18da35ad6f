import { readUser } from '@/core/servers/session'
import { useSettling, type Settle } from '@/core/servers/settling'
import { givePaymentUp } from '../payments/release'
import { isOrderPaid } from './api'

/** Pays orders, which their numbers name, once. */
export const useOrderPayment = (orderNos: string[]) => useSettling('payment', {
  word: '付款',
  keeps: (paid: string[]) => paid,
  isDone: async ([first]) => isOrderPaid(first!, String(readUser()?.peopleId)),
  giveUp: givePaymentUp,
  concerns: (paid) => paid.some((orderNo) => orderNos.includes(orderNo)),
})
export type SettlePayment = Settle<string[]>
