import type { Page } from '@playwright/test'
import { expect, test } from '../journey'
import { choose } from './choose'

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).filter({ visible: true }).first().tap()
const said = (page: Page, text: string) => expect(page.getByText(text, { exact: true }).filter({ visible: true })).toBeVisible()

async function gather(page: Page, goods: string) {
  await page.getByPlaceholder('搜索商品').fill(goods)
  await tap(page, '搜索')
  await expect(page.getByRole('heading', { name: goods })).toHaveCount(1)
  const badge = page.locator('.van-badge')
  const before = (await badge.count()) ? Number(await badge.textContent()) : 0
  await tap(page, '加购')
  await expect(badge).toHaveText(String(before + 1))
}

async function fillAddress(page: Page, receiver: string) {
  await page.getByText('请填写收货地址').tap()
  await expect(page.getByLabel('收件人')).toBeVisible()
  // the phone has ended the page while the member looked the address up elsewhere
  await page.reload()
  await page.getByLabel('收件人').fill(receiver)
  await page.getByLabel('手机号').fill('139 0000 5678')
  await page.getByText('请选择省市区').tap()
  for (const name of ['江苏省', '苏州市', '吴中区']) await page.getByRole('menuitemradio', { name }).tap()
  await page.getByLabel('详细地址').fill('东山镇莫厘路21号')
  await tap(page, '提交')
  await tap(page, '确认')
}

test('a coupon is taken, its cart filled until it counts, and the order paid to another address', async ({ open, phone, sandbox }) => {
  const page = await open('/discountCoupon', { as: 10000005 })
  await tap(page, '领取')
  await said(page, '领取成功')
  await tap(page, '去使用')

  await gather(page, '台农小芒果 5斤装')
  await gather(page, '普罗旺斯西红柿 5斤装')
  await said(page, '还差54.50元,可享满100减10优惠券')
  await expect(page.getByRole('button', { name: '去支付' })).toBeDisabled()
  await gather(page, '六鳌蜜薯 红薯 5斤装')
  await tap(page, '购物车，3件')
  const more = (row: number) => page.locator('.van-stepper__plus').nth(row).tap()
  await more(1)
  await more(2)
  await expect(page.getByText('可享满100减10优惠券，优惠10元').last()).toBeVisible()
  await page.getByRole('button', { name: '去支付' }).last().tap()

  await fillAddress(page, '王建国')
  await said(page, '共5件商品')
  // whoever looks into the cart once more types nothing twice
  await page.goBack()
  await page.getByRole('button', { name: '去支付' }).filter({ visible: true }).last().tap()
  await expect(page.getByText('王建国 13900005678')).toBeVisible()
  await said(page, '共5件商品')

  // which coupons hold depends on the address, but nobody reads it off the page's own
  await page.getByText('优惠券：').tap()
  await expect(page.getByRole('checkbox', { checked: true })).toBeVisible()
  expect(decodeURIComponent(page.url())).not.toContain('莫厘路')
  expect(JSON.parse(sandbox.received('POST /api/coupon/goodsCouponList')[0]!.body)).toMatchObject({ address: '江苏省苏州市吴中区东山镇莫厘路21号' })
  await tap(page, '确定')
  await phone.connect('4g')
  await tap(page, '在线支付')
  await expect.poll(async () => (await phone.launched())[0]).toMatch(/\?timeStamp=\d+&orderAmount=90&package=/)
  expect(JSON.parse(sandbox.received('POST /api/coupon/commitOrder')[0]!.body)).toMatchObject({
    address: '江苏省苏州市吴中区东山镇莫厘路21号', receiverName: '王建国', receiverPhone: '13900005678', tradeType: 2,
    paymentAmount: 90, totalRolePrice: 100, startToUse: 0, useCoupon: true, userCouponId: 110000005,
  })

  // the money went through in the mini program: the coupon is used, and both screens of the order lie behind
  await phone.resume()
  await expect(page).toHaveURL(/discountCoupon$/)
  await said(page, '支付成功')
  await page.getByRole('tab', { name: '已使用' }).tap()
  await said(page, '满100减10')
})

test('a distributor who has paid in the messenger sees the order; going back doesn\'t lead to paying again', async ({ open, phone, sandbox }) => {
  const page = await open('/discountCoupon', { as: 10000002 })
  await tap(page, '去使用')
  await gather(page, '阳山水蜜桃 单果250克以上 12枚')
  await gather(page, '阳山水蜜桃 单果250克以上 12枚')
  await page.getByRole('button', { name: '去支付' }).last().tap()
  await tap(page, '在线支付')
  await expect(page.getByRole('heading', { name: '我的订单' })).toBeVisible()
  await expect(page.getByRole('tab', { name: /^待处理/, selected: true })).toBeVisible()
  expect(sandbox.received('POST /api/order/cancelPlace')).toEqual([])
  await phone.pressBack()
  await expect(page).toHaveURL(/discountCoupon$/)
})

