import type { Page } from '@playwright/test'
import type { Sandbox } from '../sandbox/server'
import { expect, test } from './journey'
import { Person } from './person'

const [distributor, staff] = [10000002, 10000001]
const ye = { phone: '13912345678', name: '小叶鲜果', realName: '叶小青', idNo: '330199199003071256' }
const xu = { phone: '13912340000', name: '许妈妈果园', realName: '许静', idNo: '330106199103071233' }
const melon = '麒麟西瓜'
const customers = [
  '陈桂芳,13800001234', '王建国,13900005678', '李秀英,13700001111', '赵国强,13600002222', '孙丽,13500003333',
  '周敏,13400004444', '吴芳,13300005555', '郑伟,13200006666', '冯雪,13100007777', '蒋兰,15800008888',
]
const orderLines = (pieces: number) => customers.map((one, i) => `浙江省杭州市西湖区文三路${i + 1}号,${one},${pieces}`).join('\n')

/** Somebody who closes what pops up before they go on. */
async function somebody(page: Page) {
  const popUp = page.locator('.pop-ups').filter({ visible: true })
  // one that opens as they leave is gone with its screen
  await page.addLocatorHandler(popUp, () => page.getByRole('button', { name: '关闭', exact: true }).filter({ visible: true }).last().tap({ timeout: 2000 }).catch(() => undefined))
  return new Person(page)
}

/** The code of the poster that was made last. */
const posterCode = (sandbox: Sandbox, page: Page) =>
  new URL(`/servers/main/wx/scan${sandbox.received('GET /wx/createQrcode').at(-1)!.search}`, page.url()).href

/** scans a code, signs in, fills in the form that comes by itself, and pays */
async function joins(me: Person, code: string, { phone, name, realName, idNo }: typeof ye) {
  await me.page.goto(code)
  await me.taps('接受邀请，去登录', '手机号登录')
  await me.types('请输入手机号', phone)
  await me.taps('获取验证码')
  await me.sees('验证码发送成功')
  await me.types('请输入验证码', '123456')
  await me.page.getByRole('checkbox').tap()
  await me.taps('登录')
  await me.sees('欢迎加入Velmora, 请填写资料', '线上')
  await expect(me.page.getByLabel('手机号')).toHaveValue(phone)
  await me.types('昵称', name)
  await me.types('微信号', `wx${phone}`)
  await me.taps('获取验证码')
  await me.sees(/^5\d秒$/)
  await me.types('验证码', '123456')
  await me.taps('请选择省市区', '浙江省', '杭州市', '西湖区')
  await me.types('详细地址', '文三路9号')
  await me.taps('我已阅读并同意', '在线支付', '确认')
  await me.sees('入驻保证金', '￥388')
  await me.taps('确认支付', '确认', '知道了')
  // the page that was a visitor's a moment ago, also for whoever leaves this for later
  await me.page.goBack()
  await me.sees(/^掌柜价/)
  await me.page.goForward()
  await me.types('真实姓名', realName)
  await me.types('证件号码', idNo)
  await me.taps('完成认证')
  await me.sees(/^掌柜价/)
}

async function imports(me: Person, goods: string, pieces: number) {
  await me.taps('瓜类')
  await me.card(goods).taps('导入订单')
  await me.types('收件信息', orderLines(pieces))
  await me.sees('待导入10条')
  await me.taps('导入')
  await me.sees('成功导入10条')
  await me.taps('查看订单')
}

/** opens the app on another day, and there the personal centre */
async function comesBack(me: Person, sandbox: Sandbox, time: string) {
  sandbox.world.setNow(time)
  await me.page.goto(new URL('/', me.page.url()).href)
  await me.taps('我的')
}

