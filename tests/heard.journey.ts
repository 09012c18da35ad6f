import type { Page } from '@playwright/test'
import { expect, test } from './journey'

/** Somebody who sees nothing: goes by what each thing says it is and is called, and presses without a finger. */
class Listener {
  constructor(readonly page: Page, private readonly within = page.locator('body')) {}

  private find(role: Parameters<Page['getByRole']>[0], name: string | RegExp) {
    // what lies under a sheet can't be reached
    return this.within.getByRole(role, { name, exact: typeof name === 'string' }).and(this.page.locator(':not([inert] *)')).first()
  }
  async presses(...names: (string | RegExp)[]) {
    for (const name of names) {
      // one at work says that it can't be pressed yet
      await expect(this.find('button', name)).toBeEnabled()
      await this.find('button', name).press('Enter')
    }
  }
  async ticks(name: string | RegExp, role: 'checkbox' | 'radio' = 'checkbox') {
    await this.find(role, name).press(' ')
  }
  async turnsTo(tab: string | RegExp) {
    await this.find('tab', tab).press('Enter')
  }
  async types(name: string | RegExp, text: string) {
    await this.find('textbox', name).fill(text)
  }
  /** what is told without being looked for */
  async hears(text: string | RegExp) {
    await expect(this.page.getByRole('alert').or(this.page.getByRole('status')).filter({ hasText: text }).first()).toBeAttached()
  }
  /** where reading goes on after a sheet, or on a screen that was there before */
  async isBackAt(name: string | RegExp) {
    await expect(this.find('button', name)).toBeFocused()
  }
  /** where reading goes on: what has to be filled in or ticked */
  async isIn(role: 'textbox' | 'checkbox', name: string) {
    await expect(this.find(role, name)).toBeFocused()
  }
  /** where reading goes on: a new screen's title, or a sheet */
  async isAt(name: string | RegExp) {
    await expect(this.page.getByRole('heading', { name }).or(this.page.getByRole('dialog', { name })).and(this.page.locator(':focus'))).toBeAttached()
  }
  card(name: string | RegExp) {
    return new Listener(this.page, this.page.getByRole('article').filter({ hasText: name }).first())
  }
}

