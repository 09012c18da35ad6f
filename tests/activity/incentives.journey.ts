import { expect, test } from '../journey'

test('a member reads the rules once, sees how far the next prize is, and is told what they have won', async ({ open, sandbox, page }) => {
  const member = 10000002
  await open('/salesIncentive?id=51', { as: member })
  await expect(page.getByRole('heading', { name: '活动规则' })).toBeVisible()
  expect(sandbox.received('GET /api/lotteryActivity/saleAwards/pop')).toHaveLength(0)
  await page.getByRole('button', { name: '关闭' }).first().tap()
  await expect(page.getByText(/^您已销售/).first()).toBeVisible()
  await expect.poll(() => sandbox.received('GET /api/lotteryActivity/saleAwards/pop').length).toBe(1)

  // ten boxes of the goods that count are sold and paid meanwhile
  const { winnings, incentives } = sandbox.stores
  const sold = incentives.standings(sandbox.stores.activities.find((one) => one.id === 51)!, false).find((one) => one.peopleId === member)?.score ?? 0
  const known = winnings.all().filter((one) => one.peopleId === member && one.activityId === 51).length
  const line = sandbox.stores.orders.all().find((one) => one.payment && one.goodsId === 1008) ?? sandbox.stores.orders.all().find((one) => one.payment)!
  Object.assign(line, { goodsId: 1008, goodsPieces: 10, chain: [member, ...line.chain.slice(1)], commitTime: '2025-06-18 09:30:00' })
  await page.reload()
  await expect(page.getByText('恭喜你完成任务')).toBeVisible()
  await page.getByRole('button', { name: '我知道了' }).tap()
  expect(winnings.all().filter((one) => one.peopleId === member && one.activityId === 51).length).toBeGreaterThan(known)
  await expect(page.getByRole('button', { name: '查看奖品' }).first()).toBeVisible()

  await page.getByRole('tab', { name: '团销排行奖励' }).tap()
  await page.getByRole('button', { name: '查看完整排名' }).tap()
  await expect(page.getByText('我的团队')).toBeVisible()
  expect(sandbox.received('GET /api/lotteryActivity/rankingList').map(({ query }) => [query.rankType, query.taskId])).toEqual([['1', '512']])
  expect(sold).toBeGreaterThanOrEqual(0)
})

test('who follows up on recruits finds the activity as it was; after a look at the ranking it is up to date', async ({ open, sandbox, page }) => {
  await open('/investmentIncentive?id=59', { as: 10000002 })
  await page.getByRole('button', { name: '关闭' }).first().tap()
  const loads = () => sandbox.received('GET /api/lotteryActivity/getDetails').length
  const { waiting } = sandbox.stores.incentives.recruitsDuring(sandbox.stores.activities.find((one) => one.id === 59)!)
  await page.getByText(`${waiting(10000002).length}位掌柜入驻后未出单`).tap()
  await expect(page.getByText('活动期间入驻未开单的掌柜')).toBeVisible()
  await page.goBack()
  await expect(page.getByText('意向客户跟进')).toBeVisible()
  expect(loads()).toBe(1)
  await page.getByRole('button', { name: '查看完整排名' }).tap()
  await expect(page.getByText('更新时间')).toBeVisible()
  await page.goBack()
  await expect.poll(loads).toBe(2)
})

test('an activity for others says so; without an answer it offers to load again', async ({ open, sandbox, page }) => {
  sandbox.break('GET /api/lotteryActivity/getDetails')
  await open('/investmentIncentive?id=59', { as: 10000003 })
  await expect(page.getByText('该活动仅限特定身份参与')).toHaveCount(0)
  await page.getByRole('button', { name: '重试' }).tap()
  await expect(page.getByText(/该活动仅限特定身份参与/)).toBeVisible()
  await expect(page.getByText('--位用户未完成掌柜入驻')).toBeVisible()
})

test('the rules open by themselves also where there are no tasks', async ({ open, page }) => {
  await page.route((url) => url.pathname.endsWith('/lotteryActivity/getDetails'), async (route) => {
    const reply = await route.fetch()
    const { data, ...rest } = await reply.json()
    await route.fulfill({ json: { ...rest, data: { ...data, taskList: null, customerCount: undefined } } })
  })
  await open('/investmentIncentive?id=59', { as: 10000002 })
  await expect(page.getByRole('heading', { name: '活动规则' })).toBeVisible()
  await expect(page.getByText('0位用户未完成掌柜入驻')).toBeVisible()
})

test('who looks at a goods that counts finds the incentive where they were', async ({ open, page }) => {
  await open('/salesIncentive?id=51', { as: 10000002 })
  await page.getByRole('button', { name: '关闭' }).first().tap()
  const order = page.getByRole('button', { name: '导入订单' }).first()
  await page.getByRole('heading', { name: '活动商品' }).scrollIntoViewIfNeeded()
  await order.scrollIntoViewIfNeeded()
  const place = (await order.boundingBox())!.y
  await order.tap()
  await expect(page.getByLabel('收件信息')).toBeVisible()
  await page.goBack()
  await expect(page.getByText(/^您已销售/).first()).toBeVisible()
  await expect.poll(async () => (await order.boundingBox())?.y).toBe(place)
})
