import type { Sandbox } from '../sandbox/server'
import { expect, test } from './journey'
import { Person } from './person'

const [distributor, staff] = [10000002, 10000001]
const peach = '阳山水蜜桃'
const customers = [
  '浙江省杭州市余杭区良渚街道玉鸟路8号，陈桂芳，13800001234，2',
  '江苏省苏州市吴中区东山镇莫厘路21号,王建国,13900005678,1',
  '浙江省杭州市西湖区文三路100号，李秀英，137 0000 1111，1',
  '浙江省宁波市鄞州区中河街道四明中路200号，赵国强，13600002222，2',
  '上海市浦东新区世纪大道88号，孙丽，13500003333，1',
  '江苏省南京市玄武区中山东路15号，周敏，13400004444，1',
  '浙江省杭州市上城区解放路30号，吴芳，13300005555，1',
  '江苏省无锡市滨湖区蠡湖大道9号，郑伟，13200006666，3',
  '浙江省嘉兴市南湖区中山路66号，冯雪，13100007777，1',
  '浙江省绍兴市越城区鲁迅中路7号，蒋兰，15800008888，1',
]

const yuan = (amount: number) => amount.toLocaleString('en', { minimumFractionDigits: 2, maximumFractionDigits: 2 })

async function signIn(person: Person, phone: string) {
  await person.taps('我的', '手机号登录')
  await person.types('请输入手机号', phone)
  await person.taps('获取验证码')
  await person.sees('验证码发送成功')
  await person.types('请输入验证码', '123456')
  await person.page.getByRole('checkbox').tap()
  await person.taps('登录')
  await person.sees('登录成功')
}

async function openWallet(person: Person) {
  await person.taps(/^余额钱包/, '确认支付')
  await person.sees('验证码发送成功')
  await person.types('验证码', '123456')
}

