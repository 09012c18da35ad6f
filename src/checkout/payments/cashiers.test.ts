import { expect, test } from 'vitest'
import { alipayCashierAddress, cashierPath } from './cashiers'

test('signed fields reach the mini program as they are; a description can\'t end its own', () => {
  const placed = {
    timeStamp: 1, package: 'prepay_id=wx&1', orderAmount: '9.5', paySign: 'a+b/c=', appId: 'wx1', outTradeNo: 'T1', signType: 'MD5',
    nonceStr: 'n', goodsDesc: '桃&李#2?',
  }
  expect(cashierPath(placed, 'cart', 7)).toBe(
    'pages/buy/allinpay/allinpay?timeStamp=1&orderAmount=9.5&package=prepay_id=wx&1&paySign=a+b/c=&appId=wx1&outTradeNo=T1&signType=MD5&nonceStr=n&goodsDesc=桃＆李＃2？&peopleId=7')
})

test('the cashier in Alipay finds its fields encoded twice, without those that the server left out', () => {
  const address = alipayCashierAddress({ outTradeNo: 'T1', sign: 'a+b', cusid: '56', body: '水蜜桃' })
  const [, query = ''] = address.split('&query=')
  const [, info = ''] = decodeURIComponent(query).split('payinfo=')
  expect(decodeURIComponent(info)).toBe('{"cusid":"56","body":"水蜜桃","sign":"a+b"}')
  expect(address).toContain('&thirdPartSchema=velmo%3A%2F%2Forder%2F&')
})
