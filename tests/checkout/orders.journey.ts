import type { Page } from '@playwright/test'
import { expect, test } from '../journey'
import { choose } from './choose'

const peach = '250618100537'
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).filter({ visible: true }).last().tap()
const method = (page: Page, name: string | RegExp) => page.getByRole('radio', { name }).tap()
const heading = (page: Page, name: string) => expect(page.locator('header').getByRole('heading', { name })).toBeVisible()
const json = (received: { body: string }[]) => received.map(({ body }) => JSON.parse(body) as Record<string, unknown>)

test('the wallet pays what is shown, once, also when the answer is lost on its way', async ({ open, sandbox }) => {
  const page = await open('/order', { as: 10000002 })
  await page.getByRole('tab', { name: '待处理' }).tap()
  const payFirst = async () => {
    await page.getByRole('article').first().getByRole('button', { name: '在线支付' }).tap()
    await tap(page, '确认')
  }
  await payFirst()
  await expect(page.getByText('合计：￥93.26')).toBeVisible()
  await method(page, '余额钱包(剩余￥3207.80)')
  await tap(page, '确认支付')
  await expect(page.getByText('验证码发送成功')).toBeVisible()
  await page.getByLabel('验证码').fill('111111')
  await tap(page, '确认支付')
  await expect(page.getByText('验证码不正确')).toBeVisible()

  // booked, but neither the answer nor the question what became of it gets through
  sandbox.lose('POST /api/yst/foreignPay')
  sandbox.break('GET /order/getNew')
  await page.getByLabel('验证码').fill('123456')
  await tap(page, '确认支付')
  await expect(page.getByText('还不知道付款有没有成功')).toBeVisible()
  await tap(page, '稍后再说')
  // the app starts anew, and the member pays once more
  await page.reload()
  await method(page, /余额钱包/)
  await tap(page, '确认支付')
  await heading(page, '支付成功')
  await expect(page.getByRole('paragraph').getByText('￥93.26')).toBeVisible()

  expect(sandbox.received('POST /api/yst/foreignPay')).toHaveLength(2)
  expect(sandbox.received('POST /api/order/cancelPlace')).toHaveLength(0)
  expect(json(sandbox.received('POST /api/order/place'))).toEqual([{
    orderNo: peach, goodsId: 1001, commitFromPeopleId: expect.any(Number), orderNos: [], orderAmount: 116, discount: 1.74, starsToUse: 11, orderCount: 1, goodsPieces: 2,
    userCouponId: 110000002, useCoupon: true, app: 'APP', tradeType: 12,
  }])
  await tap(page, '完成')
  await page.getByRole('tab', { name: '待处理' }).tap()
  await expect(page.getByRole('tab', { name: '待处理(23)' })).toBeVisible()
  await payFirst()
  await expect(page.getByText('余额钱包(剩余￥3114.54)')).toBeVisible()
})

test('reading the code elsewhere disturbs nothing; a closed sheet gives up what it placed, even if the answer comes later', async ({ open, phone, sandbox }) => {
  const page = await open('/order', { as: 10000002 })
  await choose(page, peach)
  await method(page, /余额钱包/)
  await tap(page, '确认支付')
  await expect(page.getByText('验证码已发送至138****0002')).toBeVisible()
  await phone.leave()
  await phone.resume()
  await page.getByLabel('验证码').fill('1234')
  const released = () => sandbox.received('POST /api/order/cancelPlace').map(({ body }) => body)
  expect(released()).toEqual([])
  await phone.pressBack()
  await expect.poll(released).toEqual([expect.stringMatching(/^T\d{18}$/)])
  await expect(page.getByText('请输入短信验证码')).toBeHidden()

  const answer = sandbox.hold('POST /api/order/place')
  await tap(page, '确认支付')
  await expect.poll(() => sandbox.received('POST /api/order/place')).toHaveLength(2)
  await phone.pressBack()
  await expect(page.getByText('请输入短信验证码')).toBeHidden()
  expect(released()).toHaveLength(1)
  answer()
  await expect.poll(released).toHaveLength(2)
  await heading(page, '在线支付')

  // nor does a page that ends leave anything behind
  await tap(page, '确认支付')
  await expect(page.getByText('验证码已发送至138****0002')).toBeVisible()
  await page.reload()
  await expect.poll(released).toHaveLength(3)
})

