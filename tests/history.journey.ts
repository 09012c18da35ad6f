import type { Locator } from '@playwright/test'
import { expect, test } from './journey'
import { box, chen } from './import/customers'
import { Person } from './person'

test('a push opens a goods over another one; going back finds each screen as it was filled in, and leaving one ends it', async ({ open, page, phone }) => {
  const heading = (name: string) => page.locator('header').getByRole('heading', { name })
  const follow = async (linkUrl: string) => {
    await phone.push({ title: linkUrl, urlType: 1, linkUrl })
    await page.getByRole('button', { name: linkUrl }).tap()
  }
  await open('/', { as: 10000002 })
  await follow('/changePhone')
  await page.getByPlaceholder('请输入手机号').fill('13800005678')
  await follow('/import?id=1001&goodsType=1')
  await expect(page.getByText('阳山水蜜桃').first()).toBeVisible()
  await box(page).fill(chen)

  await follow('/import?id=1006&goodsType=1')
  await expect(page.getByText('阳山水蜜桃')).toHaveCount(0)
  await expect(box(page)).toHaveValue('')
  await phone.pressBack()
  await expect(page.getByText('阳山水蜜桃').first()).toBeVisible()
  await expect(box(page)).toHaveValue(/陈桂芳，13800001234/)

  await phone.pressBack()
  await page.getByRole('button', { name: '离开', exact: true }).tap()
  await expect(heading('更换手机号')).toBeVisible()
  await expect(page.getByPlaceholder('请输入手机号')).toHaveValue('13800005678')
  await follow('/import?id=1001&goodsType=1')
  await expect(page.getByText('阳山水蜜桃').first()).toBeVisible()
  await expect(box(page)).toHaveValue('')
})

test('the second of two quick taps hits nothing that has just appeared', async ({ open, page, sandbox }) => {
  const finger = await page.context().newCDPSession(page)
  /** Taps twice on one spot, a quarter of a second apart by the phone's clock, once `appeared` shows; returns what taps there again, so many seconds after the first. */
  async function twice(target: Locator, appeared: Locator) {
    const { x, y, width, height } = (await target.boundingBox())!
    const begin = Date.now() / 1000
    const tap = async (after: number) => {
      const timestamp = begin + after
      await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: x + width / 2, y: y + height / 2 }], timestamp })
      await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp })
    }
    await tap(0)
    await expect(appeared).toBeVisible()
    await tap(0.25)
    return tap
  }

  await open('/import?id=1001&goodsType=1', { as: 10000002 })
  await page.getByText('历史地址', { exact: true }).tap()
  await page.getByRole('checkbox').first().tap()
  await twice(page.getByRole('button', { name: '导入', exact: true }), box(page))
  await expect(page.getByText('待导入1条')).toBeVisible()

  await page.evaluate(() => void (location.hash = '/order'))
  const drawer = page.getByRole('dialog').filter({ visible: true })
  const chosen = drawer.locator('.chip.on')
  const slow = await page.addStyleTag({ content: '.van-popup { transition-duration: 3s !important }' })
  const again = await twice(page.getByText('筛选', { exact: true }), drawer.getByText('提交时间'))
  const before = await chosen.count()
  // what still slides in can't have been read
  await again(1)
  await drawer.evaluate((it) => Promise.all(it.getAnimations().map((slide) => slide.finished)))
  await expect(chosen).toHaveCount(before)
  await again(5)
  await expect(chosen).not.toHaveCount(before)
  await slow.evaluate((it) => (it as HTMLElement).remove())
  expect(sandbox.received('POST /api/order/save')).toHaveLength(0)

  // rows that take the place of others count as new, too: one level down, not two
  await page.evaluate(() => void (location.hash = '/agentAmount'))
  const me = new Person(page)
  await me.taps('筛选', '按地区', '确定')
  await twice(page.locator('.rows').getByText('浙江省'), page.locator('.rows').getByText('杭州市'))
  await me.taps('返回上一级')
  await me.sees('全国')

  // and so does what moves up into the place of something deleted
  const [customer] = sandbox.stores.contacts.customersOf(10000002)
  customer!.labels = ['爱吃桃子', '回头客', '送礼多']
  await page.evaluate((id) => void (location.hash = `/workbenchCuDetail?id=${id}&searchObject=1`), customer!.id)
  const third = await twice(page.getByLabel('删除爱吃桃子'), page.getByText('删除成功'))
  await third(2)
  await expect.poll(() => customer!.labels).toEqual(['送礼多'])

  // also where all of them are called the same
  await page.evaluate(() => void (location.hash = '/editConsumer'))
  await me.taps('添加收货地址', '添加收货地址', '添加收货地址')
  const places = page.getByLabel(/^删除收货地址/)
  const all = await places.count()
  await places.first().scrollIntoViewIfNeeded()
  const last = await twice(places.first(), page.getByText('添加收货地址'))
  await last(2)
  await expect(places).toHaveCount(all - 2)
})

