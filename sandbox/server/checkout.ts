import type { Placement } from '../../src/checkout/orders/api'
import type { World } from '../world'
import { codes } from '../world/codes'
import {
  agreed, billToPay, ledger, payByWallet, payNothing, placeBill, placePayment, quote, releasePayment, type PayRequest,
} from '../world/money'
import type { Payment } from '../world/orders/order'
import { people } from '../world/people'
import { isMistyped } from '../world/people/identity'
import { orders } from '../world/orders'
import { Bare, Refusal, visitor, type Answer, type Answers } from './answer'
import { coupons } from './coupons'
import { pickups } from './pickups'
import { alipayFields, appFields, browserFields } from './paymentFields'

type PlaceRequest = Placement & { tradeType?: number; smsCode?: string }

/** What the member saw is what is paid, or nothing is. */
function checkAmounts(world: World, peopleId: number, body: PlaceRequest) {
  const now = quote(world, peopleId, { ...body, ...agreed })
  const sent = [body.orderAmount, body.discount, body.starsToUse || now.starsToUse].map(Number)
  if (sent.join() !== [now.orderAmount, now.discount, now.starsToUse].join()) throw new Refusal('E004', '订单金额已变化，请重新支付')
}

const place: Answer = ({ world, peopleId, body }) => {
  const request = body as PlaceRequest
  checkAmounts(world, peopleId, request)
  const placed = (way: Payment['way']) => placePayment(world, peopleId, request, way)
  switch (request.tradeType) {
    case undefined: return payNothing(world, placed('nothing'), request.smsCode)
    case 1: return browserFields(placed('messenger'))
    case 2: return appFields(placed('messenger'))
    case 12: {
      const { bizOrderNo, outTradeNo } = placed('wallet')
      return { bizOrderNo, outTradeNo }
    }
    case 17: return alipayFields(placed('alipay'), people(world).get(peopleId).level)
    default: throw new Refusal('E001', '不支持的支付方式')
  }
}

export const checkout: Answers = {
  ...coupons,
  ...pickups,
  'POST /api/order/prePlace': ({ world, peopleId, body }) => quote(world, peopleId, body as PayRequest),
  'POST /api/order/place': place,
  'POST /api/order/place2': ({ world, peopleId, body }) => {
    checkAmounts(world, peopleId, body as PlaceRequest)
    return browserFields(placePayment(world, peopleId, body as PlaceRequest, 'messenger'))
  },
  'POST /api/order/cancelPlace': visitor(({ world, body }) => releasePayment(world, body as string)),

  'GET /api/order/discountRank': ({ world, query }) => {
    const others = orders(world).all().flatMap(({ payment }) => payment?.discount || [])
    const less = others.filter((one) => one < Number(query.discount)).length
    return new Bare({ code: '200', message: less ? `奖励超过了${Math.floor((100 * less) / others.length)}%的订单` : '', data: null })
  },

  'GET /api/yst/queryBalance': ({ world, peopleId }) => ({
    allAmount: ledger(world).balance(peopleId, 'wallet').toFixed(2), freezenAmount: null, phone: people(world).get(peopleId).walletPhone,
  }),
  'POST /api/yst/foreignPay': ({ world, peopleId, body }) => {
    const { bizOrderNo, code } = body as { bizOrderNo: string; code: string }
    payByWallet(world, peopleId, bizOrderNo, code)
  },
  'GET /api/sms/pay': ({ world, peopleId }) => void codes(world).send('pay', people(world).get(peopleId).phone),


  'POST /api/smallAccountBook/prePlace': visitor(({ world, body }) => billToPay(world, (body as { id: string }).id)),
  'POST /api/smallAccountBook/place': visitor(({ world, peopleId, body }) => browserFields(placeBill(world, peopleId, (body as { id: string }).id))),

  'POST /api/user/idCardVerify': ({ body }) => {
    const { realName, idNo } = body as { realName: string; idNo: string }
    if (!/^[\u4e00-\u9fa5·]{2,}$/.test(realName) || !/^(\d{15}|\d{17}[\dXx])$/.test(idNo) || isMistyped(idNo)) throw new Refusal('E001', '姓名与身份证号不一致')
  },
}