async function fillClaim(person: Person, received: string, bad: string) {
  await person.taps('申请售后', '理赔件售后(已收到货)', '全选', /^售后原因/, '坏果')
  await person.types('共收到', received)
  await person.types('其中坏果', bad)
  await person.taps(/^希望处理结果/, '退款')
  const chooser = person.page.waitForEvent('filechooser')
  await person.taps(/^添加照片/)
  await (await chooser).setFiles({ name: '坏果.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('photo') })
  await person.sees('查看第1张')
}

test('ten customers order peaches, one box arrives spoilt, and the money comes back, whatever the servers leave out', async ({ open, sandbox, browser }) => {
  test.slow()
  sandbox.sparse()
  const ren = new Person(await open('/'))
  await signIn(ren, '13810000025')
  await ren.taps('关闭')
  const price = await ren.card(peach).reads('掌柜价￥#')
  await ren.card(peach).taps('导入订单')
  expect(await ren.reads('掌柜价:￥#')).toBe(price)
  await ren.types('收件信息', customers.join('\n'))
  await ren.sees('待导入10条')
  await ren.taps('导入')
  await ren.sees('成功导入10条')
  await ren.taps('查看订单')
  await ren.sees('待处理(10)', '14 件商品')
  await ren.taps('筛选')
  const owed = await ren.reads('成本#元')
  expect(owed).toBe(14 * price)
  await ren.taps('搜索')
  await ren.goesOn('确认批量提交吗?', '一键提交')
  await ren.taps('确认')
  await ren.sees('成功提交10笔', '暂无订单')

  // the distributor above looks through them, and pays for them all
  const lin = new Person(await open('/home/ucenter', { as: distributor, on: await browser.newPage() }))
  await lin.taps('关闭')
  const balance = await lin.reads('钱包余额：#')
  await lin.taps(/待处理$/, '筛选', /^未对账/, /^任阿姨菜篮子/)
  await lin.sees('10笔,14件')
  expect(await lin.reads('应收#元')).toBe(owed)
  await lin.taps('搜索')
  await lin.goesOn('确认批量对账吗?', '一键对账')
  await lin.taps('确认')
  await lin.sees('成功对账10笔')
  await lin.taps('筛选', /^已对账/, /^任阿姨菜篮子/, '搜索')
  await lin.sees('待处理(10)')
  const due = await lin.reads('合计:￥#')
  await lin.goesOn('确认批量支付吗?', '支付')
  await lin.taps('确认')
  await lin.sees('共10笔，14件')
  expect(await lin.reads('订单应付金额￥#')).toBe(due)
  await openWallet(lin)
  await lin.taps('确认支付')
  await lin.sees('支付成功', `￥${due}`)
  await lin.taps('完成', '返回')
  await lin.sees(`钱包余额：${yuan(balance - due)}`)

  // three days later all have their peaches, but one box in four is spoilt
  sandbox.world.setNow('2025-06-21 09:30:00')
  await ren.page.reload()
  await ren.types(/请输入手机号/, '陈桂芳')
  await ren.taps('搜索')
  await ren.card('陈桂芳').taps(/水蜜桃/)
  await ren.sees('已发货', '已签收')
  await fillClaim(ren, '24', '6')
  await ren.taps('提交', '确认')
  await ren.sees('提交成功', '售后中')

  await lin.page.reload()
  // what members below have brought in is settled meanwhile
  const settled = await lin.reads('钱包余额：#')
  expect(settled).toBeGreaterThan(balance - due)
  await lin.taps(/售后管理/)
  await lin.card('陈桂芳').taps(/水蜜桃/)
  await lin.sees('共收到24个，其中需理赔6个', '查看第1张')
  await lin.taps('同意并提交', '确认')
  await lin.sees('已同意并提交')
  const platform = new Person(await open('/afterSale', { as: staff, on: await browser.newPage() }))
  await platform.card('陈桂芳').taps(/水蜜桃/)
  await platform.taps('同意并提交', '确认')
  // the words stand in the case's progress, too: the list comes back once it is saved
  await platform.sees('售后管理')

  await lin.taps('已完结')
  const back = await lin.card('陈桂芳').reads('Velstar+#')
  const below = await lin.card('陈桂芳').reads('应退:#')
  await lin.card('陈桂芳').taps('退款下家')
  await lin.taps('确认')
  await lin.sees('退款成功')
  await lin.taps('返回')
  await lin.sees(`钱包余额：${yuan(settled + back)}`)
  await ren.taps('返回')
  await ren.sees('批量导入')
  await ren.taps('返回', '我的', /售后管理/, '已完结')
  expect(await ren.card('陈桂芳').reads('应收:#')).toBe(below)
  await ren.card('陈桂芳').sees('上家已退款')

  // what comes tomorrow is shown to everybody today
  await ren.taps('返回', '首页', '明日预告')
  const lemons = '安岳柠檬 12枚'
  const retailPrice = await ren.card(lemons).reads('零售价￥#')
  await ren.card(lemons).taps('分享')
  expect(await ren.card('分享一个好物给您').reads('￥#')).toBe(retailPrice)
  await ren.taps('保存图片')
  await ren.sees('图片保存成功')
  await ren.taps('关闭', '我的', '设置', '退出登录')
  await ren.sees('退出登录成功')
})

const troubles: Record<string, (sandbox: Sandbox, call: string) => void> = {
  'a slow network': (sandbox) => sandbox.slow(800),
  'an error in the middle': (sandbox, call) => sandbox.break(call),
  'a login that runs out': (sandbox) => sandbox.expireLogins(),
  'an answer that gets lost': (sandbox, call) => sandbox.lose(call),
  'a server that saves after its gateway gave up': (sandbox, call) => void setTimeout(sandbox.late(call), 3000),
}
for (const [trouble, meet] of Object.entries(troubles))
  test(`${trouble} at every step: ordered once, paid once, claimed once`, async ({ open, sandbox }) => {
    const lin = new Person(await open('/import?id=1001&goodsType=1', { as: distributor }))
    await lin.types('收件信息', customers.slice(0, 2).join('\n'))
    meet(sandbox, 'POST /api/order/save')
    await lin.taps('导入')
    // where nobody knows whether it has arrived, the member decides
    await lin.goesOn('成功导入2条', '导入', '稍后再说', '确认')

    await lin.taps('查看订单')
    await lin.card('陈桂芳').taps('在线支付')
    await lin.taps('确认')
    const balance = await lin.reads('剩余￥#')
    const due = await lin.reads('订单应付金额￥#')
    await openWallet(lin)
    meet(sandbox, 'POST /api/yst/foreignPay')
    await lin.taps('确认支付')
    await lin.goesOn('支付成功', '确认支付')
    await lin.taps('完成')
    await lin.card('王建国').taps('在线支付')
    await lin.taps('确认')
    await lin.sees(`剩余￥${(balance - due).toFixed(2)}`)
    await lin.taps('返回')

    sandbox.world.setNow('2025-06-21 09:30:00')
    await lin.page.reload()
    await lin.types(/请输入手机号/, '陈桂芳')
    await lin.taps('搜索')
    await lin.sees('全部(1)')
    await fillClaim(lin, '24', '6')
    meet(sandbox, 'POST /api/afterSale/applyLpj')
    await lin.taps('提交', '确认')
    await lin.goesOn('售后中', '提交', '确认')
    await open('/afterSale')
    await lin.sees('售后管理')
    await lin.taps('已提交')
    await lin.types(/请输入手机号/, '陈桂芳')
    await lin.taps('搜索')
    await lin.sees('已提交(1)')
  })
