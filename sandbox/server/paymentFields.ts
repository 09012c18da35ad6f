import type { Placed } from '../world/money'
import type { Level } from '../world/people'

// What payment apps get. The trade number stands in each, so that the played phone can report the payment.
const seconds = (outTradeNo: string) => String(Date.parse(outTradeNo.slice(1, 15).replace(/(....)(..)(..)(..)(..)(..)/, '$1-$2-$3T$4:$5:$6')) / 1000)

/** for the messenger app */
export const appFields = ({ outTradeNo }: Placed) => ({
  appid: 'wx0000000000000000', timestamp: seconds(outTradeNo), noncestr: 'velmora', package: 'Sign=WXPay',
  sign: 'signed', partnerid: '1000000001', prepayid: `wx-${outTradeNo}`, outTradeNo,
})

/** for the messenger's browser and for the mini program */
export const browserFields = ({ outTradeNo, amount, goodsDesc }: Placed) => ({
  appId: 'wx0000000000000000', timeStamp: seconds(outTradeNo), nonceStr: 'velmora', package: `prepay_id=wx-${outTradeNo}`,
  signType: 'MD5', paySign: 'signed', orderAmount: amount, goodsDesc, outTradeNo,
})

/** for the Alipay app, which distributors pay in; for others the payment institution's cashier inside it */
export function alipayFields({ outTradeNo, amount, goodsDesc }: Placed, level: Level | null) {
  if (level === 2) return { outTradeNo, orderStr: `method=alipay.trade.app.pay&out_trade_no=${outTradeNo}&sign=signed` }
  return {
    outTradeNo, cusid: '5600000000001', appid: '00000001', version: '12', trxamt: String(Math.round(amount * 100)), reqsn: outTradeNo,
    body: goodsDesc, validtime: '5', randomstr: 'velmora', paytype: 'A02', signtype: 'RSA', sign: 'signed',
  }
}