test('while the wallet pays, nothing else pays for the same order; its late answer says nothing about other orders', async ({ open, phone, sandbox }) => {
  const page = await open('/order', { as: 10000002 })
  await choose(page, peach)
  await method(page, /余额钱包/)
  await tap(page, '确认支付')
  await expect(page.getByText('验证码已发送至138****0002')).toBeVisible()
  await page.getByLabel('验证码').fill('123456')
  const answer = sandbox.hold('POST /api/yst/foreignPay')
  await tap(page, '确认支付')
  await expect.poll(() => sandbox.received('POST /api/yst/foreignPay')).toHaveLength(1)
  await phone.pressBack()
  await expect(page.getByText('请输入短信验证码')).toBeHidden()
  await expect(page.locator('.van-button--loading').filter({ visible: true })).toHaveCount(1)

  await phone.pressBack()
  await heading(page, '我的订单')
  await choose(page, '250618100530')
  await expect(page.getByRole('button', { name: '确认支付' }).filter({ visible: true })).toBeEnabled()
  answer()
  await expect(page.getByText('支付成功')).toBeVisible()
  await heading(page, '在线支付')
  expect(sandbox.received('POST /api/order/cancelPlace')).toEqual([])
})

test('a payment cancelled in the messenger is released; one that succeeds leaves the checkout', async ({ open, phone, sandbox }) => {
  const page = await open('/order', { as: 10000002 })
  const pay = async () => {
    await choose(page, peach)
    await tap(page, '确认支付')
    await tap(page, '确认')
  }
  await phone.set({ payment: 'cancelled' })
  await pay()
  await expect(page.getByText('支付失败')).toBeVisible()
  await heading(page, '我的订单')
  const [{ prepayid }] = (await phone.paid()).map((statement) => JSON.parse(statement)) as [{ prepayid: string }]
  await expect.poll(() => sandbox.received('POST /api/order/cancelPlace').map(({ body }) => `wx-${body}`)).toEqual([prepayid])

  await phone.set({ payment: 'absent' })
  await pay()
  await expect(page.getByText('当前环境不支持微信支付')).toBeVisible()
  await expect.poll(() => sandbox.received('POST /api/order/cancelPlace')).toHaveLength(2)
  await tap(page, '确定')

  await phone.set({ payment: 'paid' })
  await pay()
  await heading(page, '我的订单')
  expect(sandbox.received('POST /api/order/cancelPlace')).toHaveLength(2)
})

test('who has paid pays once, and spends coupon and Velstar once, although the server hears of it later', async ({ open, phone, sandbox }) => {
  const page = await open('/order', { as: 10000002 })
  const hear = sandbox.late('POST sandbox/paid')
  await choose(page, peach)
  await tap(page, '确认支付')
  await tap(page, '确认')
  await heading(page, '我的订单')
  expect(await phone.paid()).toHaveLength(1)

  // as many peaches, for somebody else
  await choose(page, '250618100512')
  await expect(page.getByText('合计：￥114.26')).toBeVisible()
  await expect(page.getByText('Velstar抵扣')).toHaveCount(0)
  await page.getByText('未选择任何优惠券').tap()
  await expect(page.getByText('新鲜见面礼')).toBeVisible()
  await expect(page.getByText('满100减10')).toHaveCount(0)
  await phone.pressBack()
  await heading(page, '在线支付')
  await phone.pressBack()
  await heading(page, '我的订单')

  await choose(page, peach)
  await tap(page, '确认支付')
  await tap(page, '确认')
  await expect(page.getByText('正在核对付款结果')).toBeVisible()
  hear()
  await heading(page, '支付成功')
  expect(sandbox.received('POST /api/order/place')).toHaveLength(1)
})

