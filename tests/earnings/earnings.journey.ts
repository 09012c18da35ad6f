import { expect, test } from '../journey'
import { Person } from '../person'

test('a distributor finds the sum of the month again in its parts and days, and comes back to what was there', async ({ open, sandbox }) => {
  const me = new Person(await open('/home/ucenter', { as: 10000002 }))
  await me.taps('关闭')
  const sum = await me.reads('当月收益：#')
  await me.taps(/^当月收益：/)
  await me.sees('2025-06-01', '2025-06-18', '余额钱包')
  expect(await me.reads('我的收益￥#')).toBe(sum)
  const parts = [await me.reads('经销收益订单收入+#'), -await me.reads('订单退款-#'), await me.reads('零售收益订单收入+#'), await me.reads('订单优惠奖励+#')]
  const team = await me.reads('合计+#')
  expect(parts[0]! + parts[1]!).toBeCloseTo(team)

  await me.taps('经销收益')
  await me.sees(`订单收入：${parts[0]!.toFixed(2)}，订单退款：${(-parts[1]!).toFixed(2)}，合计：${team.toFixed(2)}`)
  // what one day lacked is taken off the next, unless it is paid
  const day = me.card('2025-06-02')
  await expect(async () => {
    await me.page.mouse.move(180, 500)
    await me.page.mouse.wheel(0, 1200)
    await day.sees('昨日结余')
  }).toPass()
  const lacking = await day.reads('昨日结余-#')
  await day.taps(/^支付欠款/)
  await me.sees('支付订单号', `￥${lacking}`)
  const asked = sandbox.received('GET /api/myBill').length
  await me.taps('返回')
  await me.sees(/^订单收入：/)
  await me.taps('返回')
  await me.sees('优惠奖励')
  expect(sandbox.received('GET /api/myBill')).toHaveLength(asked)

  // nothing of the old days stands under others, not even where those don't load
  sandbox.break('GET /api/myBill')
  await me.taps(/^起始时间/, '确认', '重试')
  expect(await me.reads('我的收益￥#')).toBe(sum)
})

test('a debt is paid as it stands now, once, and what isn\'t paid is given up', async ({ open, phone, sandbox }) => {
  const debtor = 10000020
  const me = new Person(await open('/earningView', { as: debtor }))
  await me.sees('(待支付: ￥74.40)')
  await me.taps('去支付')
  await me.sees('确认支付', '￥74.4')
  sandbox.stores.money.add({ time: '2025-06-18 09:41:00', peopleId: debtor, account: 'debt', amount: 3.25, what: 'refund' })
  await me.taps('确认支付', '确认')
  await me.sees('欠款金额已变化，请刷新后再试', '￥77.65')

  await phone.set({ payment: 'cancelled' })
  // who leaves before the payment is ready isn't asked for money elsewhere
  const placed = sandbox.hold('POST /api/debt/place')
  await me.taps('确认支付', '确认')
  await expect.poll(() => sandbox.received('POST /api/debt/place').length).toBe(2)
  await phone.pressBack()
  await me.sees('总收入')
  placed()
  await expect.poll(() => sandbox.received('POST /api/order/cancelPlace').length).toBe(1)
  expect(await phone.paid()).toEqual([])
  await me.taps('去支付')

  await me.taps('确认支付', '确认')
  await me.sees('支付失败')
  await expect.poll(() => sandbox.received('POST /api/order/cancelPlace').length).toBe(2)
  await phone.set({ payment: 'absent' })
  await me.taps('确认支付', '确认')
  await me.sees('当前环境不支持微信支付')
  await expect.poll(() => sandbox.received('POST /api/order/cancelPlace').length).toBe(3)
  await phone.pressBack()

  // the messenger never says how it ended: the member knows, and the next attempt gives the one before up
  await phone.set({ payment: 'silent' })
  const before = (await phone.paid()).length
  await me.taps('确认支付', '确认')
  await expect.poll(async () => (await phone.paid()).length).toBeGreaterThan(before)
  expect(sandbox.received('POST /api/debt/place')).toHaveLength(5)
  await phone.set({ payment: 'paid' })
  await phone.pass(0.1)
  await me.taps('确认支付', '没扣款，继续', '确认')
  await me.sees('总收入')
  await expect(me.page.getByText('去支付')).toBeHidden()
  expect(sandbox.received().map(({ path }) => path).filter((path) => /debt.place|cancelPlace/.test(path)).slice(-3)).toEqual(
    ['/api/debt/place', '/api/order/cancelPlace', '/api/debt/place'])
  const sent = sandbox.received('POST /api/debt/place').map(({ body }) => JSON.parse(body) as { paymentAmount: number })
  expect(sent.map(({ paymentAmount }) => paymentAmount)).toEqual([74.4, ...Array<number>(5).fill(77.65)])
})

test('a reward is paid out once, also when the answer is lost on its way', async ({ open, sandbox }) => {
  const me = new Person(await open('/tutoringReward', { as: 10000002 }))
  expect(await me.reads('待提现奖励#')).toBe(36.5)
  await me.taps('去提现')
  await me.types('36.5', '.')
  await me.taps('立即提现')
  await me.sees('请输入提现奖励')
  await me.types('36.5', '6.509')
  sandbox.lose('POST manage/api/user/withdraw')
  await me.taps('立即提现', '确认')
  await me.sees('提现成功', /^返回（/)
  expect(sandbox.received('POST manage/api/user/withdraw').map(({ body }) => body)).toEqual(['amount=6.50'])

  // it leads back by itself
  await expect.poll(() => me.page.url(), { timeout: 8000 }).toMatch(/tutoringReward$/)
  await expect.poll(() => me.reads('待提现奖励#')).toBe(30)

  // who doesn't wait for the answer hears of it all the same
  const answer = sandbox.hold('POST manage/api/user/withdraw')
  await me.taps('去提现')
  await me.types('30', '5')
  await me.taps('立即提现', '确认')
  await me.sees('09:41 已经提现成功，再提现一次吗？')
  await me.taps('确认')
  await expect.poll(() => sandbox.received('POST manage/api/user/withdraw').length).toBe(2)
  await me.taps(/^累计提现/)
  await me.sees('提现记录')
  answer()
  await expect(me.page.locator('.van-toast')).toHaveText('提现成功')
  // the form has done its work, and goes
  await me.taps('返回')
  await expect.poll(() => me.reads('待提现奖励#')).toBe(25)
  await me.taps('去提现', /^累计提现/)
  await me.sees('￥6.5', '￥5')
})

test('a wallet is offered to a distributor without one, but not to a sub-account, nor to whoever has one', async ({ open, sandbox, browser }) => {
  for (const peopleId of [10000008, 10000009]) sandbox.stores.people.get(peopleId).wallet = 0
  const me = new Person(await open('/earning', { as: 10000008 }))
  await me.taps('去开通')
  await expect(me.page).toHaveURL(/addTonly$/)
  const other = new Person(await open('/earning', { as: 10000009, on: await browser.newPage({ hasTouch: true }) }))
  await other.taps('去开通')
  await other.sees('子账号无该权限')
  await expect(other.page).toHaveURL(/earning$/)
  // shopkeepers come here by a link
  const shopkeeper = new Person(await open('/earning', { as: 10000003, on: await browser.newPage({ hasTouch: true }) }))
  await shopkeeper.sees('余额钱包')
  await expect(shopkeeper.page.getByText('去开通')).toBeHidden()
})
