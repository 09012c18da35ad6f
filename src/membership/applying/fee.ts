import { $http } from '@/core/http'
import { messenger, type PaymentFields } from '@/core/messenger'
import type { Id } from '@/core/record'
import { once } from '@/core/requests'
import { router } from '@/core/router'
import { $tool } from '@/core/tool'

/** What the cashier needs: signed, to be passed on as it is. */
export interface PlacedFee extends PaymentFields {
  orderAmount: string | number
  goodsDesc: string
  outTradeNo: string
}
export const placeFee = async (entry: object, path = '/api/peopleApply/place') =>
  (await $http.post<PlacedFee>(path, entry, { unanswered: '网络中断，还没有付款，请再试一次' })).data

/** The cashier for fees takes what was placed from its address. */
export const openCashier = ({ timeStamp, appId, nonceStr, package: order, signType, paySign, orderAmount, goodsDesc, outTradeNo }: PlacedFee) =>
  router.push({
    name: 'servicepay',
    query: { appId, timestamp: timeStamp, nonceStr, package: order, signType, paySign, orderAmount, goodsDesc, outTradeNo },
  })

/** Phones can pay even where the messenger doesn't answer for it. */
async function canPay() {
  if ((await messenger.checkPayment()) || /iPhone|Android/.test(navigator.userAgent)) return true
  $tool.showMessage(`当前客户端不支持支付功能：${navigator.userAgent}`)
  return false
}

/** Pays the fee of an application that was filed. */
export const useFee = (question: string) => once(async (id: Id) => {
  if (!(await canPay()) || !(await $tool.showConfirm(question))) return
  await openCashier(await placeFee({ id, tradeType: 1 }))
})
