import { room } from '..'
import { Refusal } from '../../server/answer'
import { dayFrom, dayOf, monthOf, shifted } from '../calendar'
import { goods } from '../goods'
import { mainDistributor, people } from '../people'
import type { Order } from '../orders/order'
import { orders } from '../orders/store'
import { sum } from './amounts'

export interface CouponRule {
  couponId: number
  couponName: string
  /** 1 from a least purchase on, 2 without */
  couponType: 1 | 2
  minPurchase: number
  discountAmount: number
  /** 1 all goods, 2 categories, 3 single goods */
  useScope: 1 | 2 | 3
  /** categories or goods of the scope */
  scopeIds: number[]
  /** 1 mini program, 2 official account, 4 app, added up */
  usedPlatform: number
  collectStartTime: string
  collectEndTime: string
  validStart: string
  validEnd: string
}

/** for vegetables; the main distributor has paid one of the orders on record with it */
export const vegetableCoupon = { couponId: 4, couponName: '蔬菜满30减3', minPurchase: 30, discountAmount: 3, goodsCategoryId: 4 }
const { couponName: forVegetables, minPurchase: leastVegetables, discountAmount: offVegetables } = vegetableCoupon

/** A member has one of each kind at most, so that its number follows from both. */
const idOf = (couponId: number, peopleId: number) => couponId * 100_000_000 + peopleId

