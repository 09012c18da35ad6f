import { shallowReactive } from 'vue'
import { fetchUser } from '@/account'
import { tellChange } from '@/core/screens/changes'
import { Failure } from '@/core/servers/http'
import { once } from '@/core/servers/requests'
import { router } from '@/core/screens/router'
import { useVisible } from '@/core/screens/screen'
import { stepTo } from '@/core/screens/steps'
import { readUser } from '@/core/servers/session'
import { yuanText } from '@/core/values/money'
import { $tool } from '@/core/screens/tool'
import { notePayment } from '@/orders'
import { openAlipayCashier, openMiniProgramCashier } from '../payments/cashiers'
import { payInApp, payInMessenger } from '../payments/phoneApp'
import { releasePayment } from '../payments/release'
import { payInBrowser, whenPaid } from '../web/payInBrowser'
import { placeForAlipay, placeForBrowser, placeForMessenger, placeForMiniProgram, payNothing, type AppPlacement } from './api'
import { orderNosOf, placementOf } from './bill'
import { inMessenger, payRadio, type Methods } from './useMethods'
import { useOrderPayment } from './settle'
import type { Pricing } from './usePricing'

interface Placed {
  outTradeNo: string
}

/** Who pays, for customs. */
export interface Payer {
  payName?: string
  payIdNo?: string
}

/** "确认支付": the roads that the money can take. */
export function usePaying({ bill, due, reprice }: Pricing, methods: Methods, payer: Payer) {
  const visible = useVisible()
  const orderNos = bill.value ? orderNosOf(bill.value) : []
  const settle = useOrderPayment(orderNos, () => placementOf(bill.value!))
  const paying = shallowReactive({
    walletSheet: false,
    codeSheet: false,
    /** paid or handed on to an app: nothing more can be done here for now */
    done: false,
    /** to a cashier that doesn't tell how it ended */
    handedOver: false,
  })

  function finish() {
    tellChange('order')
    // who pays isn't kept beyond the payment
    notePayment({ payName: undefined, payIdNo: undefined })
    paying.done = true
  }

  /** Who was told "paid" isn't asked to pay again, however late the server hears of it. */
  const payOutside = ({ outTradeNo }: Placed, paid: Promise<boolean>) => settle.elsewhere(orderNos, outTradeNo, paid, 'told', () => tellChange('order'))
  /** The list comes back by itself: without a word, nobody would know why. */
  function finishOutside() {
    finish()
    $tool.showMessage('支付成功')
  }
  /** What happens at a cashier isn't told. */
  async function handOver({ outTradeNo }: Placed, opened: Promise<boolean>) {
    if (!(await settle.elsewhere(orderNos, outTradeNo, opened, 'untold', () => tellChange('order')))) return
    paying.handedOver = true
    finish()
  }

  async function succeed(query: { orderAmount: number; discount?: number }) {
    finish()
    if (visible.value) await router.replace(stepTo({ name: 'paySuccess', query }))
    else $tool.showMessage('支付成功')
  }

  /** What is refused may cost something else by now: who tries again pays what is true. */
  const orReprice = <T>(work: Promise<T>) => work.catch((error) => {
    if (error instanceof Failure && error.code) void reprice().catch(() => undefined)
    throw error
  })

  /** A placed payment; nothing where there is none to go on with. */
  async function place<T extends Placed>(send: () => Promise<T>): Promise<T | undefined> {
    const orderAmount = due.value
    const placed = await orReprice(settle.prepare(orderNos, () => $tool.loading('请稍候...', send())))
    if (!placed) return void (await succeed({ orderAmount }))
    if (visible.value) return placed
    // the member has left the screen meanwhile
    releasePayment(placed.outTradeNo)
    return undefined
  }

  async function payByMessenger(placement: AppPlacement) {
    if (inMessenger()) {
      const orderAmount = due.value
      const placed = await place(() => placeForBrowser(placement))
      if (placed) await whenPaid(payOutside(placed, payInBrowser(placed, placed.outTradeNo)), () => succeed({ orderAmount }))
      return
    }
    if (readUser()?.level === 3) {
      const placed = await place(() => placeForMiniProgram(placement))
      if (placed) await handOver(placed, openMiniProgramCashier(placed, 'orders'))
      return
    }
    const placed = await place(() => placeForMessenger(placement))
    if (!placed) return
    payRadio.set('0')
    if (await payOutside(placed, payInMessenger(placed))) finishOutside()
  }

  async function payByAlipay(placement: AppPlacement) {
    const placed = await place(() => placeForAlipay(placement))
    if (!placed) return
    payRadio.set('1')
    // a distributor pays in the app itself, others at a cashier inside it; the level may have changed
    const user = await fetchUser().catch(() => undefined)
    if (!user) return releasePayment(placed.outTradeNo)
    if (user.level === 2) return (await payOutside(placed, payInApp('alipay', placed.orderStr ?? '', placed.outTradeNo))) ? finishOutside() : undefined
    await handOver(placed, openAlipayCashier(placed))
  }

  const submit = once(async () => {
    if (!bill.value) return
    // the server picks a coupon: nobody pays before they have seen what is left; what may be paid already has no price
    if (!bill.value.isPriced && !settle.isOpen() && !(await reprice().then(() => true, (error) => $tool.showFailure(error)))) return
    if (due.value <= 0) {
      paying.codeSheet = true
      return methods.loadPhone()
    }
    if (methods.chosen === '-1') {
      const orderAmount = due.value
      // what became of an earlier payment is asked first, not over the sheet for the code
      try {
        if (await settle.prepare(orderNos, () => Promise.resolve(true))) paying.walletSheet = true
        else await succeed({ orderAmount })
      } catch (error) {
        $tool.showFailure(error)
      }
      return
    }
    if (!(await $tool.showConfirm(`确认支付当前订单吗？\n共${bill.value.orderCount}笔\n用${methods.chosen === '0' ? '微信' : '支付宝'}支付${yuanText(due.value)}`))) return
    const { payIdNo, payName } = payer
    const placement = {
      ...placementOf(bill.value), deduction: bill.value.choice.deduction, payIdNo: payIdNo || undefined, payName: payName || undefined,
    }
    const pay = methods.chosen === '0' ? payByMessenger : payByAlipay
    await pay(placement).catch((error) => $tool.showFailure(error))
  })

  return {
    paying, settle, submit, succeed, orReprice,
    /** Orders that cost nothing are paid by the code alone. */
    async confirmNothing(code: string) {
      const paid = { orderAmount: due.value, discount: bill.value!.quote.discount }
      await orReprice(settle(orderNos, () => payNothing(placementOf(bill.value!), code)))
      await succeed(paid)
    },
  }
}
