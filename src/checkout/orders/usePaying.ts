import { shallowReactive } from 'vue'
import { fetchUser } from '@/account'
import { holdReload } from '@/core/reload'
import { once } from '@/core/requests'
import { router } from '@/core/router'
import { useVisible } from '@/core/screen'
import { readUser } from '@/core/session'
import { $tool } from '@/core/tool'
import { useOrdersHandover } from '@/orders'
import { openAlipayCashier, openMiniProgramCashier, type MiniProgramPayment } from '../payments/cashiers'
import { payInApp, payInMessenger } from '../payments/phoneApp'
import { releasePayment } from '../payments/release'
import { useSettling } from '../payments/settling'
import { isOrderPaid, placeForAlipay, placeForMessenger, placeForMiniProgram, payNothing, type AppPlacement } from './api'
import { orderNosOf, placementOf } from './bill'
import { payRadio, type Methods } from './useMethods'
import type { Pricing } from './usePricing'

/** Who pays, for customs. */
export interface Payer {
  payName?: string
  payIdNo?: string
}

const cashierFields: (keyof MiniProgramPayment)[] = [
  'timeStamp', 'package', 'orderAmount', 'paySign', 'appId', 'outTradeNo', 'signType', 'nonceStr', 'goodsDesc',
]

/** "确认支付": the roads that the money can take. */
export function usePaying({ bill, due }: Pricing, methods: Methods, payer: Payer) {
  const visible = useVisible()
  const settle = useSettling(() => isOrderPaid(orderNosOf(bill.value!)[0]!, readUser()!.peopleId))
  const paying = shallowReactive({
    walletSheet: false,
    codeSheet: false,
    /** paid in an app: nothing more can be done here until other orders are chosen */
    done: false,
  })
  /** rises with each choice of orders: an app may tell late that earlier ones were paid */
  let round = 0
  holdReload(() => paying.walletSheet || paying.codeSheet)

  async function payOutside(paid: Promise<boolean>) {
    const mine = round
    if ((await paid) && mine === round) paying.done = true
  }

  async function succeed(query: { discount?: number } = {}) {
    useOrdersHandover().needRefersh = '1'
    paying.done = true
    if (visible.value) await router.replace({ name: 'paySuccess', query: { orderAmount: due.value, ...query } })
    else $tool.showMessage('支付成功')
  }

  /** A placed payment; nothing where there is none to go on with. */
  async function place<T extends { outTradeNo: string }>(send: () => Promise<T>): Promise<T | undefined> {
    const placed = await settle(() => $tool.loading('请稍候...', send()))
    if (!placed) return void (await succeed())
    if (visible.value) return placed
    // the member has left the screen meanwhile
    releasePayment(placed.outTradeNo)
    return undefined
  }

  async function payByMessenger(placement: AppPlacement) {
    if (readUser()?.level === 3) {
      const placed = await place(() => placeForMiniProgram(placement))
      if (placed) await openMiniProgramCashier(placed, cashierFields)
      return
    }
    const placed = await place(() => placeForMessenger(placement))
    if (!placed) return
    payRadio.set('0')
    await payOutside(payInMessenger(placed))
  }

  async function payByAlipay(placement: AppPlacement) {
    const placed = await place(() => placeForAlipay(placement))
    if (!placed) return
    payRadio.set('1')
    // a distributor pays in the app itself, others at a cashier inside it; the level may have changed
    const user = await fetchUser().catch(() => undefined)
    if (!user) releasePayment(placed.outTradeNo)
    else if (user.level === 2) await payOutside(payInApp('alipay', placed.orderStr ?? '', placed.outTradeNo))
    else await openAlipayCashier(placed)
  }

  const submit = once(async () => {
    if (!bill.value) return
    if (due.value <= 0) {
      paying.codeSheet = true
      return methods.loadPhone()
    }
    if (methods.chosen === '-1') return void (paying.walletSheet = true)
    if (!(await $tool.showConfirm('确认支付当前订单吗？'))) return
    const placement = { ...placementOf(bill.value), deduction: bill.value.choice.deduction, ...payer }
    const pay = methods.chosen === '0' ? payByMessenger : payByAlipay
    await pay(placement).catch((error) => $tool.showFailure(error))
  })

  return {
    paying, settle, submit, succeed,
    /** other orders are chosen */
    begin() {
      round++
      paying.done = false
      settle.forget()
    },
    /** Orders that cost nothing are paid by the code alone. */
    async confirmNothing(code: string) {
      const { quote } = bill.value!
      await settle(() => payNothing(placementOf(bill.value!), code))
      await succeed({ discount: quote.discount })
    },
  }
}
