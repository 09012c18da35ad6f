import { expect, test } from '../journey'
import { Person } from '../person'

const beside = { position: { x: 20, y: 400 } }
const list = 'GET /api/myBill/profitSharing/incomeDetail'
const note = 'GET /api/myBill/profitSharing/income/note'

test('a distributor finds the orders behind a day, narrows them down and comes back to them', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/distributionEarning?timeFrom=2025-06-01&timeTo=2025-06-18', { as: 10000304 }))
  const asked = () => [list, note].flatMap((call) => sandbox.received(call)).length
  const rows = page.getByRole('article').filter({ hasText: '订单号：', visible: true })
  const income = await me.card('2025-06-15').reads('订单收入+#')
  await me.card('2025-06-15').taps(/订单收入/)
  await me.sees('经销收入明细', '订单利润')
  const amounts = (await rows.getByText(/^\+[\d.]+$/).allInnerTexts()).map(Number)
  expect(amounts.length).toBeGreaterThan(1)
  expect(amounts.reduce((all, one) => all + one, 0)).toBeCloseTo(income, 2)

  // what is typed counts once it is searched for, or with the next filter
  await me.types('请输入订单号', '2506')
  await me.taps('筛选')
  expect(await me.reads('支付人数#')).toBe(amounts.length)
  await me.taps(/^李大姐鲜果/)
  await expect(rows).toHaveCount(1)
  await expect.poll(() => me.reads('支付人数#')).toBe(1)
  for (const call of [list, note])
    expect(sandbox.received(call).map(({ query }) => [query.keyword, query.timeFrom, query.timeTo, query.paidPeopleId, query.goodsId, query.incomeType]))
      .toEqual([['', '2025-06-15', '2025-06-15', '', '', ''], ['2506', '2025-06-15', '2025-06-15', '10000409', '', '']])

  await page.locator('.van-overlay').tap(beside)
  const before = asked()
  await rows.tap()
  await me.sees('订单详情')
  await me.taps('返回')
  await expect(rows).toHaveCount(1)
  await expect(page.getByPlaceholder('请输入订单号')).toHaveValue('2506')
  expect(asked()).toBe(before)

  // a filter that finds nothing any more can still be seen, and taken back
  await me.types('请输入订单号', '9999')
  await me.taps('搜索')
  await me.sees('暂无收入')
  await me.taps('筛选')
  await expect(page.getByRole('button', { name: '李大姐鲜果(0)' })).toHaveAttribute('aria-pressed', 'true')
  sandbox.break(note)
  sandbox.break(list)
  await me.taps('重置')
  await me.sees('加载失败')
  await me.taps('重试')
  expect(await me.reads('支付人数#')).toBe(0)
  expect(sandbox.received(note).at(-1)!.query).toMatchObject({ keyword: '9999', paidPeopleId: '', timeFrom: '2025-06-15' })
  await page.locator('.van-overlay').tap(beside)
  await me.taps('清除')
  await expect(rows).toHaveCount(amounts.length)
})

test('refunds open their case, rewards their orders, and a settled day its payments', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/distributionEarning?timeFrom=2025-05-25&timeTo=2025-05-30', { as: 10000002 }))
  await me.card('2025-05-29').taps(/订单退款/)
  await me.sees('经销退款明细', '完结时间：')
  await me.taps('售后理赔件')
  await me.sees('售后详情', '已核实，按比例退款，款项原路退回')
  await me.goesOn(/^经销收益$/, '返回')
  const total = await me.card('2025-05-29').reads('小计+#')
  await me.card('2025-05-29').taps(/小计/)
  await me.sees('经销交易明细')
  await me.taps('筛选')
  expect(await me.reads('笔，#元')).toBe(total)
  await me.taps(/^通联退款/)
  await expect(page.getByRole('article').filter({ visible: true })).toHaveCount(1)
  await me.taps('重置')
  await expect(page.locator('.van-overlay')).toBeHidden()
  expect(sandbox.received('GET /api/myBill/profitSharing/tradeDetail').map(({ query }) => query.tradeType)).toEqual(['', '2', ''])

  await page.goto(`${page.url().split('#')[0]}#/offersRewards?timeFrom=2025-06-01&timeTo=2025-06-18`)
  await me.sees(/^经销收入：[\d.]+，零售收入：[\d.]+，合计：[\d.]+$/)
  await me.card('2025-06-16').taps(/零售收入/)
  await me.sees('优惠奖励零售收入明细')
  await page.getByRole('article').filter({ visible: true }).first().tap()
  await me.sees('订单详情')
  expect(sandbox.received('GET /api/myBill/discount/incomeDetail').map(({ query }) => [query.discountType, query.timeTo])).toEqual([['2', '2025-06-16']])
})
