import { computed, shallowRef } from 'vue'
import { fullAddress, getReceiving } from '@/address'
import { Failure } from '@/core/servers/http'
import { latest } from '@/core/servers/requests'
import { couponFits } from '@/coupons'
import { useCheckoutHandover } from '../handover'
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
  const price = latest(priceCart)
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
      const reply = await price(cartIds(), destination.value, choice.value)
      if (!reply) return
      bill.value = reply
      choice.value = { ...choice.value, userCouponId: reply.userCouponId ?? choice.value.userCouponId }
    })
  }

  return {
    bill, choice, failure, address, destination, reprice,
    isPricing: () => price.busy || loadAddress.busy,
    /** the server picks the coupon anew, since other goods or another address may allow another one */
    repriceAnew: () => reprice(anyCoupon),
    /** begins with the member's own address, unless another one was typed for this order */
    async begin(coupon: Partial<CartChoice>) {
      await attempt(async () => {
        const saved = address.value ? undefined : await loadAddress()
        if (saved) handover.tempCouponAddress = { ...noAddress, ...saved }
      })
      if (!failure.value) await reprice(coupon)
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
