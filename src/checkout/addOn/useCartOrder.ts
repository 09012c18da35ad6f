import { ref, shallowRef } from 'vue'
import { Failure } from '@/core/servers/http'
import { tellChange } from '@/core/screens/changes'
import { once } from '@/core/servers/requests'
import { router } from '@/core/screens/router'
import { onShown, useVisible } from '@/core/screens/screen'
import { stepTo } from '@/core/screens/steps'
import { readUser } from '@/core/servers/session'
import { useSettling } from '@/core/servers/settling'
import { bare } from '@/core/values/text'
import { $tool } from '@/core/screens/tool'
import { ordersSince } from '@/import'
import { openOrders } from '@/orders'
import { openMiniProgramCashier } from '../payments/cashiers'
import { fetchPhone } from '../payments/api'
import { payInMessenger } from '../payments/phoneApp'
import { givePaymentUp, releasePayment } from '../payments/release'
import { useReturnFromPayment } from '../payments/returning'
import { useOrderPayment } from '../orders/settle'
import { inMessenger } from '../orders/useMethods'
import { isPayable, payInBrowser, whenPaid } from '../web/payInBrowser'
import { fetchCart, orderByMessenger, orderForNothing, orderInBrowser, type CartOrder } from './api'
import type { CartPricing } from './useCartBill'

/** "在线支付": the ticked goods become an order, which is paid at once. */
export function useCartOrder({ bill, order, reprice }: CartPricing, userCouponId: () => string) {
  const visible = useVisible()
  const codeSheet = ref(false)
  const phone = shallowRef('')
  /** with the mini program: what happens there isn't told */
  const handedOver = ref(false)
  onShown(() => void (handedOver.value = false))
  const leave = useReturnFromPayment({
    steps: 2, isElsewhere: () => codeSheet.value || settle.isBusy(), isUntold, isHandedOver: () => handedOver.value,
  })

  /** What was ordered has left the cart. */
  const settle = useSettling('couponCart', {
    word: '下单',
    keeps: ({ couponCartIds: rows }: CartOrder) => ({ coupon: userCouponId(), rows }),
    async isDone({ coupon, rows }) {
      const { cartList } = await fetchCart(coupon)
      return !cartList?.some(({ id }) => rows.includes(String(id)))
    },
    giveUp: givePaymentUp,
    concerns: ({ rows }) => rows.some((row) => bill.value?.cartList.some(({ id }) => String(id) === row)),
  })
  function tellOrdered() {
    tellChange('order')
    tellChange('coupon')
  }
  /** What a server lists as unpaid until it has heard of the money isn't paid there once more. */
  const paidNos: string[] = []
  const payment = useOrderPayment(paidNos, () => ({ userCouponId: order().userCouponId, starsToUse: order().startToUse }))
  let found: Promise<unknown> = Promise.resolve()
  async function findMade(since: number) {
    const { receiverPhone } = order()
    const made = await ordersSince(since)
    paidNos.push(...made.filter((one) => bare(one.receiverPhone) === bare(receiverPhone)).map(({ orderNo }) => orderNo))
  }
  async function notePaid(since: number, trade: string, paid: Promise<boolean>, end: 'told' | 'untold') {
    await (found = findMade(since))
    if (paidNos.length) await payment.elsewhere(paidNos, trade, paid, end, tellOrdered)
  }
  /** What has left the cart is ordered, but not paid everywhere: an order that is listed says so itself. */
  async function isUntold() {
    if (await settle.isUntold()) return true
    await found.catch(() => undefined)
    // an order that isn't found says nothing
    return paidNos.length ? payment.isUntold() : handedOver.value
  }
  function payOutside(since: number, { outTradeNo }: { outTradeNo: string }, paid: Promise<boolean>, end: 'told' | 'untold' = 'told') {
    notePaid(since, outTradeNo, paid, end).catch(() => {})
    return settle.elsewhere(order(), outTradeNo, paid, end, tellOrdered)
  }

  /** The messenger's own browser takes its own payments only; a server may not offer them for this cart. */
  async function payInPage() {
    const since = Date.now()
    const placed = await settle(order(), (sent) => $tool.loading('提交中...', orderInBrowser(sent))).catch((error) => {
      throw error instanceof Failure && error.code ? new Failure({ message: `${error.message}\n如果微信里无法支付，请在Velmora App中支付` }) : error
    })
    if (!placed) return openOrders(1)
    if (!visible.value) return releasePayment(placed.outTradeNo)
    if (!isPayable(placed)) {
      releasePayment(placed.outTradeNo)
      return $tool.showMessage('微信里不能支付这个购物车，请在Velmora App中支付')
    }
    await whenPaid(payOutside(since, placed, payInBrowser(placed, placed.outTradeNo)), () => {
      tellOrdered()
      $tool.showMessage('支付成功')
      return openOrders(1)
    })
  }

  async function payByMessenger() {
    if (inMessenger()) return payInPage()
    const since = Date.now()
    const placed = await settle(order(), (sent) => $tool.loading('提交中...', orderByMessenger(sent)))
    // it was ordered, but the way to pay got lost: the order waits in the list
    if (!placed) return openOrders(1)
    if (!visible.value) return releasePayment(placed.outTradeNo)
    if (readUser()?.level === 3) {
      handedOver.value = await payOutside(since, placed, openMiniProgramCashier(placed, 'cart'), 'untold')
      return
    }
    if (!(await payOutside(since, placed, payInMessenger(placed)))) return
    tellOrdered()
    $tool.showMessage('支付成功')
    if (await leave()) await openOrders(1)
  }

  const submit = once(async () => {
    if (!bill.value) return
    if (bill.value.paymentAmount > 0) return payByMessenger().catch((error) => {
      $tool.showFailure(error)
      // what is refused may cost something else by now
      if (error instanceof Failure && error.code) void reprice()
    })
    codeSheet.value = true
    phone.value = await fetchPhone().catch(() => '')
  })

  return {
    codeSheet, phone, handedOver, submit,
    async confirmNothing(code: string) {
      const { paymentAmount, totalDiscount } = bill.value!
      await settle(order(), (sent) => $tool.loading('提交中...', orderForNothing(sent, code)))
      tellOrdered()
      if (visible.value) await router.replace(stepTo({ name: 'paySuccess', query: { orderAmount: paymentAmount, discount: totalDiscount } }))
      else $tool.showMessage('支付成功')
    },
  }
}