test('an address typed over a list, whether or not anything lies there, leaves the list as it was, as does loading the page anew', async ({ open, page }) => {
  const me = new Person(await open('/order', { as: 10000002 }))
  const search = page.getByPlaceholder(/^请输入手机号/).filter({ visible: true })
  await me.taps(/^已发货/)
  await me.types(/^请输入手机号/, '林')
  await me.taps('搜索')
  const found = await me.reads('已发货(#)')
  for (const [address, there] of [['/userInfo', '个人信息'], ['/nowhere', '今日爆品']] as const) {
    await page.evaluate((typed) => void (location.hash = typed), address)
    await me.sees(there)
    await expect(async () => {
      await page.goBack()
      await expect(page).toHaveURL(/order$/, { timeout: 1000 })
    }).toPass()
    await expect(search).toHaveValue('林')
    expect(await me.reads('已发货(#)')).toBe(found)
  }

  // a phone that is short of memory loads the page anew
  await page.evaluate(() => void (location.hash = '/userInfo'))
  await me.sees('个人信息')
  await page.reload()
  await me.sees('个人信息')
  await page.goBack()
  await expect(search).toHaveValue('林')
  expect(await me.reads('已发货(#)')).toBe(found)
})

test('a browser\'s own back button is answered like any other, each time anew', async ({ open, page }) => {
  const me = new Person(await open('/tutoringReward', { as: 10000002 }))
  await me.taps('去提现')
  await me.types('提现奖励', '1')
  for (let times = 0; times < 2; times++) {
    await me.taps('立即提现')
    await me.sees('确认提现吗？')
    await page.goBack()
    await expect(page.getByText('确认提现吗？')).toBeHidden()
    await expect(page).toHaveURL(/rewardWithdrawal/)
  }
  // the result leads past the form, which would send the same once more
  await me.taps('立即提现', '确认')
  await me.sees(/^返回（/)
  await page.goBack()
  await me.sees('待提现奖励')
  await expect(page).toHaveURL(/tutoringReward$/)
})

test('whoever goes back from a form that is still being sent is asked, until its answer is there; whoever leaves reads how it ended', async ({ open, page, phone, sandbox }) => {
  const save = 'POST /api/consumer/info/save'
  const me = new Person(await open('/home/ucenter', { as: 10000405 }))
  await page.evaluate(() => void (location.hash = '/consumerList'))
  const fill = async () => {
    await me.taps('新建顾客')
    await me.types('微信昵称', '小林')
    await me.types('手机号', '13700001111')
    await me.taps(/^省\/市\/区/, '广东省', '东莞市')
  }
  const sendAndGo = async (go: () => Promise<unknown>, refused?: string) => {
    const before = sandbox.received(save).length
    await me.taps('提交')
    const answer = sandbox.hold(save, refused)
    await me.taps('确认')
    await expect.poll(() => sandbox.received(save).length).toBe(before + 1)
    await go()
    await me.sees('还在提交。如果没有成功，填写的内容不会保留')
    return answer
  }
  await fill()
  const refuse = await sendAndGo(() => phone.pressBack(), '昵称有误')
  refuse()
  await me.sees('昵称有误')
  await expect(page.getByText('还在提交')).toBeHidden()
  await expect(page.getByLabel('微信昵称').filter({ visible: true })).toHaveValue('小林')

  // what stands there already is still being read
  const read = sandbox.hold('GET /api/consumer/info/list')
  sandbox.refuse(save, 'E001', '昵称太短')
  await me.taps('提交', '确认')
  await page.goBack()
  await me.taps('离开')
  await me.sees('顾客列表')
  read()
  await me.sees('没有提交成功：昵称太短')

  // whoever does the same again stays where they are, and is asked
  await fill()
  const answer = await sendAndGo(() => page.goBack())
  await me.taps('离开')
  await fill()
  await me.taps('提交', '确认')
  answer()
  await me.sees('09:41 已经提交成功，再提交一次吗？')
  await me.taps('取消')
  await expect(page.getByLabel('微信昵称').filter({ visible: true })).toHaveValue('小林')
  expect(sandbox.received(save)).toHaveLength(3)
})