test('where the page is loaded anew while the messenger pays, nobody pays again without having looked there', async ({ open, phone, sandbox }) => {
  const page = await open('/order', { as: 10000002 })
  const pay = async () => {
    await choose(page, peach)
    await tap(page, '确认支付')
    await tap(page, '确认')
  }
  await phone.set({ payment: 'silent' })
  await pay()
  await expect(page.getByText(/还没有收到付款结果/)).toBeVisible()
  await page.reload()
  await phone.pass(0.1)
  // nor is the order cancelled unawares
  await page.goto(page.url().replace(/#.*/, '#/order'))
  await page.getByRole('tab', { name: '待处理' }).tap()
  await page.getByRole('article').first().getByRole('button', { name: '取消订单' }).tap()
  await expect(page.getByRole('dialog')).toContainText('上次付款还没有结果')
  await tap(page, '保留订单')
  await phone.set({ payment: 'paid' })
  await pay()
  await expect(page.getByText('上次付款扣款了吗？')).toBeVisible()
  // a look at the bill, as they are told to
  await phone.leave()
  await phone.resume()
  await tap(page, '已扣或不清楚')
  expect(sandbox.received('POST /api/order/place')).toHaveLength(1)

  await tap(page, '确认支付')
  await tap(page, '确认')
  await tap(page, '没扣款，继续')
  await expect(page.getByText('支付成功')).toBeVisible()
  // nor does the first one take any money later
  expect(sandbox.received().map(({ path }) => path).filter((path) => /order.(place|cancelPlace)$/.test(path))).toEqual(
    ['/api/order/place', '/api/order/cancelPlace', '/api/order/place'])
})

test('where the messenger\'s browser never says how a payment ended, the member can go on, and pays once', async ({ open, phone, sandbox }) => {
  const page = await open('/order', { as: 10000002, device: 'messenger' })
  await choose(page, peach)
  await phone.set({ payment: 'silent' })
  await tap(page, '确认支付')
  await tap(page, '确认')
  await expect(page.getByText('还没有收到付款结果')).toBeVisible()
  await phone.set({ payment: 'paid' })
  await tap(page, '确认支付')
  await tap(page, '确认')
  await expect(page.getByText('上次付款扣款了吗？')).toBeVisible()
  expect(sandbox.received('POST /api/order/place')).toHaveLength(1)
  await tap(page, '没扣款，继续')
  await heading(page, '支付成功')
  expect(sandbox.received('POST /api/order/cancelPlace')).toHaveLength(1)
  expect(sandbox.received('POST /api/order/place')).toHaveLength(2)
})

test('the chosen order is paid without a coupon, although others were ticked while the app was away', async ({ open, page, phone, sandbox }) => {
  await open('/order', { as: 10000002 })
  await choose(page, peach)
  await page.getByText('￥-10').tap()
  await page.getByRole('checkbox', { name: '满100减10' }).tap()
  await phone.leave()
  await page.evaluate(() => void (localStorage.SELECT_ORDER = '["250618100530","250618100515"]'))
  await phone.resume()
  await tap(page, '确定')
  await expect(page.getByText('未选择任何优惠券')).toBeVisible()
  await page.getByRole('checkbox', { name: 'Velstar抵扣' }).tap()
  await expect(page.getByText('合计：￥114.26')).toBeVisible()
  await phone.connect('4g')
  await method(page, '支付宝支付')
  await tap(page, '确认支付')
  await tap(page, '确认')
  await heading(page, '我的订单')

  const [sent] = json(sandbox.received('POST /api/order/place'))
  expect(sent).toMatchObject({ orderNo: peach, orderNos: [], starsToUse: 0, deduction: false, tradeType: 17 })
  expect(sent).not.toHaveProperty('userCouponId')
  expect(await phone.paid()).toEqual([expect.stringContaining('out_trade_no=T')])
})

test('whoever keeps coupon and Velstar pays with neither, also where the page was loaded anew meanwhile', async ({ open, page, sandbox }) => {
  await open('/order', { as: 10000002 })
  await choose(page, peach)
  await page.getByText('￥-10').tap()
  await page.getByRole('checkbox', { name: '满100减10' }).tap()
  await tap(page, '确定')
  const priced = page.waitForResponse(/order\/prePlace/)
  await page.getByRole('checkbox', { name: 'Velstar抵扣' }).tap()
  await priced
  await expect(page.getByText('合计：￥114.26')).toBeVisible()
  await page.reload()
  await expect(page.getByText('未选择任何优惠券')).toBeVisible()
  await expect(page.getByText('合计：￥114.26')).toBeVisible()
  await tap(page, '确认支付')
  await tap(page, '确认')
  await heading(page, '我的订单')
  const [sent] = json(sandbox.received('POST /api/order/place'))
  expect(sent).toMatchObject({ starsToUse: 0, deduction: false })
  expect(sent).not.toHaveProperty('userCouponId')
})

test('on iPhones the coupons lead back to the checkout, also where the page was loaded anew among them', async ({ open, page }) => {
  await open('/order', { as: 10000002, device: 'messenger' })
  await choose(page, peach)
  await page.getByText('￥-10').tap()
  await expect(page.getByRole('checkbox', { name: '满100减10' })).toBeVisible()
  await page.reload()
  await page.evaluate(() => Object.defineProperty(navigator, 'userAgent', { value: 'iPhone MicroMessenger' }))
  await tap(page, '确定')
  await expect(page.getByText('合计：￥93.26')).toBeVisible()
})

test('a shopkeeper pays nothing with a code alone, and the rest in the mini program or at the cashier in Alipay', async ({ open, phone, sandbox }) => {
  const page = await open('/order', { as: 10000004 })
  await choose(page, '250617100489')
  // it would take off more than there is to pay: only whoever chooses it spends it on this
  await page.getByText('未选择任何优惠券').tap()
  await page.getByRole('checkbox', { name: /老友立减25/ }).tap()
  await expect(page.getByText('已选优惠，共抵扣￥16.5')).toBeVisible()
  await tap(page, '确定')
  await tap(page, '确认支付')
  await page.getByLabel('验证码').fill('123456')
  await heading(page, '支付成功')
  await tap(page, '完成')

  const payIn = async (app: string, ...orderNos: string[]) => {
    await choose(page, ...orderNos)
    await method(page, app)
    await tap(page, '确认支付')
    await tap(page, '确认')
  }
  await payIn('微信支付', '250618100534', '250618100516')
  await expect.poll(async () => (await phone.launched())[0]).toMatch(
    /^pages\/buy\/allinpay\/allinpay\?timeStamp=\d+&package=prepay_id=wx-T\d+&orderAmount=90.7&paySign=signed&appId=\w+&outTradeNo=T\d+&signType=MD5&nonceStr=velmora&goodsDesc=[^&]+&peopleId=10000004$/)
  await phone.resume()
  await heading(page, '我的订单')
  // before the member has looked at anything else
  await expect(page.getByText('支付成功')).toBeVisible({ timeout: 2500 })
  await payIn('支付宝支付', '250617100471')
  await expect.poll(async () => (await phone.opened())[0]).toMatch(/^alipays:\/\/platformapi\/startapp\?appId=2021000000000002&/)
  await phone.resume()
  await heading(page, '我的订单')
  await expect(page.getByText('支付成功')).toBeVisible()
  expect(sandbox.received('POST /api/order/cancelPlace')).toEqual([])
})

test('in the messenger\'s browser goods from abroad are paid there, for the payer whose identity was verified', async ({ open, phone, page, sandbox }) => {
  await open('/import?id=5001&goodsType=1', { as: 10000004, device: 'messenger' })
  await page.getByLabel('收件信息').fill('浙江省杭州市余杭区良渚街道玉鸟路8号，陈桂芳，13800001234，1')
  await tap(page, '导入')
  await tap(page, '查看订单')
  await page.getByRole('article').filter({ hasText: '车厘子' }).getByRole('button', { name: '在线支付' }).tap()
  await tap(page, '确认')
  const known = page.getByText(/^\d\d\*{11}/)
  const number = await known.textContent()

  await page.getByText('修改', { exact: true }).tap()
  await page.getByLabel('真实姓名').fill('nobody')
  await page.getByLabel('身份证号').fill('110101199003071233')
  await tap(page, '保存')
  await expect(page.getByText('姓名与身份证号不一致')).toBeVisible()
  await phone.pressBack()
  await expect(known).toHaveText(number!)

  await expect(page.getByRole('radio', { name: '支付宝支付' })).toHaveCount(0)
  await method(page, '微信支付')
  await tap(page, '确认支付')
  await tap(page, '确认')
  await heading(page, '支付成功')
  const [sent] = json(sandbox.received('POST /api/order/place'))
  expect(sent).toMatchObject({ tradeType: 1, payName: expect.not.stringContaining('nobody') as unknown })
  expect(await page.evaluate(() => localStorage.queryOrderPay as string)).not.toContain(String(sent!.payIdNo))
})