/** Coupon rules, and which of them each member has taken and used. */
export const coupons = room((world) => {
  const day = (days: number) => dayOf(dayFrom(world, days))
  const today = day(0)
  const endOfNext = monthOf(today, 1)[1]
  function rule(couponId: number, couponName: string, minPurchase: number, discountAmount: number, more: Partial<CouponRule> = {}): CouponRule {
    const one = {
      couponId, couponName, couponType: minPurchase ? 1 : 2, minPurchase, discountAmount, useScope: 1, scopeIds: [], usedPlatform: 7,
      collectStartTime: day(-20), collectEndTime: endOfNext, validStart: day(-20), validEnd: endOfNext, ...more,
    } as const
    // nobody takes what can't be used any more
    return { ...one, scopeIds: [...one.scopeIds], collectEndTime: [one.collectEndTime, one.validEnd].sort()[0]! }
  }
  const between = (from: string, to: string) => ({ collectStartTime: from, collectEndTime: to, validStart: from, validEnd: to })
  const rules = [
    rule(1, '满100减10', 100, 10),
    rule(2, '满500减30', 500, 30),
    rule(3, '新鲜见面礼', 0, 5),
    rule(4, forVegetables, leastVegetables, offVegetables, { useScope: 2, scopeIds: [4] }),
    rule(5, '水蜜桃专享券', 150, 15, { useScope: 3, scopeIds: [1001], usedPlatform: 4 }),
    rule(6, '夏日满200减25', 200, 25, between(day(1), endOfNext)),
    rule(7, '月底满300减40', 300, 40, { validStart: shifted(monthOf(today)[1], -4), validEnd: monthOf(today)[1] }),
    rule(8, '端午满99减10', 99, 10, between(day(-30), day(-16))),
    // more than the smallest order of whoever has it costs, and as much as a box of pears
    rule(9, '老友立减25', 0, 25, { collectEndTime: day(-10) }),
  ]
  /** what each member has taken, with the moment of its use */
  const taken = new Map<number, string>()
  const take = (couponId: number, peopleId: number, usedTime = '') => void taken.set(idOf(couponId, peopleId), usedTime)
  for (const couponId of [1, 2, 3, 7, 8]) take(couponId, mainDistributor)
  const before = 'before'
  take(vegetableCoupon.couponId, mainDistributor, before)
  /** the order tells; whoever asks for goods alone doesn't wait for all orders */
  const dayOfUse = (time: string) => (time === before ? orders(world).past().find(({ payment }) => payment?.couponName === forVegetables)?.payment?.time ?? '' : time).slice(0, 10)
  for (const shopkeeper of [10000003, 10000004]) take(1, shopkeeper)
  take(9, 10000004)

  /** A coupon as the server tells a member about it. */
  function recordOf(one: CouponRule, peopleId: number) {
    const id = idOf(one.couponId, peopleId)
    const usedTime = taken.get(id)
    const today = dayOf(world.now())
    const expired = today > one.validEnd
    const missed = usedTime === undefined && today > one.collectEndTime
    const { scopeIds, ...shown } = one
    return {
      ...shown, scopeIds, id, userCouponId: id, usedId: id, distributionId: one.couponId,
      get usageTime() {
        return dayOfUse(usedTime ?? '')
      },
      usageStatus: usedTime ? 2 : expired || missed ? 3 : today < one.validStart ? -1 : 1,
      collectStatus: usedTime !== undefined ? 2 : missed ? -1 : today < one.collectStartTime ? 0 : 1,
      invalidReason: expired ? 1 : missed ? 2 : null,
    }
  }
  type CouponRecord = ReturnType<typeof recordOf>

  const all = (peopleId: number) => rules.map((one) => recordOf(one, peopleId))
  const mine = (peopleId: number) => all(peopleId).filter((one) => one.collectStatus === 2)
  const fits = ({ useScope, scopeIds }: Pick<CouponRule, 'useScope' | 'scopeIds'>, goodsId: number) => {
    const { goodsCategoryId = 0, vmInternationalGoodsFlag = false } = goods(world).find(goodsId) ?? {}
    // those for everything are for nothing from abroad, as they say
    return useScope === 1 ? !vmInternationalGoodsFlag : scopeIds.includes(useScope === 2 ? goodsCategoryId : goodsId)
  }

  return {
    /** everything that was ever offered to the member, with its state */
    all,
    mine,
    /** also those that can't be used yet */
    unused: (peopleId: number) => mine(peopleId).filter(({ usageStatus }) => usageStatus === 1 || usageStatus === -1),
    offered: (peopleId: number) => all(peopleId).filter((one) => one.collectStatus === 0 || one.collectStatus === 1),
    /** whether a goods belongs to what a member's coupon is for */
    allows: (userCouponId: unknown, goodsId: number) => {
      const rule = rules.find((one) => one.couponId === Math.floor(Number(userCouponId) / 100_000_000))
      return Boolean(rule && fits(rule, goodsId))
    },
    /** what the member may still save on a goods */
    forGoods: (peopleId: number, goodsId: number) => all(peopleId).filter((one) => one.usageStatus < 2 && fits(one, goodsId)),
    take(peopleId: number, id: unknown): number {
      const one = all(people(world).get(peopleId).peopleId).find((coupon) => coupon.id === Number(id))
      if (one?.collectStatus === 2) throw new Refusal('E001', '您已领取过该优惠券')
      if (one?.collectStatus !== 1) throw new Refusal('E001', '不在领取时间内')
      take(one.couponId, peopleId)
      return one.id
    },
    /** The member's coupons that can be used for these orders, the best first. `costs` are yuan, order by order. */
    usable(peopleId: number, bought: Pick<Order, 'goodsId'>[], costs: number[]): CouponRecord[] {
      const fitting = (one: CouponRecord) => sum(...costs.filter((_cost, i) => fits(one, bought[i]!.goodsId)))
      return mine(peopleId)
        .filter((one) => one.usageStatus === 1 && one.usedPlatform & 4 && fitting(one) > 0 && fitting(one) >= one.minPurchase)
        .sort((a, b) => b.discountAmount - a.discountAmount)
    },
    use(id: number, time: string) {
      if (taken.has(id)) taken.set(id, time)
    },
    /** What it was used for was refunded. Several months have one of the same name: the moment of its use tells which it was. */
    giveBack(peopleId: number, couponName: string, time: string) {
      const used = mine(peopleId).filter((one) => one.couponName === couponName && one.usageStatus === 2)
      const found = [time, before].flatMap((moment) => used.find(({ id }) => taken.get(id) === moment) ?? [])[0]
      if (found) taken.set(found.id, '')
    },
  }
})
