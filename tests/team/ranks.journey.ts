import { expect, test } from '../journey'
import { Person } from '../person'

const distributor = 10000002

test('points are given once though the answer is lost, and never more than there are', async ({ open, sandbox }) => {
  const me = new Person(await open('/salesReward', { as: distributor }))
  const { page } = me
  await page.locator('.rank', { hasText: '徽果鲜生' }).getByText('送Velstar').click()
  await page.getByLabel('转Velstar(个)').fill('127')
  await me.taps('转Velstar')
  await me.sees('转Velstar数额不能大于您的Velstar余额')
  expect(sandbox.received('GET /api/sms/starsTransfer')).toEqual([])

  // a server that tells no remarks
  sandbox.sparse()
  sandbox.lose('POST /api/stars/transfer')
  await page.getByLabel('转Velstar(个)').fill('126')
  await page.getByLabel('备注：').fill('谢谢')
  await me.taps('转Velstar')
  await me.sees('138****0002')
  await page.getByLabel('验证码').fill('123456')
  await me.sees('转账成功')
  await me.taps('返回')
  await me.sees('我可能认识的经销商')

  const [sent, ...more] = sandbox.received('POST /api/stars/transfer')
  expect(more).toEqual([])
  expect(JSON.parse(sent!.body)).toMatchObject({ smsCode: '123456', transferNum: 126, remarks: '谢谢' })
  expect(sandbox.stores.money.balance(distributor, 'stars')).toBe(0)
  expect(sandbox.stores.money.balance(Number(JSON.parse(sent!.body).transferTo), 'stars')).toBe(126)
})

test('the second of two equal gifts is found, too, when its answer gets lost; both are gone from the points behind', async ({ open, phone, sandbox }) => {
  const me = new Person(await open('/myStars', { as: distributor }))
  await me.sees(/^60个Velstar将于/)
  await me.page.evaluate(() => void (location.hash = '/salesReward'))
  for (const isLost of [false, true]) {
    await me.page.locator('.rank', { hasText: '徽果鲜生' }).getByText('送Velstar').click()
    await me.types('转Velstar(个)', '10')
    if (isLost) sandbox.lose('POST /api/stars/transfer')
    await me.taps('转Velstar')
    await me.sees('138****0002')
    await me.types('验证码', '123456')
    if (isLost) {
      await me.sees('09:41 已经转账成功，再转账一次吗？')
      await me.taps('确认')
    }
    await me.sees('转账成功')
    await me.taps('返回')
    await me.sees('我可能认识的经销商')
    // the first one was given in the morning
    for (const entry of sandbox.stores.money.of(distributor, 'stars')) if (entry.amount === -10 && !isLost) entry.time = '2025-06-18 08:00:00'
  }
  expect(sandbox.received('POST /api/stars/transfer')).toHaveLength(2)
  expect(sandbox.stores.money.balance(distributor, 'stars')).toBe(106)
  await phone.pressBack()
  await me.sees(/^40个Velstar将于/)
})

test('a ranking shows what belongs to its name: late answers and failures leave no figures of another', async ({ open, sandbox }) => {
  const me = new Person(await open('/rank', { as: distributor }))
  await me.taps('区域排行')
  await me.sees('杭州市排行')
  sandbox.break('GET /api/user/cityRankingList')
  await me.taps('上月销量排行')
  await me.sees('重试')
  await expect(me.page.locator('.rank')).toHaveCount(0)
  await me.taps('重试')
  await me.sees('杭州市排行')
  expect(sandbox.received('GET /api/user/cityRankingList').map(({ query }) => query.rankType)).toEqual(['0', '1', '1'])
})
