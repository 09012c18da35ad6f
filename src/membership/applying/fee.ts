import { $http } from '@/core/servers/http'
import type { Id } from '@/core/values/record'
import type { PaymentFields } from '@/core/phone/messenger'
import { router } from '@/core/screens/router'

/** What the cashier needs: signed, to be passed on as it is. */
export interface PlacedFee extends PaymentFields {
  orderAmount: string | number
  goodsDesc: string
  outTradeNo: string
}
export const placeFee = async (entry: object, path = '/api/peopleApply/place') =>
  (await $http.post<PlacedFee>(path, entry, { unanswered: '网络中断，还没有付款，请再试一次' })).data

/** Who pays: the applicant, or the member whom the application has reached and who goes on with it afterwards. */
type Payer = { from: 'apply' } | { from: 'push'; applyId: Id }

/** The cashier for fees takes what was placed from its address, and who pays. */
export const openCashier = (
  { timeStamp, appId, nonceStr, package: order, signType, paySign, orderAmount, goodsDesc, outTradeNo }: PlacedFee, payer: Payer,
) =>
  router.push({
    name: 'servicepay',
    query: { appId, timestamp: timeStamp, nonceStr, package: order, signType, paySign, orderAmount, goodsDesc, outTradeNo, ...payer },
  })
