import { computed, shallowRef } from 'vue'
import { wasLeft } from '@/core/screens/answers'
import { Failure } from '@/core/servers/http'
import { latest } from '@/core/servers/requests'
import { $tool } from '@/core/screens/tool'
import { notePayment, readPayment, type Choice } from '@/orders'
import { isAboutLinked, priceOrders } from './api'
import { amountDue, billOf, firstChoice, orderNosOf, priced, pricingOf, withoutStars, type Bill } from './bill'
import { priceWithout, usedElsewhere } from './settle'

/**
 * What the chosen orders cost. What is shown is what is paid: a choice that can't be priced is taken back. The screen takes a
 * copy of the orders when it opens, since what is ticked in the list goes on changing.
 */
export function usePricing() {
  const payment = readPayment()
  const bill = shallowRef(payment && billOf(payment))
  const choice = shallowRef<Choice>(bill.value?.choice ?? firstChoice)
  const due = computed(() => (bill.value ? amountDue(bill.value, choice.value.deduction) : 0))
  /** what other payments have used isn't offered for this one */
  let used = { coupons: [] as string[], stars: false }
  const price = latest(async (from: Bill, { ...asked }: Choice) => {
    used = await usedElsewhere(orderNosOf(from))
    if (used.stars) asked.deduction = false
    const next = await priceWithout(used.coupons, asked, async () => priced(from, asked, await priceOrders(pricingOf(from, asked))), ({ choice }) => choice.userCouponId)
    return used.stars ? withoutStars(next) : next
  })

  /** Rejects when the server doesn't say what they cost; amounts and choice are then as before. */
  async function reprice() {
    const from = bill.value
    if (!from) return
    try {
      const next = await price(from, choice.value)
      if (!next) return
      bill.value = next
    } catch (error) {
      choice.value = from.choice
      // the member has answered that question already
      if (error instanceof Failure && isAboutLinked(error)) return
      throw error
    }
    choice.value = bill.value.choice
  }

  return {
    bill, choice, due, reprice,
    /** who pays, where that is known already */
    payer: { payName: payment?.payName ?? '', payIdNo: payment?.payIdNo ?? '' },
    usedCoupons: () => used.coupons,
    isPricing: () => price.busy,
    /** what is asked for may lead to another coupon than the bill's */
    isCouponOpen() {
      const { userCouponId, useCoupon } = choice.value
      const known = bill.value?.choice
      return price.busy && !(userCouponId === known?.userCouponId && useCoupon === known.useCoupon)
    },
    /** what the member didn't ask for may fail without a word */
    async choose(change: Partial<Choice>, quiet = false) {
      choice.value = { ...choice.value, ...change }
      await reprice().catch((error) => {
        if (!(error instanceof Failure)) throw error
        if (!quiet) $tool.showMessage(error.message || '网络中断，请稍后再试')
      })
      // the page may be loaded anew; another payment has a choice of its own
      if (!wasLeft()) notePayment({ choice: choice.value })
    },
  }
}

export type Pricing = ReturnType<typeof usePricing>