test('a cart that was paid isn\'t paid again, although the server hears of it later', async ({ open, phone, sandbox }) => {
  const page = await open('/discountCoupon', { as: 10000002 })
  await tap(page, '去使用')
  await gather(page, '阳山水蜜桃 单果250克以上 12枚')
  await gather(page, '阳山水蜜桃 单果250克以上 12枚')
  const hear = sandbox.late('POST sandbox/paid')
  const pay = async () => {
    await page.getByRole('button', { name: '去支付' }).last().tap()
    await tap(page, '在线支付')
  }
  await pay()
  await expect(page.getByRole('heading', { name: '我的订单' })).toBeVisible()
  await phone.pressBack()
  await tap(page, '去使用')
  await pay()
  await expect(page.getByText('正在核对下单结果')).toBeVisible()
  hear()
  await expect(page.getByRole('heading', { name: '我的订单' })).toBeVisible()
  expect(await phone.paid()).toHaveLength(1)
})

test('what an order\'s payment has taken off isn\'t taken off a cart, too, before the server has heard of it', async ({ open, page, sandbox }) => {
  await open('/order', { as: 10000002 })
  sandbox.late('POST sandbox/paid')
  await choose(page, '250618100537')
  await expect(page.getByText('合计：￥93.26')).toBeVisible()
  await tap(page, '确认支付')
  await tap(page, '确认')
  await expect(page.getByRole('heading', { name: '我的订单' })).toBeVisible()
  await page.evaluate(() => void (location.hash = '/discountCoupon'))
  await tap(page, '去使用')
  await gather(page, '阳山水蜜桃 单果250克以上 12枚')
  await gather(page, '阳山水蜜桃 单果250克以上 12枚')
  await page.getByRole('button', { name: '去支付' }).last().tap()
  await said(page, '未选择任何优惠券')
  await expect(page.getByText('合计：￥114.26')).toBeVisible()
  await expect(page.getByText('Velstar抵扣')).toHaveCount(0)
})

test('what costs nothing is ordered with a code, and once, although the answer was lost', async ({ open, sandbox }) => {
  const page = await open('/discountCoupon', { as: 10000004 })
  await page.getByText('老友立减25').locator('xpath=ancestor::*[contains(@class, "ticket")]').getByRole('button', { name: '去使用' }).tap()
  await gather(page, '砀山酥梨 5斤装')
  await tap(page, '去支付')
  await fillAddress(page, '周小满')
  await said(page, '共1件商品')
  sandbox.lose('POST /api/coupon/commitOrder')
  await tap(page, '在线支付')
  await page.getByLabel('验证码').fill('123456')
  await expect(page.getByRole('heading', { name: '支付成功' }).first()).toBeVisible()
  await tap(page, '完成')
  await page.getByRole('tab', { name: '已提交' }).tap()
  await said(page, '周小满 13900005678')
  expect(sandbox.received('POST /api/coupon/commitOrder')).toHaveLength(1)
})

test('in the messenger\'s browser a cart is paid there; where it can\'t be, the cart stays and the app is named', async ({ open, phone, sandbox }) => {
  const page = await open('/discountCoupon', { as: 10000002, device: 'messenger' })
  await tap(page, '去使用')
  await gather(page, '阳山水蜜桃 单果250克以上 12枚')
  await gather(page, '阳山水蜜桃 单果250克以上 12枚')
  await page.getByRole('button', { name: '去支付' }).last().tap()
  const cashier = sandbox.stores.cartCashier
  const app = page.getByText(/请在Velmora App中支付/)

  sandbox.refuse('POST /api/coupon/commitOrder', 'E001', '不支持的支付方式')
  await tap(page, '在线支付')
  await expect(app).toContainText('不支持的支付方式')
  cashier.onlyApp = true
  await tap(page, '在线支付')
  await expect(app).toContainText('微信里不能支付这个购物车')
  await expect.poll(() => sandbox.received('POST /api/order/cancelPlace')).toHaveLength(1)
  expect(await phone.paid()).toEqual([])

  cashier.onlyApp = false
  await tap(page, '在线支付')
  await expect(page.getByRole('heading', { name: '我的订单' })).toBeVisible()
  expect(await phone.paid()).toHaveLength(1)
})

test('whoever leaves while an order that costs nothing is placed hears that it was', async ({ open, phone, sandbox }) => {
  const page = await open('/discountCoupon', { as: 10000004 })
  await page.getByText('老友立减25').locator('xpath=ancestor::*[contains(@class, "ticket")]').getByRole('button', { name: '去使用' }).tap()
  await gather(page, '砀山酥梨 5斤装')
  await tap(page, '去支付')
  await fillAddress(page, '周小满')
  await said(page, '共1件商品')
  const answer = sandbox.hold('POST /api/coupon/commitOrder')
  await tap(page, '在线支付')
  await page.getByLabel('验证码').fill('123456')
  await expect.poll(() => sandbox.received('POST /api/coupon/commitOrder')).toHaveLength(1)
  await phone.pressBack()
  await expect(page.getByLabel('验证码')).toBeHidden()
  await phone.pressBack()
  await expect(page.getByPlaceholder('搜索商品')).toBeVisible()
  answer()
  await said(page, '支付成功')
})