async function claims(me: Person, received: string, bad: string) {
  await me.taps('理赔件售后(已收到货)', '全选', /^售后原因/, '坏果')
  await me.types('共收到', received)
  await me.types('其中坏果', bad)
  await me.taps(/^希望处理结果/, '退款')
  const chooser = me.page.waitForEvent('filechooser')
  await me.taps(/^添加照片/)
  await (await chooser).setFiles({ name: '坏果.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('photo') })
  await me.sees('查看第1张')
  await me.taps('提交', '确认')
  await me.sees('提交成功', '售后中')
}

test('a poster brings somebody in, who learns, takes the first orders, and has a claim settled', async ({ open, sandbox, browser }) => {
  test.slow()
  sandbox.world.setNow('2023-01-05 09:41:00')
  const lin = await somebody(await open('/', { as: distributor }))
  await lin.taps('我的', '邀请入驻', '推荐通道去邀约')
  await lin.sees('扫码成为掌柜')
  await joins(await somebody(await open('/', { on: await browser.newPage(), device: 'messenger' })), posterCode(sandbox, lin.page), ye)
  const { peopleId } = sandbox.stores.people.byPhone(ye.phone)!

  // the first lesson, and its points
  const me = await somebody(await open('/', { on: await browser.newPage(), as: peopleId }))
  await me.page.clock.install()
  await me.taps('我的')
  await me.sees('正式掌柜')
  await me.taps(/Velmo学院$/, '第一课：认识Velmo，从下第一单开始')
  await me.sees('点击完成学习')
  await me.page.clock.runFor(40_000)
  await me.taps('点击完成学习')
  await me.sees('课程成功学习，获得奖励5积分')
  await me.taps('返回', '积分记录')
  await me.sees('积分值5', '《第一课：认识Velmo，从下第一单开始》课程已学完')

  // the first orders, which the distributor pays
  await me.taps('返回', '首页')
  await imports(me, melon, 2)
  await me.taps('一键提交', '确认')
  await me.sees('成功提交10笔')
  await lin.taps('返回', '返回', /待处理$/, '筛选', /^未对账/, /^小叶鲜果/, '搜索', '一键对账', '确认')
  await lin.sees('成功对账10笔')
  await lin.taps('筛选', /^已对账/, /^小叶鲜果/, '搜索')
  await lin.sees('待处理(10)')
  await lin.taps('支付', '确认', /^微信支付/, '确认支付', '确认')
  await lin.sees('待处理(24)')

  // one parcel arrives spoilt
  await comesBack(me, sandbox, '2023-01-08 10:30:00')
  await me.sees('我的顾客10', '销售额998')
  await me.taps(/已发货$/)
  await me.card('蒋兰').taps('申请售后')
  await claims(me, '2', '1')
  await lin.taps('返回', /售后管理$/)
  await lin.card('蒋兰').taps(/麒麟西瓜/)
  await lin.taps('同意并提交', '确认')
  await lin.sees('已同意并提交')
  const platform = new Person(await open('/afterSale', { as: staff, on: await browser.newPage() }))
  await platform.card('蒋兰').taps(/麒麟西瓜/)
  await platform.taps('同意并提交', '确认')
  await platform.sees('售后管理')
  await lin.taps('已完结')
  const back = await lin.card('蒋兰').reads('应退:#')
  await lin.card('蒋兰').taps('退款下家')
  await lin.taps('确认')
  await lin.sees('退款成功')
  await me.taps('返回', /售后管理$/, '已完结')
  expect(await me.card('蒋兰').reads('应收:#')).toBe(back)
})

/** Somebody who came by a member's code some time ago, has a wallet, and pays for the own orders. */
function shopkeeper({ stores: { people, applications } }: Sandbox, { phone, name, realName, idNo }: typeof ye, by: number) {
  const { peopleId } = people.newcomer(phone)
  people.identify(peopleId, { realName, idType: 1, idNo })
  applications.invite(peopleId, people.get(by), 10)
  applications.join(applications.of(peopleId)!)
  Object.assign(people.get(peopleId), { nickName: name, weixinNo: `wx${phone}`, wallet: 3, walletPhone: phone, payFlag: 1 })
  return peopleId
}

async function importsAndPays(me: Person, pieces: number) {
  await imports(me, melon, pieces)
  await me.sees('待处理(10)')
  await me.taps('支付', '确认', /^微信支付/, '确认支付', '确认')
  // the money is taken in the messenger's mini program; the member comes back from there
  await expect.poll(() => me.page.evaluate(() => window.phone.launched().length)).toBe(1)
  await me.page.evaluate(() => window.phone.resume())
  await me.sees('待处理(0)')
}

test('a new shopkeeper wins a prize, has it sent, and sells enough to get the deposit back', async ({ open, sandbox }) => {
  sandbox.world.setNow('2023-01-05 09:41:00')
  const me = await somebody(await open('/', { as: shopkeeper(sandbox, ye, distributor) }))
  await importsAndPays(me, 2)

  sandbox.stores.winnings.next('水蜜桃1箱')
  await comesBack(me, sandbox, '2023-01-10 10:30:00')
  await me.taps('活动中心')
  await me.card('夏至幸运大转盘').taps('查看活动')
  await me.taps('立即抽奖', '抽奖', '领取奖励', '立即领取')
  await me.types('收件信息', '浙江省杭州市西湖区文三路9号，叶小青，13912345678，1')
  await me.taps('提交')
  await me.card('水蜜桃1箱').sees('待发货')

  // ten days after the parcels have left, their sales count
  await comesBack(me, sandbox, '2023-01-20 10:30:00')
  await me.taps('活动中心', '中奖记录')
  await me.card('水蜜桃1箱').sees('已发货')
  await me.taps('返回', /^消息/, '点击前往查看保证金权益详情')
  await me.sees('￥998')
  await me.taps('申请退还保证金', '确认申请')
  await me.sees('退还中')
  await comesBack(me, sandbox, '2023-01-24 10:30:00')
  await me.taps(/^消息/, '点击前往查看保证金权益详情')
  await me.sees('已退还')
})

test('a shopkeeper rises with the friend they brought, earns, withdraws, gets an invoice, looks back on the year, and leaves', async ({ open, sandbox, browser }) => {
  test.slow()
  sandbox.world.setNow('2023-01-05 09:41:00')
  const peopleId = shopkeeper(sandbox, ye, distributor)
  const me = await somebody(await open('/', { as: peopleId }))
  await importsAndPays(me, 6)
  const friend = await somebody(await open('/', { as: shopkeeper(sandbox, xu, peopleId), on: await browser.newPage() }))
  await importsAndPays(friend, 30)

  // both have sold enough: what is left are lessons, an exam and the platform's yes
  await comesBack(me, sandbox, '2023-01-10 10:30:00')
  for (const lesson of [801, 802, 803]) sandbox.stores.courses.finish(peopleId, lesson)
  await me.taps('我的考核', '参加考核', '确认')
  await me.sees('剩余时间')
  for (const { questionContent, questionOption, rightAnswer } of sandbox.stores.promotion.papers.at(-1)!.questions)
    for (const key of rightAnswer)
      await me.page.getByRole('group', { name: questionContent }).getByText(questionOption.find((one) => one.key === key)!.value, { exact: true }).click()
  await me.taps('提交', '确认', '返回')
  await me.sees('申请晋升：已提交')
  sandbox.stores.promotion.approve(peopleId)
  await me.taps('返回')
  await me.sees('经销商', '下属掌柜')

  // a material and a zone go out to customers; one of them buys in the own shop
  await me.taps('素材')
  await me.card('导入订单').taps(/^分享/)
  await me.sees('文案已复制')
  await me.taps('微信', '微信好友')
  await expect.poll(() => me.page.evaluate(() => window.phone.shared().length)).toBe(1)
  await me.taps('首页', '产地直发', '分享', '复制链接')
  await me.sees('复制成功！')
  const customer = { id: 1, sellerId: peopleId, name: '陈桂芳', phone: '13800001234', address: '浙江省杭州市西湖区文三路1号', regionCode: '330106' }
  sandbox.stores.money.sellInShop(peopleId, customer, 1001, 10)

  // the month in figures, and the profit on its way to the bank
  await comesBack(me, sandbox, '2023-01-21 10:30:00')
  const earned = await me.reads('钱包余额：#')
  expect(await me.reads('当月收益：#')).toBe(earned)
  await me.taps('营销参谋', '按月')
  await me.sees('个人订单件数：70', '个人销售额：3784')
  await me.taps('返回', /^钱包余额/, '提现', '添加新卡', '+添加个人银行卡')
  await me.types('卡号', '6214837510008836')
  await me.page.getByLabel('卡号').blur()
  await me.sees('招商银行')
  await me.taps('提交', '确认')
  await me.page.getByRole('radio', { name: '招商银行' }).tap()
  await me.taps('全部提现', '确认提现')
  await me.types('验证码', '123456')
  await me.taps('确认提现')
  await me.sees('提现申请成功，等待银行处理', `￥${earned}`)
  await me.taps('完成', '返回')
  await me.sees('钱包余额：0')

  // what was paid for the first orders stands on their invoice
  await comesBack(me, sandbox, '2023-02-01 10:30:00')
  await me.taps(/消息中心$/, '用户通知', '1月发票可以开了', '申请开票', '全选')
  const paid = await me.reads('共￥#')
  expect(paid).toBe(2697)
  await me.taps('申请开票', '个人/非企业')
  await me.types('公司名称', ye.realName)
  await me.types('电子邮箱', 'ye@mail.test')
  await me.taps('提交', '确认', '开票记录')
  await me.card('待开票').sees(`￥${paid}`)

  // a year after the first day
  sandbox.stores.banners.add(3, '年度账单', 'banner-361x84/礼盒/2023年度账单/这一年，卖了多少好果.png', 'https://m.velmora.example/finalReport')
  await comesBack(me, sandbox, '2024-01-05 10:30:00')
  await me.page.getByAltText('年度账单').filter({ visible: true }).last().tap()
  await me.taps('点击开启')
  await me.sees('2023年01月05日', '360个日夜')

  // and the way out, with the deposit
  await me.taps('返回', '我的团队', '我的供货商', '申请退出', '确认', '没有时间经营')
  await me.sees('招商银行(8836)')
  await me.types('联系方式', ye.phone)
  await me.taps('提交', '确认')
  await me.sees(/^江湖路远，一路保重/)
  sandbox.stores.exits.accept(peopleId)
  await comesBack(me, sandbox, '2024-01-06 10:30:00')
  await me.taps('我的团队', '我的供货商')
  await me.sees('退款中')
  await me.taps('返回', /消息中心$/, '保证金退还')
  await me.sees('388.00', '6214**********8836')
})
