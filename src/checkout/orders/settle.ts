import { readUser } from '@/core/servers/session'
import { hearing, useSettling, type Settle } from '@/core/servers/settling'
import { text, type Id } from '@/core/values/record'
import { paidNos, type UnheardPayment } from '@/orders'
import { givePaymentUp } from '../payments/release'
import { isOrderPaid, type Placement } from './api'

const isDone = (payment: UnheardPayment) => isOrderPaid(paidNos(payment)[0]!, String(readUser()?.peopleId))

/** Pays orders, which their numbers name, once; `placement` tells what is taken off. */
export const useOrderPayment = (orderNos: string[], placement?: () => Pick<Placement, 'userCouponId' | 'starsToUse'>) => useSettling('payment', {
  word: '付款',
  keeps(paid: string[]): UnheardPayment {
    const { userCouponId, starsToUse = 0 } = placement?.() ?? {}
    return { orderNos: paid, userCouponId, starsToUse }
  },
  isDone,
  giveUp: givePaymentUp,
  concerns: (payment) => paidNos(payment).some((orderNo) => orderNos.includes(orderNo)),
})
export type SettlePayment = Settle<string[], UnheardPayment>

/** What payments of other orders have taken off, and the server, which hasn't heard of them, offers once more. What it should long have heard of counts as none. */
export async function usedElsewhere(orderNos: string[]) {
  const others = useSettling<unknown, UnheardPayment>('payment', { word: '付款', concerns: (payment) => !paidNos(payment).some((one) => orderNos.includes(one)) })
  const all = others.unanswered(Date.now() - hearing)
  const isHeard = await Promise.all(all.map((one) => isDone(one).catch(() => false)))
  const used = all.flatMap((one, i) => (isHeard[i] || Array.isArray(one) ? [] : [one]))
  return { coupons: used.map(({ userCouponId }) => text(userCouponId)).filter(Boolean), stars: used.some(({ starsToUse }) => starsToUse > 0) }
}

/** What something comes to for what is `asked`; where the server takes off a coupon that is used elsewhere, without any. */
export async function priceWithout<R>(used: string[], asked: { userCouponId: Id; useCoupon: boolean }, ask: () => Promise<R>, couponOf: (reply: R) => Id | undefined) {
  const reply = await ask()
  if (!used.includes(text(couponOf(reply)))) return reply
  Object.assign(asked, { userCouponId: '', useCoupon: false })
  return ask()
}
