import { readUser } from '@/core/servers/session'
import { useSettling, type Settle } from '@/core/servers/settling'
import { text, type Id } from '@/core/values/record'
import { linkedRecord } from '../linkedRecord'
import { givePaymentUp } from '../payments/release'
import { isOrderPaid, type Placement } from './api'

const isDone = ([first]: string[]) => isOrderPaid(first!, String(readUser()?.peopleId))

/** What a payment takes off. It ends the list of the orders' numbers, which lies on members' phones. */
interface Used {
  userCouponId?: Id
  starsToUse?: number
  /** a payment of which the server hasn't heard by then wasn't made */
  until?: number
}
const quarter = 15 * 60_000

/** Pays orders, which their numbers name, once. */
export const useOrderPayment = (orderNos: string[], placement?: () => Placement) => useSettling('payment', {
  word: '付款',
  keeps(paid: string[]) {
    const { userCouponId, starsToUse } = placement?.() ?? {}
    return userCouponId || starsToUse ? [...paid, JSON.stringify({ userCouponId, starsToUse, until: Date.now() + quarter } satisfies Used)] : paid
  },
  isFresh: true,
  isDone,
  giveUp: givePaymentUp,
  concerns: (paid) => paid.some((orderNo) => orderNos.includes(orderNo)),
})
export type SettlePayment = Settle<string[]>

/** What payments of other orders have taken off, and the server, which hasn't heard of them, offers once more. */
export async function usedElsewhere(orderNos: string[]) {
  const others = useSettling('payment', { word: '付款', keeps: (paid: string[]) => paid, concerns: (paid) => !paid.some((one) => orderNos.includes(one)) })
  const all = others.unanswered().map((paid) => ({ paid, ...linkedRecord<Used>(paid.at(-1)) })).filter(({ until = 0 }) => until > Date.now())
  const isHeard = await Promise.all(all.map(({ paid }) => isDone(paid).catch(() => false)))
  const used = all.filter((_one, i) => !isHeard[i])
  return { coupons: used.map(({ userCouponId }) => text(userCouponId)).filter(Boolean), stars: used.some(({ starsToUse }) => Boolean(starsToUse)) }
}
