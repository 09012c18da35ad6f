import type { Page } from '@playwright/test'
import { expect, test } from '../journey'

const heading = (page: Page, name: string) => expect(page.locator('header').getByRole('heading', { name })).toBeVisible()
async function pay(page: Page) {
  await page.getByRole('button', { name: '确认支付' }).tap()
  await page.getByRole('button', { name: '确认', exact: true }).tap()
}
const released = (sandbox: { received(call: string): { body: string }[] }) =>
  sandbox.received('POST /api/order/cancelPlace').map(({ body }) => body)

test('a bill is paid in the messenger\'s browser; cancelled, it is free again; paid, it can\'t be paid twice', async ({ open, phone, page, sandbox }) => {
  await open('/billpayView?id=801&millis=1750210860000', { as: 10000002, device: 'messenger' })
  await expect(page.getByText('￥12.5', { exact: true })).toBeVisible()
  await phone.set({ payment: 'cancelled' })
  await pay(page)
  await expect(page.getByText('取消支付')).toBeVisible()
  const [cancelled] = (await phone.paid()).map((fields) => (JSON.parse(fields) as { package: string }).package.replace('prepay_id=wx-', ''))
  await expect.poll(() => released(sandbox)).toEqual([cancelled])

  await phone.set({ payment: 'paid' })
  await pay(page)
  await expect(page).toHaveURL(/ucenter$/)
  await page.goBack()
  await expect(page.getByText('该账单已支付，请勿重复支付')).toBeVisible()
  await expect(page.getByText('￥12.5', { exact: true })).toBeVisible()
  await expect(page.getByRole('button', { name: '确认支付' })).toBeHidden()
})

test('whoever goes back while a bill is made ready isn\'t asked for money on the screen before', async ({ open, phone, page, sandbox }) => {
  await open('/order', { as: 10000002, device: 'messenger' })
  await heading(page, '我的订单')
  await page.evaluate(() => void (location.hash = '#/billpayView?id=801&millis=1750210860000'))
  const answer = sandbox.hold('POST /api/smallAccountBook/place')
  await pay(page)
  await expect.poll(() => sandbox.received('POST /api/smallAccountBook/place')).toHaveLength(1)
  await page.goBack()
  await heading(page, '我的订单')
  answer()
  await expect.poll(() => released(sandbox)).toHaveLength(1)
  expect(await phone.paid()).toEqual([])
})

test('a bill can be paid once it is there, and one that doesn\'t exist says so', async ({ open, page, sandbox }) => {
  const answer = sandbox.hold('POST /api/smallAccountBook/prePlace')
  await open('/billpayView?id=802', { device: 'messenger' })
  await expect.poll(() => sandbox.received('POST /api/smallAccountBook/prePlace')).toHaveLength(1)
  await expect(page.getByText('￥')).toHaveCount(0)
  await expect(page.getByRole('button', { name: '确认支付' })).toHaveCount(0)
  answer()
  await expect(page.getByRole('button', { name: '确认支付' })).toBeVisible()
  await open('/billpayView?id=1')
  await page.reload()
  await expect(page.getByText('账单不存在')).toBeVisible()
  await expect(page.getByRole('button', { name: '确认支付' })).toHaveCount(0)
})

test('a link that was cut off on its way offers nothing to pay', async ({ open, page }) => {
  for (const link of ['/pay?goodsDesc=x', '/servicepay?from=apply', '/onlinePaymentView?orderAmount=0.01&item=%7B%22orderNo']) {
    await open(link, { as: 10000004, device: 'messenger' })
    await page.reload()
    await expect(page.getByText('没有待支付的款项')).toBeVisible()
    await expect(page.getByRole('button', { name: '确认支付' })).toHaveCount(0)
  }
})

test('a fee that was just placed hands on its signed fields, for five minutes', async ({ open, phone, page, sandbox }) => {
  await page.clock.install()
  const signed = 'appId=wx1&timestamp=1750210860&nonceStr=n&package=prepay_id%3D9&signType=MD5&paySign=a%2Bb%3D'
  const fee = (outTradeNo: string) => `/servicepay?${signed}&orderAmount=365.00&goodsDesc=%E5%B9%B4%E5%8D%A1&outTradeNo=${outTradeNo}&from=push&applyId=E10000011`
  await open(fee('T9'), { as: 10000002, device: 'messenger' })
  await expect(page.getByText('￥365.00')).toBeVisible()
  await phone.set({ payment: 'failed' })
  await pay(page)
  await expect.poll(() => released(sandbox)).toEqual(['T9'])
  expect(JSON.parse((await phone.paid())[0]!)).toEqual(
    { appId: 'wx1', timeStamp: '1750210860', nonceStr: 'n', package: 'prepay_id=9', signType: 'MD5', paySign: 'a+b=' })
  // what was given up buys nothing any more, also after the page was loaded anew: the application places it again
  await page.reload()
  await page.getByRole('button', { name: '确认支付' }).tap()
  await expect(page).toHaveURL(/push\?applyId=E10000011$/)
  expect(await phone.paid()).toHaveLength(0)

  await open(fee('T10'))
  await page.clock.fastForward(302_000)
  await expect(page.getByText('00:00')).toBeVisible()
  await page.getByRole('button', { name: '确认支付' }).tap()
  await expect(page.getByText('支付超时，请重新下单支付！')).toBeVisible()
})

for (const [who, as, from, to] of [
  ['a member who pays for a newcomer is back at the application', 10000002, '&from=push&applyId=E10000011', /push\?applyId=E10000011$/],
  ['an applicant who is certified already comes home', 10000002, '&from=apply', /homePage$/],
  ['an applicant says who they are', 10000021, '&from=apply', /identityAnth\?toCenter=1$/],
] as const)
  test(`the fee is paid: ${who}`, async ({ open, page }) => {
    await open(`/servicepay?appId=wx1&package=9&orderAmount=338&outTradeNo=T9${from}`, { as, device: 'messenger' })
    await pay(page)
    await expect(page).toHaveURL(to)
  })

test('orders that a link names are placed and paid; every way out leads to the order list', async ({ open, phone, page, sandbox }) => {
  const item = encodeURIComponent(JSON.stringify({ orderNo: '250618100534', discount: 0, receiverName: '李建国' }))
  await open(`/onlinePaymentView?item=${item}&goodsDesc=x&orderAmount=0.01&orderCount=1&goodsPieces=2`, { as: 10000004, device: 'messenger' })
  // the order's own sum, whatever the link says
  await expect(page.getByText('￥41.2')).toBeVisible()
  await phone.set({ payment: 'absent' })
  await pay(page)
  await expect(page.getByText('支付失败,请稍后再试')).toBeVisible()
  await phone.set({ payment: 'paid' })
  await pay(page)
  await heading(page, '我的订单')
  expect(sandbox.received('POST /api/order/place').map(({ body }) => JSON.parse(body) as unknown)).toEqual(
    Array(2).fill({ orderNo: '250618100534', discount: 0, tradeType: 1, orderAmount: '41.2', orderCount: '1', goodsPieces: '2' }))
})
