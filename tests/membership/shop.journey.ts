import { expect, test } from '../journey'
import { Person } from '../person'

test('a member shares the own shop, and a visitor orders there', async ({ open, page, phone, sandbox, browser }) => {
  // without the link nothing is copied: the tap asks for it again
  sandbox.break('GET /api/cheerful/encryption')
  const me = new Person(await open('/yueEnjoy', { as: 10000002 }))
  await me.taps('邀请好友')
  await me.taps('复制链接')
  await me.sees('复制成功')
  const [link = ''] = await phone.copied()
  const invitation = new URL(link).searchParams.get('peopleId')!
  expect(invitation).toMatch(/\+.*\/.*=/)

  const visitor = await open(new URL(link).pathname + new URL(link).search, { on: await browser.newPage() })
  const guest = new Person(visitor)
  const more = (name: RegExp) => visitor.getByLabel(name).getByRole('button').last()
  const fillsInAddress = async () => {
    await guest.taps('请填写收货地址')
    await guest.types('收件人', '王芳')
    await guest.types('手机号', '139 0000 0001')
    await guest.taps('请选择省市区', '浙江省', '杭州市', '西湖区')
    await guest.types('详细地址', '文三路1号2幢301室')
    await guest.taps('确认')
  }
  await guest.sees('林记鲜果的rozi邀请')
  await guest.taps('选好了')
  await guest.sees('请选择需要购买的商品')
  await more(/^夏至鲜果礼盒/).tap()
  // one gift box at most
  await expect(more(/^rozi专区/)).toBeDisabled()
  await more(/^云南香蕉/).tap()
  await more(/^云南香蕉/).tap()
  await guest.sees('198.00')

  // what can't be priced is kept
  sandbox.break('POST /api/cheerful/order/list')
  await guest.taps('选好了')
  await guest.sees('请填写收货地址', '微信号：linji_fruit')
  await visitor.goBack()
  await guest.sees('198.00')
  await guest.taps('选好了')
  await fillsInAddress()
  await guest.sees('王芳 13900000001', '浙江省杭州市西湖区文三路1号2幢301室')

  await more(/^云南香蕉/).tap()
  await guest.sees('212.05')
  sandbox.stores.shopOffers[2]!.price = 13
  await guest.taps('提交订单', '确认')
  await guest.sees('208.90')
  sandbox.lose('POST /api/cheerful/order/save')
  await guest.taps('提交订单', '确认')
  await guest.sees(/请向林记鲜果确认，再决定是否重新提交/)
  await guest.taps('确认')

  // a page that was loaded anew still says that the order may be there already, and nobody picks or types anything again
  await visitor.reload()
  await guest.taps('去选购', '选好了')
  await guest.sees('王芳 13900000001')
  await guest.taps('提交订单')
  await guest.sees(/请先向林记鲜果确认没有收到订单/)
  // the first order came to nothing
  for (const one of sandbox.stores.orders.all()) if (one.receiverPhone === '13900000001') one.lapsed = 'cancelled'
  await guest.taps('确认')
  await guest.sees('订单提交成功', '请及时转账')
  await guest.taps('确认')
  await guest.sees('林记鲜果的rozi邀请')
  await expect(visitor.getByText('选好了')).toHaveCount(0)

  const [last] = sandbox.received('POST /api/cheerful/order/save').slice(-1)
  expect(JSON.parse(last!.body)).toMatchObject({
    peopleIdEncryption: invitation, totalPrice: 208.9, totalPieces: 4, receivingInfo: { receiverName: '王芳', cityName: '杭州市', areaName: '西湖区' },
  })
  expect(visitor.url()).not.toContain('王芳')
  await page.reload()
  await me.taps('我的邀请 >')
  await me.sees('订单件数:4件')
})

test('who orders in a shop is told what is sold out', async ({ open, sandbox }) => {
  const invitation = Buffer.from([0xfb, 0xef, 0xbf, ...Buffer.from('10000002')]).toString('base64')
  const guest = new Person(await open(`/goodsImport?peopleId=${encodeURIComponent(invitation)}`))
  await guest.page.getByLabel(/^云南香蕉/).getByRole('button').last().tap()
  await guest.taps('选好了', '请填写收货地址')
  await guest.types('收件人', '王芳')
  await guest.types('手机号', '13900000001')
  await guest.taps('请选择省市区', '浙江省', '杭州市', '西湖区')
  await guest.types('详细地址', '文三路1号')
  await guest.taps('确认')
  await guest.sees('王芳 13900000001')
  sandbox.stores.goods.get(1103).stock = 0
  const priced = sandbox.received('POST /api/cheerful/order/list').length
  await guest.taps('提交订单', '确认')
  await guest.sees(/库存不足/)
  await expect.poll(() => sandbox.received('POST /api/cheerful/order/list').length).toBe(priced + 1)
})

test('who orders for 388 yuan by an invitation can join without a fee, once that is paid for', async ({ open, sandbox }) => {
  const invitation = Buffer.from([0xfb, 0xef, 0xbf, ...Buffer.from('10000002')]).toString('base64')
  const guest = new Person(await open(`/goodsImport?peopleId=${encodeURIComponent(invitation)}`))
  for (let i = 0; i < 9; i++) await guest.page.getByLabel(/麒麟/).getByRole('button').last().tap()
  await guest.taps('选好了', '请填写收货地址')
  await guest.types('收件人', '王芳')
  await guest.types('手机号', '13900000001')
  await guest.taps('请选择省市区', '浙江省', '杭州市', '西湖区')
  await guest.types('详细地址', '文三路1号')
  await guest.taps('确认', '提交订单', '确认')
  await guest.sees('订单提交成功')
  await guest.taps('确认')
  const made = sandbox.stores.orders.all()
  made[0]!.payment = made.find(({ payment }) => payment)!.payment
  await guest.page.evaluate(() => void (location.hash = '#/login'))
  await guest.taps('手机号登录')
  await guest.page.getByPlaceholder('请输入手机号').fill('13900000001')
  await guest.taps('获取验证码')
  await guest.sees(/^5\d秒$/)
  await guest.page.getByPlaceholder('请输入验证码').fill('123456')
  await guest.page.getByRole('checkbox').tap()
  await guest.page.getByRole('button', { name: '登录', exact: true }).tap()
  await expect(guest.page).toHaveURL(/enjoyApplysubmit$/)
  await guest.sees('欢迎加入Velmora, 请填写资料')
})
