import { shallowReactive } from 'vue'
import { Failure } from '@/core/servers/http'
import { tellChange } from '@/core/screens/changes'
import { router } from '@/core/screens/router'
import { $tool } from '@/core/screens/tool'
import { codeOf } from '@/ui/coupon/coupon'
import { collectCoupon, type CouponRecord } from './api'

/** "领取": takes a coupon, each only once at a time. `after` is told the id of the coupon taken; none when the server gave none. */
export function useTaking(after: (coupon: CouponRecord, taken?: number | string) => unknown) {
  const underWay = shallowReactive(new Set<CouponRecord['id']>())
  async function take(coupon: CouponRecord) {
    if (underWay.has(coupon.id)) return
    underWay.add(coupon.id)
    try {
      const taken = await collectCoupon(coupon)
      tellChange('coupon')
      $tool.showMessage('领取成功')
      await after(coupon, taken)
    } catch (error) {
      if (!(error instanceof Failure)) throw error
      $tool.showMessage(error.message || '领取失败')
      // taken on another phone, or no longer to be had: what is offered now tells
      await after(coupon)
    } finally {
      underWay.delete(coupon.id)
    }
  }
  return { take, isTaking: ({ id }: CouponRecord) => underWay.has(id) }
}

/** "去使用": opens the cart of a coupon that the member holds. */
export function openCouponCart(coupon: CouponRecord) {
  if (codeOf(coupon.usageStatus) !== 1 && codeOf(coupon.collectStatus) !== 2) return
  return router.push({ name: 'buyAddCoupon', query: { id: coupon.id, item: JSON.stringify(coupon) } })
}