test('somebody who sees nothing signs in, orders, pays, claims and withdraws', async ({ open, sandbox }) => {
  test.slow()
  const me = new Listener(await open('/loginByTel'))
  await me.types('请输入手机号', '13810000002')
  await me.presses('获取验证码')
  await me.hears('验证码发送成功')
  await me.types('请输入验证码', '123456')
  await me.ticks('我已阅读并同意')
  await me.presses('登录')
  await me.hears('登录成功')

  await me.presses('关闭')
  await me.presses(/^阳山水蜜桃/)
  await me.isAt('导入订单')
  await me.types('收件信息', '浙江省杭州市余杭区良渚街道玉鸟路8号，陈桂芳，13800001234，2')
  await me.presses('校验地址')
  await me.hears(/^验证通过/)
  await me.isBackAt('校验地址')
  await me.presses('导入')
  await me.isAt(/成功导入1条/)
  await me.presses('查看订单')

  await me.card('陈桂芳').presses('在线支付')
  await me.presses('确认')
  await me.ticks(/^余额钱包/, 'radio')
  await me.presses('确认支付')
  await me.hears('验证码发送成功')
  await me.types('验证码', '123456')
  await me.page.keyboard.press('Enter')
  await me.isAt('支付成功')
  expect(sandbox.received('POST /api/yst/foreignPay')).toHaveLength(1)

  sandbox.world.setNow('2025-06-21 09:30:00')
  await open('/order')
  await me.page.reload()
  await me.turnsTo(/^全部/)
  // others have ordered since
  await me.page.getByPlaceholder(/^请输入手机号/).fill('陈桂芳')
  await me.presses('搜索')
  await me.card('陈桂芳').presses('申请售后')
  await me.presses('理赔件售后(已收到货)')
  await me.ticks('全选')
  await me.presses(/^售后原因/)
  await me.isAt('售后原因')
  await me.presses('坏果')
  await me.types(/共收到/, '24')
  await me.types(/其中坏果/, '6')
  await me.presses(/^希望处理结果/, '退款')
  await expect(me.page.getByRole('button', { name: /^希望处理结果.*退款/ })).toBeVisible()
  const chooser = me.page.waitForEvent('filechooser')
  await me.presses(/^添加照片/)
  await (await chooser).setFiles({ name: '坏果.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('photo') })
  await expect(me.page.getByRole('button', { name: '查看第1张' })).toBeVisible()
  await me.presses('提交', '确认')
  await me.hears('提交成功')

  await open('/home/ucenter')
  await me.presses(/^钱包余额/, '提现')
  await me.types('提现金额', '100')
  await me.presses('确认提现')
  await me.isAt('请输入短信验证码')
  await me.types('验证码', '123456')
  await me.page.keyboard.press('Enter')
  await expect(me.page.getByText('提现申请成功，等待银行处理')).toBeVisible()
})

test('a refusal leads to what it speaks of, and a code that was sent to where it is typed', async ({ open }) => {
  const me = new Listener(await open('/loginByTel'))
  await me.types('请输入手机号', '1381000000')
  await me.presses('获取验证码')
  await me.isIn('textbox', '请输入手机号')
  await expect(me.page.getByPlaceholder('请输入手机号')).toHaveAccessibleDescription('请输入正确的手机号')
  await me.types('请输入手机号', '13810000003')
  await expect(me.page.getByPlaceholder('请输入手机号')).toHaveAccessibleDescription('')
  await me.presses('获取验证码')
  await me.isIn('textbox', '请输入验证码')
  await me.types('请输入验证码', '111111')
  await me.presses('登录')
  await me.isIn('checkbox', '我已阅读并同意')
  await me.ticks('我已阅读并同意')
  await me.presses('登录')
  await me.hears('验证码不正确')
  await me.isIn('textbox', '请输入验证码')
})

test('goods in two columns are read in their order', async ({ open }) => {
  const page = await open('/', { as: 10000003 })
  await new Listener(page).presses('关闭')
  await page.getByRole('tab', { name: /^全部/ }).scrollIntoViewIfNeeded()
  const feed = page.getByRole('status').filter({ hasText: '已加载' }).locator('..')
  await expect(feed.getByRole('heading').nth(1)).toBeVisible()
  // the tree that phones hand to who reads it out
  const { nodes } = await (await page.context().newCDPSession(page)).send('Accessibility.getFullAXTree')
  const headings = (id: string): string[] => {
    const { role, name, childIds = [] } = nodes.find(({ nodeId }) => nodeId === id)!
    return role?.value === 'heading' ? [String(name?.value)] : childIds.flatMap(headings)
  }
  const shown = await feed.getByRole('heading').allInnerTexts()
  const [left, right] = headings(nodes[0]!.nodeId).filter((name) => shown.includes(name)).slice(-shown.length).map((name) => feed.getByRole('heading', { name }))
  const [one, other] = [await left!.boundingBox(), await right!.boundingBox()]
  expect(other!.y).toBe(one!.y)
  expect(other!.x).toBeGreaterThan(one!.x)
})

test('what lies under a date is out of reach, the date is a choice, and reading goes on where it was', async ({ open, sandbox }) => {
  const me = new Listener(await open('/order', { as: 10000002 }))
  await me.presses('筛选', /^起始时间/)
  await me.isAt('起始时间')
  await expect(me.page.locator('[role=dialog]:not([inert])').filter({ visible: true })).toHaveCount(1)
  await me.page.getByRole('combobox', { name: '月' }).selectOption('04')
  await me.presses('确认')
  await me.isBackAt(/^起始时间 2025-04-/)
  await me.presses('搜索')
  await me.isBackAt('筛选')

  // a sheet may lead to a question
  await me.turnsTo('已发货')
  sandbox.refuse('GET /api/afterSale/checkTimeLimit', 'E001', '运单正在售后中，请到售后管理查看进展')
  await me.presses('申请售后', '理赔件售后(已收到货)', '知道了')
  await me.isBackAt('申请售后')
  await me.presses(/^云南高原蓝莓/)
  await me.isAt('订单详情')
  await me.presses('返回')
  await me.isBackAt(/^云南高原蓝莓/)
})

test('a tab says its name, and reading goes on with the next row where one has gone', async ({ open }) => {
  const me = new Listener(await open('/home/ucenter', { as: 10000003 }))
  await me.presses('关闭')
  await me.isAt('我的')
  await me.presses(/^我的优惠券/)
  await me.isAt('我的优惠券')
  await me.presses('返回')
  await me.isBackAt(/^我的优惠券/)
  await me.presses(/待处理$/)
  await me.isAt('我的订单')

  const rows = me.page.getByRole('article')
  const [receiver] = /1\d{10}/.exec(await rows.nth(1).innerText())!
  await me.presses('取消订单')
  await me.isAt('确认取消订单吗？')
  await me.presses('取消订单')
  await me.hears('取消成功')
  await expect(rows.filter({ hasText: receiver }).locator(':focus')).toBeAttached()
  // several orders are of the same goods
  await expect(rows.first().getByRole('button', { name: '取消订单' })).toHaveAccessibleDescription(/1\d{10}/)

  // on the order's own page "删除" comes in the place of what was pressed
  await rows.first().locator('dl').first().tap()
  await me.isAt('订单详情')
  await me.presses('取消订单')
  await me.isAt('确认取消订单吗？')
  await me.presses('取消订单')
  await expect(me.page.getByRole('heading', { name: '已取消' })).toBeFocused()
})

test('a search says what it found, also where that is nothing, and the next title is heard after a title', async ({ open }) => {
  const me = new Listener(await open('/order', { as: 10000003 }))
  const field = me.page.getByRole('searchbox')
  await field.fill('无人')
  await field.press('Enter')
  await me.hears('暂无订单')
  await me.isBackAt('搜索')

  await open('/userInfo')
  await me.isAt('个人信息')
  const title = me.page.getByRole('heading', { level: 1 })
  await title.evaluate((one) => one.addEventListener('focus', () => one.setAttribute('data-heard', one.textContent!)))
  await open('/discountCoupon')
  await expect(title).toHaveAttribute('data-heard', '我的优惠券')
})

test('what eyes leave by a tap beside it has a button, and a sum that follows a date is heard', async ({ open }) => {
  const me = new Listener(await open('/order', { as: 10000002 }))
  await me.presses('筛选')
  await me.isAt('筛选')
  await me.presses('关闭')
  await me.isBackAt('筛选')

  await open('/lpj?orderNo=250614100434')
  await me.presses('查看示例')
  // the phone's own viewer
  await me.page.getByRole('dialog', { name: '图片' }).getByRole('button', { name: '关闭' }).press('Enter')
  await me.isBackAt('查看示例')

  await open('/earning')
  const sum = me.page.getByRole('status').filter({ hasText: '我的收益' })
  await expect(sum).toHaveText(/\d/)
  const before = await sum.innerText()
  await me.presses(/^起始时间/)
  await me.page.getByRole('combobox', { name: '月' }).selectOption('04')
  await me.presses('确认')
  await expect(sum).toHaveText(/\d/)
  await expect(sum).not.toHaveText(before)
})

test('a refusal without a name leads to what is missing, and notices called alike say whose orders they tell of', async ({ open }) => {
  const me = new Listener(await open('/', { as: 10000002 }))
  await me.presses('关闭', /^阳山水蜜桃/, '导入')
  await me.isIn('textbox', '收件信息')
  await me.types('收件信息', '浙江省杭州市余杭区良渚街道玉鸟路8号，陈桂芳，13800001234')
  await me.presses('导入')
  await me.hears('请补全订单信息！')
  await expect(me.page.getByRole('textbox', { name: '错误地址 缺少数量' })).toHaveAttribute('aria-invalid', 'true')

  await open('/informationCenter')
  await expect(me.page.getByRole('button', { name: /^订单已发货 .+已发出/ }).first()).toBeVisible()
})

test('keys reach each row of a list, a region, and the way out of a question', async ({ open }) => {
  const page = await open('/earningView', { as: 10000003 })
  const me = new Listener(page)
  const days = page.getByRole('article')
  const focusedDay = days.filter({ has: page.locator(':focus') }).getByRole('heading')
  await expect(days.first()).toBeVisible()
  await days.first().getByRole('button').first().focus()
  const newest = await focusedDay.innerText()
  // more than fit on the screen
  for (let i = 0; i < 10; i++) {
    const before = await focusedDay.innerText()
    // drawn as somebody comes near it, which no hand outruns
    await expect(days.nth(i + 1)).toBeAttached()
    await page.keyboard.press('Tab')
    if (await focusedDay.innerText() === before) await page.keyboard.press('Tab')
    await expect(focusedDay).not.toHaveText(before)
  }
  // from above the list comes its first row, wherever it stands
  await page.getByRole('button', { name: '余额钱包' }).focus()
  await page.keyboard.press('Tab')
  await expect(focusedDay).toHaveText(newest)

  await open('/receiveAddress')
  await me.presses(/^省\/市\/区/)
  await expect(page.locator('[role=dialog]:focus-within').getByText('北京市', { exact: true })).toBeInViewport()
  for (const key of ['ArrowDown', 'ArrowDown']) await page.keyboard.press(key)
  for (const level of [0, 1, 2]) {
    await expect(page.getByRole('menu', { includeHidden: true }).nth(level).locator(':focus')).toBeAttached()
    await page.keyboard.press('Enter')
  }
  await me.isBackAt(/^省\/市\/区 天津市/)

  await open('/order')
  await me.turnsTo(/^已发货/)
  await me.presses('回访')
  await me.isAt('确认回访吗?')
  await page.keyboard.press('Escape')
  await me.isBackAt('回访')
})

test('a question is read out with the sum it is about, and a button keeps its name while it sends', async ({ open }) => {
  const me = new Listener(await open('/home/ucenter', { as: 10000004 }))
  await me.presses('关闭', /待处理$/, '支付')
  await expect(me.page.getByRole('dialog', { name: '确认批量支付吗?' })).toHaveAccessibleDescription(/合计￥\d/)
  await me.presses('确认', '确认支付')
  await expect(me.page.getByRole('dialog', { name: '请确认' })).toHaveAccessibleDescription(/微信支付￥\d/)
  await expect(me.page.getByRole('button', { name: '确认支付' })).toBeDisabled()
  await me.presses('取消')
  await expect(me.page.getByRole('button', { name: '确认支付' })).toBeEnabled()
})

test('whoever takes one note off a customer and presses again takes no other', async ({ open, sandbox }) => {
  const me = new Listener(await open('/workbench', { as: 10000304 }))
  await me.presses('去激活', '重点关注')
  await me.hears('关注成功')
  const { id } = sandbox.received('GET /api/consumerInfo/focus')[0]!.query
  const record = sandbox.stores.contacts.get(10000304, id)
  record.labels = ['送礼多', '要早到', '回头客']
  await me.presses(record.nickname, '删除送礼多')
  await me.hears('删除成功')
  await expect(me.page.locator('main :focus')).toBeVisible()
  await me.page.keyboard.press('Enter')
  await expect(me.page.getByRole('button', { name: '删除要早到' })).toBeVisible()
  expect(record.labels).toEqual(['要早到', '回头客'])
})

test('"Escape" folds away what was unfolded before it leaves the screen', async ({ open, page }) => {
  const me = new Listener(await open('/order', { as: 10000002 }))
  await me.turnsTo('已发货')
  const parcel = page.getByRole('button', { name: '物流进展' }).first()
  await parcel.press('Enter')
  await expect(parcel).toHaveAttribute('aria-expanded', 'true')
  await parcel.press('Escape')
  await expect(parcel).toHaveAttribute('aria-expanded', 'false')
  await expect(page).toHaveURL(/order/)
})

test('arrows lead from tab to tab, and from one way to pay to the next', async ({ open, page }) => {
  const me = new Listener(await open('/order', { as: 10000002 }))
  const tab = (name: RegExp) => page.getByRole('tab', { name })
  await tab(/^全部/).press('ArrowRight')
  await expect(tab(/^待处理/)).toBeFocused()
  await expect(tab(/^待处理/)).toHaveAttribute('aria-selected', 'true')
  // what lies below is scrolled to, and "Alt" leads back in the history
  for (const key of ['ArrowDown', 'Alt+ArrowLeft']) await tab(/^待处理/).press(key)
  await expect(tab(/^待处理/)).toHaveAttribute('aria-selected', 'true')

  await page.getByRole('article').first().getByRole('button', { name: '在线支付' }).press('Enter')
  await me.presses('确认')
  const ways = page.getByRole('radiogroup', { name: '支付方式' })
  await ways.getByRole('radio', { name: '微信支付' }).press('ArrowUp')
  await expect(ways.getByRole('radio', { name: /^余额钱包/ })).toBeChecked()
  await page.keyboard.press('ArrowUp')
  await expect(ways.getByRole('radio', { name: '支付宝支付' })).toBeChecked()
  await page.keyboard.press('ArrowDown')

  // what was missing in a sheet isn't wrong when it opens anew
  const code = page.getByRole('textbox', { name: '验证码' })
  await me.presses('确认支付')
  await me.hears('验证码发送成功')
  await me.presses('确认支付')
  await expect(code).toHaveAttribute('aria-invalid', 'true')
  await me.presses('关闭')
  await expect(code).toBeHidden()
  await me.presses('确认支付')
  await expect(code).toBeVisible()
  await expect(code).not.toHaveAttribute('aria-invalid')
})

test('reading goes on at the account once another was picked', async ({ open }) => {
  const me = new Listener(await open('/transferDetail?transferId=9001&id=5', { as: 10000004 }))
  await me.presses(/^收款账户/)
  // an arrow picks none on the way
  const first = me.page.getByRole('radio').first()
  await first.press('ArrowDown')
  await expect(first).toBeFocused()
  await me.ticks(/^中国建设银行/, 'radio')
  await me.isBackAt(/^收款账户.*建设银行/)
})

test('once the only photo is there, reading goes on beside it', async ({ open }) => {
  const me = new Listener(await open('/applySubmitByhandicapped', { as: 10000013 }))
  const chooser = me.page.waitForEvent('filechooser')
  await me.presses(/^添加照片/)
  // whoever looks for a photo takes longer than the screen takes to rest
  await me.page.waitForTimeout(400)
  await (await chooser).setFiles({ name: 'a.png', mimeType: 'image/png', buffer: Buffer.from('iVBORw0KGgo=', 'base64') })
  await expect(me.page.getByText('共1张')).toBeFocused()
})

test('reading goes on at the button that led away, also where it arrives late, and at "重试" until that works', async ({ open, sandbox }) => {
  const me = new Listener(await open('/selectParameterCard', { as: 10000002 }))
  await me.presses(/^编辑招商银行/)
  await me.isAt('编辑银行卡')
  const goOn = sandbox.hold('GET /api/bank/cardList')
  await me.presses('返回')
  await me.isAt('银行卡')
  goOn()
  await me.isBackAt(/^编辑招商银行/)

  await open('/discountCoupon')
  await me.hears(/^已加载\d+条/)
  sandbox.break('GET /api/coupon/list', 2)
  await me.turnsTo('已使用')
  await me.presses('重试')
  await me.isBackAt('重试')
  await me.presses('重试')
  await me.hears(/^已加载\d+条/)
})

test('a menu is gone through by arrows, and "Escape" closes it before it leaves the screen', async ({ open, page }) => {
  const me = new Listener(await open('/memberList', { as: 10000002 }))
  const choice = (name: string) => page.getByRole('menuitemradio', { name })
  await me.presses('全部品类')
  await expect(choice('全部品类')).toBeFocused()
  await page.keyboard.press('Escape')
  await me.isBackAt('全部品类')
  await expect(page).toHaveURL(/memberList/)
  await me.presses('全部品类')
  for (const key of ['ArrowDown', 'ArrowDown', 'Enter']) await page.keyboard.press(key)
  await me.isBackAt('热带水果')
  await me.hears(/^已加载\d+条/)
})

test('what "添加" brings to a form is read next', async ({ open }) => {
  const me = new Listener(await open('/templateAddView', { as: 10000002 }))
  await me.presses('+ 添加可到指定地区运费')
  await expect(me.page.getByRole('group', { name: '区域2' }).getByRole('button', { name: /^指定区域/ })).toBeFocused()
})

test('a search that finds the same again is heard again', async ({ open }) => {
  const me = new Listener(await open('/order', { as: 10000002 }))
  await me.hears(/^已加载\d+条/)
  const said = () => me.page.getByRole('status').filter({ hasText: /^已加载/ }).first().textContent()
  const before = await said()
  // the second one comes too soon to ask the server
  for (const isSame of [false, true]) {
    await me.presses('搜索')
    await expect.poll(async () => (await said()) === before).toBe(isSame)
  }
})

test('a question that opens by itself over the tabs is read out', async ({ open }) => {
  const page = await open('/', { as: 10000022 })
  await expect(page.getByRole('dialog', { name: '重要提示' })).toBeFocused()
})
