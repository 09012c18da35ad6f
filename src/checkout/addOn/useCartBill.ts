import { computed, shallowRef } from 'vue'
import { fullAddress, getReceiving } from '@/address'
import { Failure } from '@/core/servers/http'
import { latest } from '@/core/servers/requests'
import { useSettling } from '@/core/servers/settling'
import { sameId, type Id } from '@/core/values/record'
import { couponFits } from '@/coupons'
import { useCheckoutHandover } from '../handover'
import { priceWithout, usedElsewhere } from '../orders/settle'
import { priceCart, type CartBill, type CartChoice, type CartOrder } from './api'

const noAddress = { receiver: '', phone: '', province: '', city: '', area: '', provinceCode: '', cityCode: '', areaCode: '', address: '' }
const anyCoupon = { userCouponId: '', useCoupon: true }

/** What the ticked goods of a cart cost. Only the newest answer counts, and without one nothing can be paid. */
export function useCartBill(cartIds: () => string[]) {
  const handover = useCheckoutHandover()
  const bill = shallowRef<CartBill>()
  const choice = shallowRef<CartChoice>({ ...anyCoupon, useStars: true })
  const failure = shallowRef<Failure>()
  const address = computed(() => handover.tempCouponAddress)
  const destination = computed(() => fullAddress(address.value ?? {}))
  /** nobody has heard yet how an earlier payment of this cart ended: it is looked for as it was */
  const { isOpen } = useSettling<unknown, { rows: string[] }>('couponCart', { word: '下单', concerns: ({ rows }) => rows.some((row) => cartIds().includes(row)) })
  /** what other payments have used isn't offered for this one */
  let used = { coupons: [] as string[], stars: false }
  const price = latest(async ({ ...asked }: CartChoice) => {
    used = isOpen() ? { coupons: [], stars: false } : await usedElsewhere([])
    if (used.stars) asked.useStars = false
    const reply = await priceWithout(used.coupons, asked, () => priceCart(cartIds(), destination.value, asked), (found) => found.userCouponId ?? asked.userCouponId)
    const { userCouponId = asked.userCouponId } = reply
    return { bill: used.stars ? { ...reply, starsToUse: 0 } : reply, coupon: { userCouponId, useCoupon: asked.useCoupon } }
  })
  const loadAddress = latest(getReceiving)

  async function attempt(work: () => Promise<unknown>) {
    failure.value = undefined
    try {
      await work()
    } catch (error) {
      if (!(error instanceof Failure)) throw error
      failure.value = error
      bill.value = undefined
    }
  }

  const reprice = (change: Partial<CartChoice> = {}) => {
    choice.value = { ...choice.value, ...change }
    return attempt(async () => {
      if (!destination.value) return
      const priced = await price(choice.value)
      if (!priced) return
      bill.value = priced.bill
      choice.value = { ...choice.value, ...priced.coupon }
    })
  }

  /** the coupon is the member's own choice, or that there is none */
  let isChosen = false
  function choose(userCouponId: Id) {
    isChosen = true
    return reprice({ userCouponId, useCoupon: Boolean(userCouponId) })
  }

  return {
    bill, choice, failure, address, destination, reprice, choose,
    usedCoupons: () => used.coupons,
    isPricing: () => price.busy || loadAddress.busy,
    /** Other goods or another address may allow another coupon: the server picks it anew, unless the member has chosen one that can still be used. */
    async repriceAnew() {
      const { userCouponId, useCoupon } = choice.value
      if (isChosen) {
        await reprice()
        const isKept = !useCoupon || (sameId(choice.value.userCouponId, userCouponId) && bill.value && couponFits(bill.value))
        if (isKept || failure.value) return
        isChosen = false
      }
      await reprice(anyCoupon)
    },
    /** begins with the member's own address, unless another one was typed for this order */
    async begin(userCouponId: Id) {
      await attempt(async () => {
        const saved = address.value ? undefined : await loadAddress()
        if (saved) handover.tempCouponAddress = { ...noAddress, ...saved }
      })
      // whoever comes from a coupon has chosen it
      if (!failure.value) await choose(userCouponId)
    },
    /** exactly what is shown */
    order(): CartOrder {
      const { cartList, starsToUse, paymentAmount, totalDiscount, totalGoodsPieces, totalRetailPrice, totalRolePrice, freightFee } = bill.value!
      const { useCoupon, useStars } = choice.value
      // a coupon that takes nothing off isn't spent
      const userCouponId = couponFits(bill.value!) ? choice.value.userCouponId : ''
      return {
        couponCartIds: cartList.map(({ id }) => String(id)), address: destination.value, userCouponId, useCoupon,
        startToUse: useStars ? starsToUse : 0,
        paymentAmount, totalDiscount, totalGoodsPieces, totalRetailPrice, totalRolePrice, freightFee,
        receiverPhone: address.value!.phone, receiverName: address.value!.receiver,
      }
    },
  }
}

export type CartPricing = ReturnType<typeof useCartBill>