test('a release that takes away the files of an app that has just started is told of, and what was tapped opens once it is loaded anew', async ({ open, page }) => {
  let isReplaced = true
  await page.route(/assets\/(dialogs|GiveStars)/, (route) => (isReplaced ? route.fulfill({ status: 404 }) : route.continue()))
  const me = new Person(await open('/salesReward', { as: 10000002 }))
  const asked = page.waitForEvent('dialog')
  const tapped = page.locator('.rank', { hasText: '徽果鲜生' }).getByText('送Velstar').click()
  const question = await asked
  expect(question.message()).toContain('可能已有新版本')
  isReplaced = false
  await question.accept()
  await tapped
  // for whom it is stands in no address
  await me.sees('转Velstar(个)', '徽果鲜生')
  await page.goBack()
  await me.sees('我可能认识的经销商')
})

test('a sheet whose file a release took away before it was opened says so at every tap, and opens once the app is loaded anew', async ({ open, page }) => {
  let isReplaced = true
  await page.route(/assets\/OrderFilter/, (route) => (isReplaced ? route.fulfill({ status: 404 }) : route.continue()))
  const missed = page.waitForResponse(/assets\/OrderFilter/)
  const me = new Person(await open('/order', { as: 10000002 }))
  await missed
  await me.sees('全部')
  for (const answer of ['取消', '重新载入']) {
    await me.taps('筛选')
    await me.sees('可能已有新版本')
    isReplaced = answer === '取消'
    await me.taps(answer)
  }
  await me.taps('筛选')
  await me.sees('提交时间', '重置')
})

test('whoever orders from their points finds them spent, and the pieces gone, on the way back; a refund is there at once, too', async ({ open, phone }) => {
  const me = new Person(await open('/myStars', { as: 10000002 }))
  const saved = await me.reads('累计已省(元)#')
  const left = await me.reads('库存：#')
  await me.page.getByRole('button', { name: '导入订单' }).first().tap()
  await me.types('收件信息', chen)
  await me.taps('导入', '查看订单')
  await me.card('陈桂芳').taps('在线支付')
  await me.taps('确认')
  await me.taps(/^余额钱包/, '确认支付')
  await me.sees('验证码发送成功')
  await me.types('验证码', '123456')
  await me.taps('确认支付')
  await me.sees('支付成功')
  await me.taps('完成')
  await me.sees('我的订单')
  for (const screen of ['收件信息', '今日Velstar']) {
    await phone.pressBack()
    await me.sees(screen)
  }
  await expect.poll(() => me.reads('累计已省(元)#')).toBeGreaterThan(saved)
  expect(await me.reads('库存：#')).toBeLessThan(left)

  await me.taps('本月Velstar', '订单抵扣', '申请退款', '不想要了', '确认')
  await me.sees('已退款')
  await phone.pressBack()
  await me.sees('退款返还')
  await expect.poll(async () => (await me.reads('获得：#')) > (await me.reads('支出：#'))).toBe(true)
})
